#include "game/painting/pen_type_bar.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/toggle.h"
#include "game/frame/buttons/button_base.h"
#include "game/frame/helpers/request_permission_script.h"
#include "game/frame/helpers/utilities.h"
#include "game/painting/orvik_util.h"
#include "game/sound/sound_manager.h"

namespace game {

COMPONENT(PenTypeBar, "PenTypeBar");

// --- Making it

Routine PenTypeBar::Init() {
    for (const auto& type : PenItemScrollBar::TypesWithButton()) {
        MakeItem(*type);
        co_await NextFrame();
    }
    SceneObject* pens =
        Utilities::LoadByRelativePath<Template>("Contents/p008_Doodling/Prefabs/PensScrollBar.prefab")
            ->Make(object().parent());
    // Slides out from under the bar.
    pens->index(object().index());
    pensScrollBar = pens->Need<PenItemScrollBar>();
    co_await pensScrollBar->init();
}

void PenTypeBar::MakeItem(const rows::PenTypeTemplate& type) {
    const bool isFixed = type.RollType == 0;
    SceneObject& area = isFixed ? *fixed : *scroll;
    SceneObject* item =
        Utilities::LoadByRelativePath<Template>("Contents/p008_Doodling/Prefabs/PenTypeItem.prefab")
            ->Make(&area);
    item->name(type.key);
    Image& icon = item->child(1)->Need<Image>();
    icon.sprite = Utilities::LoadByRelativePath<Sprite>(type.Icon);
    icon.SizeToSprite();
    // Most look alike while they are chosen.
    const char* frame = isFixed            ? "Contents/p008_Doodling/UI/EraserChoose.dyn"
                        : type.key == "21" ? "Contents/p008_Doodling/UI/PenChoose_002.dyn"
                                           : nullptr;
    if (frame) {
        Image& selected = item->child(0)->Need<Image>();
        selected.sprite = Utilities::LoadByRelativePath<Sprite>(frame);
        selected.SizeToSprite();
    }

    UiRect& rect = UiRect::Of(*item);
    if (!isFixed) {
        UiRect& content = UiRect::Of(area);
        rect.position({0, -content.height()});
        content.height(content.height() + rect.height());
    }
    item->Need<Toggle>().group(object().Need<ToggleGroup>());
    item->Need<ButtonBase>().InitListeners(
        [this, isPhoto = type.Name == "photo"](SceneObject& chosen, bool) {
            SetPenBarSelectedStatus(chosen);
            Choose(chosen.name());
            // While a photo lies on the dress, the next one can be chosen.
            if (isPhoto) chosen.Need<Toggle>().on(false);
            if (isShow) SoundManager::PlaySound("UI_ClickIcon");
        },
        {}, ButtonBase::TOGGLE, "Common:button");
    penTypes.push_back(item);
}

Routine PenTypeBar::Show() {
    // It starts at its lower end: there is more than can be seen.
    const ScrollView& view = object().NeedBelow<ScrollView>();
    bool isOnTop = false;
    view.content->position({0, view.content->height() - view.viewport().height()});
    Utilities::ScrollScrollRectToTop(view, 1, [&isOnTop] { isOnTop = true; });
    co_await Until([&] { return isOnTop; });

    // While some pictures are not there yet, it begins with brushes that need none.
    const bool hasPictures =
        OrvikUtil::IsLoadedByRelativePath(PenTemplateByte::Instance()->Tem("701")->sourceTexPath);
    for (const auto& type : PenItemScrollBar::TypesWithButton())
        if (hasPictures ? type->isDefault == 1 : type->key == "2") SetPenBarTypeSelect(type->key);
    isShow = true;
}

// --- Choosing

void PenTypeBar::SetPenBarTypeSelect(const std::string& keyID) const {
    for (const Ref<SceneObject>& item : penTypes)
        if (item->name() == keyID) item->Need<ButtonBase>().Invoke();
}

void PenTypeBar::SetPenBarSelectedStatus(const SceneObject& selectedBtn) const {
    for (const Ref<SceneObject>& item : penTypes)
        item->Need<ButtonBase>().TgSelectedObject->active(item.get() == &selectedBtn);
}

void PenTypeBar::Choose(const std::string& key) {
    const auto type = PenTypeTemplateByte::Instance()->Tem(key);
    mtShowGroup = std::to_string(type->showGroup);
    mtPenIndex.clear();
    onType(*type);
    if (HasPens(*type)) {
        pensScrollBar->SetIcons(key, [this](SceneObject&, const std::string& pen) {
            mtPenIndex = pen;
            onPen(*PenTemplateByte::Instance()->Tem(pen));
        });
        return;
    }
    pensScrollBar->SetIcons("");
    pensScrollBar->setIsNotIconPen(true);
    if (type->Name == "eraser") {
        ChooseRubber(key);
    } else {
        ChoosePhoto();
    }
}

void PenTypeBar::ChooseRubber(const std::string& key) {
    for (const auto& pen : PenTemplateByte::Instance()->Lis())
        if (pen->penTypeId == key) return onPen(*pen);
}

void PenTypeBar::ChoosePhoto() {
    LogError("--------ChoosePhoto------------");
    Common::RequestPermissionScript::Instance().RequestPermission(
        "android.permission.READ_EXTERNAL_STORAGE", [self = Ref<PenTypeBar>(this)](bool granted) {
            if (!self) return;
            if (granted) return self->onPhoto();
            // Once the button that was tapped is done.
            OrvikUtil::DelayCall(0.07f, [self] { self->SetPenBarTypeSelect("20"); }).Owner(self);
        });
}

}  // namespace game
