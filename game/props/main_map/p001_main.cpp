/*
 * Runs the town page. Preload waits for the scene and its sound, collects the houses and starts
 * what goes on by itself; the bubble loop stays paused until the child may play. On the first
 * visit of a run, Sweep then moves the view, unlocks the controls, restarts the bubbles and asks
 * for a rating; later visits unlock and restart at once. The bubble methods share lastIndex, which
 * MakeBubble sets and both UpdateBubble and PickNext read.
 */
#include "game/props/main_map/p001_main.h"

#include <utility>

#include "engine/base/random.h"
#include "engine/scene/template.h"
#include "engine/storage/preferences.h"
#include "game/bridge/pv_native.h"
#include "game/characters/people/deployers_generator.h"
#include "game/data/channel_info.h"
#include "game/frame/helpers/utilities.h"
#include "game/props/main_map/p001_npc.h"
#include "game/props/main_map/p001_scene_enter_count.h"
#include "game/sandbox/light/sun_and_moon.h"
#include "game/sandbox/touch/sandbox_camera_controller.h"
#include "game/sound/audio_manager.h"
#include "game/sound/sound_manager.h"

namespace game {

COMPONENT(P001Main, "P001Main");

using Framework::ControlObject;
using Sandbox::SandboxCameraController;
using Sandbox::SunAndMoon;

Routine P001Main::Preload() {
    co_await SandboxScene::Preload();
    co_await Until([] { return AudioManager::instance()->sceneLoadedNCanPlaySound; });
    SoundManager::PlaySound("BGM_P001Main");
    const bool firstEnter = ++P001SceneEnterCount::instance()->enterCount == 1;
    const auto control = ControlObject::Create();
    control->isLocked(true);

    for (const auto& house : {BedRoomGO, GardenGO, MagicGO, PartyGO, PetRoomGO})
        buildings_.emplace_back(house->Need<Building>());
    FollowDayAndNight();
    PulseBuildings();
    StartBubbles();
    ShowRainbows();

    if (firstEnter) {
        Sweep(control);
        _canShowHint = false;
    } else {
        // Speaker 0 counts as the last one, so the restarted loop begins with somebody of another
        // page, if there is one.
        lastIndex = 0;
        control->isLocked(false);
        bubbles_.Restart();
    }
}

// --- What goes on by itself

void P001Main::FollowDayAndNight() {
    // Covers a page that is opened at night; the handler below acts only when day and night change
    // over.
    if (SunAndMoon::isNight())
        for (const Ref<Building>& house : buildings_) house->ShowWindows();
    dayNnightSlot->sandboxObject()->Need<SunAndMoon>().onAlternate.Add(this, [this] {
        for (const Ref<Building>& house : buildings_) house->FadeWindows(SunAndMoon::isNight());
    });
}

void P001Main::PulseBuildings() {
    constexpr float power = 1.2f;
    Sequence pulse;
    for (const Ref<Building>& house : buildings_) {
        const auto& thing = house->Need<Sandbox::SandboxObject>();
        const Ref<SceneObject> body = house->object();
        const Vec2 rest = thing.initialLocalScale();
        // Each house waits 1 second and moves for 0.4, so five houses take 7 seconds a round. The
        // target is 1.2 times as high and about 0.83 times as wide.
        pulse.Wait(1).Append(ScaleTo(body, rest * Vec2(1 / power, power), 0.4f)
                                 .Ease(thing.configs.click.CustomCurve)
                                 .OnComplete([=] {
                                     // Sets the exact rest scale, so that the next round starts
                                     // from it, whatever value the curve ended on.
                                     if (body) body->localScale(rest);
                                 }));
    }
    pulse.Loop(Endless).Owner(this);
}

// With the default fields the wait is 19 + 5 + 3 + 3 = 30 seconds, also before the first rainbow.
// A rainbow takes 3 + 5 + 3 = 11 of these, which leaves 19 empty.
void P001Main::ShowRainbows() {
    Sequence()
        .Wait(totalRainbowAniTime())
        .Call([this] { rainbow->ShowRainbow(rainbowAniInterval, rainbowAniShowTime, rainbowAniFadeTime); })
        .Loop(Endless)
        .Owner(this);
}

void P001Main::StartBubbles() {
    MakeBubble();
    bubbles_ = Sequence().Call([this] { UpdateBubble(); }).Wait(13);
    bubbles_.Loop(Endless).Owner(this);
    bubbles_.Pause();
}

void P001Main::UpdateBubble() {
    for (SceneObject* old : bubbleTf->children()) Destroy(old);
    // MakeBubble has moved lastIndex to the one it placed the bubble for, so that one speaks.
    if (SceneObject* bubble = MakeBubble()) plotSpineList[lastIndex]->PlayPlot(*bubble);
}

SceneObject* P001Main::MakeBubble() {
    const auto made = Utilities::LoadByRelativePath<Template>("Contents/P001Main/Prefabs/Bubble.prefab");
    const int next = PickNext();
    if (!made || next < 0) return nullptr;
    lastIndex = next;

    const P001Spine& speaker = *plotSpineList[next];
    Vec2 place = Vec2(speaker.object().worldPosition()) + Vec2(1, 3);
    if (dynamic_cast<const P001Npc*>(&speaker)) {
        const auto* person = speaker.object().NeedPath("Main").Get<Characters::DeployersGenerator>();
        if (person && person->isAdult) place += Vec2(0.5f, 1);
    }
    SceneObject* bubble = made->Make(bubbleTf.get());
    bubble->worldPosition(place);
    return bubble;
}

// Picks among those whose page differs from the last speaker's: with pages A, A, B and last 0,
// only 2 is left. If all share one page, the last one speaks again.
int P001Main::PickNext() const {
    if (lastIndex < 0) return plotSpineList.empty() ? -1 : 0;
    std::vector<int> others;
    for (int i = 0; i < std::ssize(plotSpineList); i++)
        if (plotSpineList[i]->poltPage != plotSpineList[lastIndex]->poltPage) others.push_back(i);
    return others.empty() ? lastIndex : Random::Pick(others);
}

// --- The first visit of a run

void P001Main::Sweep(std::shared_ptr<ControlObject> control) {
    SandboxCameraController& camera = *SandboxCameraController::instance();
    const auto go = [&](float x, float seconds, const Ref<Curve>& ease) {
        return Animate(camera, &SandboxCameraController::normalizedPosition,
                       &SandboxCameraController::normalizedPosition, Vec2(x, 1), seconds)
            .Ease(ease);
    };
    camera.normalizedPosition({0, 1});
    // With the defaults the view goes from 0 to 0.7 in 4 seconds, then back to 0.5 in (1 - 0.5) *
    // 4 = 2.
    Sequence()
        .Wait(0.02f)
        .Append(go(0.7f, previewCount, easeCurve1))
        .Append(go(normalizedStayPos, (1 - normalizedStayPos) * previewCount, easeCurve2))
        .Call([control = std::move(control)] { control->isLocked(false); })
        .Wait(0.5f)
        .OnComplete([this] {
            // StartBubbles has already moved lastIndex on; -1 lets the first of the list speak
            // first.
            lastIndex = -1;
            bubbles_.Restart();
            AskForRating();
        })
        .Owner(this);
}

// --- What grown-ups are asked

namespace {

// Is it the first time? It never is again.
bool IsFirstTime(std::string_view key) {
    if (Preferences::Int(key) != 0) return false;
    Preferences::Set(key, 1);
    return true;
}

}  // namespace

void P001Main::AskForRating() {
    if (!IsFirstTime("P001_RateUs")) return;
    PVNative& native = PVNative::Instance();
    const std::string channel = native.GetChannelName();
    if (channel == "GOOGLE_PLAY") native.PromptForRating("", "", ChannelInfo(channel)->RATE_URL, false);
    if (channel == "APP_STORE") native.FirstTimeRating("", "", ChannelInfo(channel)->RATE_URL);
}

void P001Main::CheckShowRegisterNotification(const std::function<void()>& callback) {
    PVNative& native = PVNative::Instance();
    // IsFirstTime comes last, because asking it uses the key up: when an earlier condition fails,
    // the question can still be asked on a later visit.
    if (_canShowHint && native.GetChannelName() == "APP_STORE" && IsFirstTime("P001_RegisterNotification")) {
        native.RegisterNotification();
        _canShowHint = false;
    }
    if (callback) callback();
}

}  // namespace game
