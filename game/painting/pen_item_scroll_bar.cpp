#include "game/painting/pen_item_scroll_bar.h"

#include <algorithm>
#include <set>
#include <utility>

#include <glm/geometric.hpp>

#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/toggle.h"
#include "game/foundation/data_page.h"
#include "game/frame/buttons/button_base.h"
#include "game/frame/helpers/lifecycle.h"
#include "game/frame/helpers/utilities.h"
#include "game/painting/texture_painter_manager.h"
#include "game/sound/sound_manager.h"

namespace game {

COMPONENT(PenItemScrollBar, "PenItemScrollBar");

namespace {

constexpr float slideTime = 0.2f;

template <class Table>
auto Sorted() {
    auto rows = Table::Instance()->Lis();
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->sort; });
    return rows;
}

// What a pen without a picture is known by: a stroke of it, in a circle.
Ref<Sprite> DrawStroke(const rows::PenTemplate& row) {
    constexpr int size = 180;
    Pen pen;
    pen.Take(row);
    Picture stroke = TexturePainterManager::DrawSample(pen, size, size)->Read();
    for (int y = 0; y < size; y++) {
        for (int x = 0; x < size; x++) {
            const float inside = size / 2.0f - glm::distance(Vec2(x + 0.5f, y + 0.5f), Vec2(size / 2.0f));
            uint8_t& alpha = stroke.At(x, y).a;
            alpha = static_cast<uint8_t>(static_cast<float>(alpha) * std::clamp(inside, 0.0f, 1.0f));
        }
    }
    return Sprite::Create(Texture::Create(std::move(stroke)));
}

Tween SlideTo(UiRect& rect, Vec2 position) {
    return Animate(rect, &UiRect::position, &UiRect::position, position, slideTime);
}

}  // namespace

std::vector<PenItemScrollBar::PenType> PenItemScrollBar::TypesWithButton() {
    std::vector<PenType> types = Sorted<PenTypeTemplateByte>();
    std::set<int> groups;
    std::erase_if(types, [&](const PenType& type) { return !groups.insert(type->showGroup).second; });
    return types;
}

void PenItemScrollBar::OnCreate() { UiRect::Of(*Root).position({OriginY, 0}); }

// --- Making the list

Routine PenItemScrollBar::init() {
    // Their pictures are read beside the frames while the first ones are made.
    std::vector<Pen> pens;
    for (const auto& row : PenTemplateByte::Instance()->Lis()) pens.emplace_back().Take(*row);
    for (const PenType& type : TypesWithButton()) co_await MakeRoot(type);
}

Routine PenItemScrollBar::MakeRoot(PenType type) {
    SceneObject* root =
        Utilities::LoadByRelativePath<Template>("Contents/p008_Doodling/Prefabs/PenItemRoot.prefab")
            ->Make(Content.get());
    root->name(type->key);
    root->active(false);
    co_await NextFrame();

    const auto pens = Sorted<PenTemplateByte>();
    float height = 0;
    int count = 0;
    for (const auto& pen : pens) {
        const auto kind = PenTypeTemplateByte::Instance()->Tem(pen->penTypeId);
        if (!kind || kind->showGroup != type->showGroup) continue;
        // Two stand beside each other, the first one next to the bar.
        UiRect& item = UiRect::Of(MakeItem(*pen, *root));
        const bool isFirst = count++ % 2 == 0;
        if (isFirst) height += item.height();
        item.position({item.width() * (isFirst ? 0.5f : -0.5f), item.height() - height});

        if (Lifecycle::instance()->isBusy()) co_await NextFrame();
        DataPage::instance().progress(static_cast<float>(++progress) / static_cast<float>(pens.size()));
    }
    UiRect::Of(*root).height(height);
    penItemRoots[type->key] = root;
}

SceneObject& PenItemScrollBar::MakeItem(const rows::PenTemplate& pen, SceneObject& root) {
    SceneObject* item =
        Utilities::LoadByRelativePath<Template>("Contents/p008_Doodling/Prefabs/PenItem.prefab")->Make(&root);
    item->name(pen.key);
    if (pen.chooseFrame == 1) item->child(0)->Need<Image>().sprite = colorIconSelect;
    Image& icon = item->child(1)->Need<Image>();
    icon.sprite = pen.penIcon.empty() ? DrawStroke(pen) : Utilities::LoadByRelativePath<Sprite>(pen.penIcon);
    icon.SizeToSprite();
    item->Need<Toggle>().group(root.Need<ToggleGroup>());
    item->Need<ButtonBase>().InitListeners([this](SceneObject& chosen, bool) { OnItem(chosen); }, {},
                                           ButtonBase::TOGGLE, "Common:button");
    return *item;
}

// --- Taking a pen

void PenItemScrollBar::SetIcons(const std::string& rootName, PenChoice callback) {
    m_isNotIconPen = false;
    m_rootName.clear();
    for (const auto& [key, root] : penItemRoots) root->active(key == rootName);
    const auto found = penItemRoots.find(rootName);
    if (found == penItemRoots.end() || found->second->childCount() == 0) return HideRoot();

    m_rootName = rootName;
    callback_ = std::move(callback);
    SceneObject& root = *found->second;
    UiRect::Of(*Content).height(UiRect::Of(root).height());

    const auto last = penItemSelects.find(rootName);
    SceneObject* item = last == penItemSelects.end() ? nullptr : root.FindChild(last->second.selectId);
    if (!item) item = root.child(0);
    choosesItself_ = true;
    if (item->Need<Toggle>().on()) {
        item->Need<ButtonBase>().TgClick(true);
    } else {
        item->Need<Toggle>().on(true);
    }
    choosesItself_ = false;
    ShowRoot(rootName);
}

void PenItemScrollBar::OnItem(SceneObject& item) {
    const std::string pen = item.name();
    if (!choosesItself_) {
        SoundManager::PlaySound("UI_ClickMenu");
        penItemSelects[m_rootName] = {pen, UiRect::Of(*Content).position().y};
    }
    if (const PenChoice tell = callback_) tell(item, pen);
}

// --- Coming and going

void PenItemScrollBar::ShowRoot(const std::string& id) {
    UiRect &root = UiRect::Of(*Root), &content = UiRect::Of(*Content);
    KillTweens(Root);
    KillTweens(Content);
    object().NeedBelow<ScrollView>().Stop();
    SlideTo(root, {0, 0});

    const auto last = penItemSelects.find(id);
    if (last != penItemSelects.end()) return content.position({0, last->second.contentPosistion});
    // Runs up from its end, which tells that there is more than can be seen.
    const float hidden = content.height() - UiRect::Of(*Content->parent()).height();
    content.position({0, std::max(hidden, 0.0f)});
    SlideTo(content, {0, 0}).Delay(slideTime);
}

void PenItemScrollBar::HideRoot() {
    KillTweens(Root);
    SlideTo(UiRect::Of(*Root), {OriginY, 0});
}

float PenItemScrollBar::HeightOf(const std::string& rootName) const {
    return std::min(UiRect::Of(*penItemRoots.at(rootName)).height(), UiRect::Of(*Content->parent()).height());
}

}  // namespace game
