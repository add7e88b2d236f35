/*
 * Puts buttons on the shared DebugButtons panel in the first frame, and after that watches for the
 * key or the fingers that bring the panel up. A button is a name, a colour and a callback that
 * runs later, when it is pressed. The callbacks therefore copy the loop values they need and fetch
 * the managers at that moment. Those for test textures work on this component's own list and hold
 * a pointer to it, so the component has to live as long as they can be pressed.
 */
#include "game/developer/add_debug_buttons.h"

#include <string>

#include "engine/app/desktop.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/drawing/texture.h"
#include "engine/input/fingers.h"
#include "engine/input/keys.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/ui/canvas.h"
#include "game/bridge/pv_native.h"
#include "game/characters/face/animator_manager.h"
#include "game/developer/debug_buttons.h"
#include "game/foundation/tarn_helper.h"
#include "game/foundation/transform_utility.h"
#include "game/frame/pages/function.h"
#include "game/frame/pages/transtion.h"
#include "game/frame/views/anti_addition_tip.h"
#include "game/sandbox/objects/sandbox_settings.h"
#include "game/sandbox/page/game_popups.h"
#include "game/services/experiments/ab_test_manager.h"

namespace game::DebugTools {

COMPONENT(AddDebugButtons, "DebugTools.AddDebugButtons");

namespace {

constexpr Color green{0, 1, 0, 1}, yellow{1, 0.92156863f, 0.015686275f, 1}, black{0, 0, 0, 1},
    blue{0, 0, 1, 1}, cyan{0, 1, 1, 1}, white{1, 1, 1, 1};

// Makes the frame rate appear, and from then on switches it off and on.
void SwitchFPSCounter() {
    if (const SceneObject* counter = Scenes::Find("[FPSCounter]")) {
        // Just the canvas is switched. The object itself stays, so that the next press finds it
        // here and doesn't make a second one.
        auto& canvas = counter->Need<Canvas>();
        canvas.enabled(!canvas.enabled());
    } else {
        Scenes::Keep(PAVEN::TarnHelper::InstantiatePrefab("[FPSCounter]"));
    }
}

void ActivateUI(bool on) {
    // A canvas that isn't found is passed over, and the others are still switched.
    for (const char* name : {"GameUI", "AnchorUI", "PopupUI"})
        if (SceneObject* canvas = TransformUtility::Find(name)) canvas->active(on);
}

// One minute short of the hour after which the game ends for a child that may not play longer.
void LeaveAMinute() {
    auto* tip = Scenes::FindFirst<AntiAdditionTip>();
    if (!tip) return LogWarning("No AntiAdditionTip counts the time here");
    // Counted in seconds: 59 * 60 = 3540, which leaves 60 of the 3600.
    tip->playTime = 3540;
    Log("修改实名认证游玩时间:{}", tip->playTime);
}

}  // namespace

void AddDebugButtons::OnFirstFrame() {
    const auto add = [panel = DebugButtons::instance()](const std::string& name, Color color,
                                                        std::function<void()> callback) {
        panel->AddButton(name, color, std::move(callback));
    };
    add("FPS", green, SwitchFPSCounter);
    // Makes TimeScaleX1, X2, X5 and X10, where X1 brings back the normal speed. The scale is
    // copied into the callback because the loop variable is gone by the time of the press.
    for (const int scale : {1, 2, 5, 10})
        add("TimeScaleX" + std::to_string(scale), green,
            [scale] { Clock::Scale(static_cast<float>(scale)); });

    add("ClearAllPersistentData", yellow, Preferences::RemoveAll);
    add("UIPopupLowMemory", yellow, [] { UIPopupLowMemory::instance()->Present(Transtion::UIPopupScaleIn); });
    add("AddTestTexture", yellow, [this] { AddTestTextures(1); });
    add("AddTestTexture_10", yellow, [this] { AddTestTextures(10); });
    add("AddTestTexture_100", yellow, [this] { AddTestTextures(100); });
    // Drops the references, which frees the textures as long as nothing else holds them.
    add("ClearTestTexture", yellow, [this] { testTextures.clear(); });
    // These two do nothing yet.
    add("Lighting Off", yellow, nullptr);
    add("Lighting On", yellow, nullptr);
    add("LowMemoryMode On", yellow, [] { Sandbox::SandboxSettings::isLowMemoryMode = true; });
    add("LowMemoryMode Off", yellow, [] { Sandbox::SandboxSettings::isLowMemoryMode = false; });

    add("Copy Device UID", black, [] { CopyToClipboard(PVNative::Instance().GetDeviceUID()); });
    // One button for each entry of the dictionary, so a page added there gets its button without a
    // change here.
    for (const auto& entry : PageNumberSceneNameDict::dict)
        add(NameOf(entry.first), blue, [page = entry.first] { Function::GotoPage(page, true); });

    add("AGroup", cyan, [] { AbTestManager::Instance()->ForceSetAbTestGroup("a"); });
    add("BGroup", cyan, [] { AbTestManager::Instance()->ForceSetAbTestGroup("b"); });

    using Characters::AnimatorManager;
    add("CloseNpcEmojiAnimation", white, [] { AnimatorManager::Instance()->emojiAniOffAction(); });
    add("OpenNpcEmojiAnimation", white, [] { AnimatorManager::Instance()->emojiAniOnAction(); });
    add("CloseUI", white, [] { ActivateUI(false); });
    add("OpenUI", white, [] { ActivateUI(true); });
    add("修改实名认证游玩时间", cyan, LeaveAMinute);
}

void AddDebugButtons::OnFrame() {
    // Exactly four fingers count, not five. Show is called again in each frame that they stay
    // down.
    if (Keys::Pressed("f4") || Fingers::all().size() == 4) DebugButtons::Show();
}

void AddDebugButtons::AddTestTextures(int count) {
    // With four bytes a pixel a picture of 2048 * 2048 takes 16 MiB, so ten take 160 MiB and a
    // hundred 1600 MiB. The list has to hold the references, or the textures would be freed at
    // once.
    for (int i = 0; i < count; i++) testTextures.push_back(Texture::Create(Picture(2048, 2048)));
}

}  // namespace game::DebugTools
