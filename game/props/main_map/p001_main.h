// The town: its houses lead to all rooms, and now and then somebody tells what one can do there.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/motion/curve.h"
#include "engine/motion/sequence.h"
#include "game/frame/views/control_manager.h"
#include "game/props/main_map/p001_building.h"
#include "game/props/main_map/p001_spine.h"
#include "game/props/main_map/rainbow_action.h"
#include "game/sandbox/page/sandbox_scene.h"

namespace game {

class P001Main final : public Sandbox::SandboxScene {
 public:
    Ref<SceneObject> BedRoomGO, GardenGO, MagicGO, PartyGO, PetRoomGO;
    // The sun or the moon, as the child taps it.
    Ref<Sandbox::SandboxSlot> dayNnightSlot;
    // All who have something to tell, and where their bubbles lie.
    std::vector<Ref<P001Spine>> plotSpineList;
    Ref<SceneObject> bubbleTf;
    Ref<RainbowAction> rainbow;

    // On the first visit of a run, the view sweeps over the town. Its first leg takes so many seconds, and it
    // comes to rest there, from 0 at the left end of the town to 1 at the right one.
    float previewCount = 4, normalizedStayPos = 0.5f;
    // How fast it goes on each leg.
    Ref<Curve> easeCurve1 = GentleCurve(), easeCurve2 = GentleCurve();

    // How long the sky is empty, and the rainbow stays, comes and goes.
    float rainbowAniEndBlankLength = 19, rainbowAniInterval = 5, rainbowAniShowTime = 3,
          rainbowAniFadeTime = 3;

    MORE_FIELDS(SandboxScene, BedRoomGO, GardenGO, MagicGO, PartyGO, PetRoomGO, dayNnightSlot, plotSpineList,
                bubbleTf, rainbow, previewCount, normalizedStayPos, easeCurve1, easeCurve2,
                rainbowAniEndBlankLength, rainbowAniInterval, rainbowAniShowTime, rainbowAniFadeTime)

    PageNumber GetPageNumber() const override { return PageNumber::P001; }

 protected:
    Routine Preload() override;
    void StartGame() override { CheckShowRegisterNotification(); }

 private:
    using Building = P001::P001Building;

    float totalRainbowAniTime() const {
        return rainbowAniEndBlankLength + rainbowAniInterval + rainbowAniShowTime + rainbowAniFadeTime;
    }

    // --- What goes on by itself, as long as the page is there

    void FollowDayAndNight();
    // The houses swell, one after the other: here one can go in.
    void PulseBuildings();
    void ShowRainbows();
    // Every 13 seconds somebody tells something. It is paused until the child sees the town.
    void StartBubbles();
    void UpdateBubble();
    // Picks who is next, and makes an empty bubble for them.
    SceneObject* MakeBubble();
    int PickNext() const;

    // Shows the whole town, and then lets the child play.
    void Sweep(std::shared_ptr<Framework::ControlObject> control);

    // --- What grown-ups are asked, once in all

    static void AskForRating();
    void CheckShowRegisterNotification(const std::function<void()>& callback = {});

    std::vector<Ref<Building>> buildings_;
    Sequence bubbles_;
    // Who told something last, in plotSpineList; -1 is nobody.
    int lastIndex = -1;
    // May somebody still be asked something on this visit?
    bool _canShowHint = true;
};

}  // namespace game
