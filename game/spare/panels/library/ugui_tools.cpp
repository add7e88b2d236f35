/*
 * Prepares one root with canvas, camera and scaler, and builds images and buttons on request.
 * SetUI fills the two static references that UICamera and GetUIRootSrc read, so it has to run
 * before them. AddButton relies on AddSprite for its picture, its size and its name.
 */
#include "game/spare/panels/library/ugui_tools.h"

#include "engine/base/log.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_scaler.h"

namespace game::PVLibraryTarnUGUI {

static Camera* AddCamera(SceneObject& root) {
    SceneObject* eye = SceneObject::Create("UI Camra", &root);
    eye->localPosition(Vec3(0, 0, -100));
    auto* camera = eye->Add<Camera>();
    // A mask with one bit for each layer: a layer numbered 5 would give 1 << 5 = 32.
    camera->layers = 1u << static_cast<int>(Layer::UI);
    camera->touchLayers = 0;
    camera->depth = GameConfigPath::UICAMERADEPTH;
    camera->size = 5;
    return camera;
}

void UGUITools::SetUI(SceneObject* root) {
    if (!root) {
        LogWarning("警告！ UI Root没找到！！！ 将会自动创建");
        root = Resources::Load<Template>(GameConfigPath::UIROOT)->Make();
        if (!root) return;
    }
    uiRoot = root->Need<Canvas>();
    uiRoot->mode(CanvasMode::Camera);
    // A camera that is switched off counts too, so such a root doesn't get a second one.
    uiCamera = root->GetBelow<Camera>(Search::InactiveToo);
    if (!uiCamera) uiCamera = AddCamera(*root);
    // A scaler that is already there keeps its own match.
    if (!root->Get<CanvasScaler>()) root->Add<CanvasScaler>()->match(0.5f);
    Scenes::Keep(root);
}

SceneObject* UGUITools::AddButton(SceneObject* parent, Ref<Sprite> sprite, std::function<void()> onClick) {
    SceneObject* button = SceneObject::Create("Button", parent);
    if (!button) return nullptr;
    // Inactive until image and button are both on it.
    button->active(false);
    AddSprite(*button, std::move(sprite));
    auto* taps = button->Add<Button>();
    button->active(true);
    if (onClick) taps->onClick.Add(std::move(onClick));
    return button;
}

Image* UGUITools::AddSprite(SceneObject& object, Ref<Sprite> sprite, int) {
    auto* image = object.Add<Image>();
    image->sprite = std::move(sprite);
    image->SizeToSprite();
    // Without a sprite the object keeps its name, which is "Button" for a new button.
    if (image->sprite) object.name(image->sprite->name);
    return image;
}

}  // namespace game::PVLibraryTarnUGUI
