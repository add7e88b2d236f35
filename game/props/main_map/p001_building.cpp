/*
 * Handles a tap on a house, from the effects to the change of page, and lights its windows or puts
 * them out. OnFirstFrame collects the windows, so ShowWindows and FadeWindows have pictures to
 * work on only after it. A tap is announced to all buildings that listen, which closes their
 * colliders; nothing here opens them again.
 */
#include "game/props/main_map/p001_building.h"

#include <algorithm>

#include "engine/motion/tween.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/foundation/notification_center.h"
#include "game/frame/helpers/utilities.h"
#include "game/frame/pages/function.h"
#include "game/frame/views/control_manager.h"

namespace game::P001 {

COMPONENT(P001Building, "P001.P001Building");

void P001Building::OnFirstFrame() {
    parsTF = object().NeedPath("Particles");
    for (SpriteRenderer* window : windowsTf->GetAllBelow<SpriteRenderer>()) srs.emplace_back(window);
    slot->onClick().Add(this, [this] {
        // A second finger may have come down before the first one went up.
        if (slot->eventCollider()->enabled()) Start(DoSceneChange());
    });
    Framework::NotificationCenter::AddObserver(NotificationName::OnBuildingClicked, this,
                                               [this](auto...) { OnBuildingClicked(); });
}

Routine P001Building::DoSceneChange() {
    const auto control = Framework::ControlObject::Create();
    // Input stays locked through both waits, until just before the page changes.
    control->isLocked(true);
    // This house listens as well, so its own collider goes off by the same way as the others'.
    Framework::NotificationCenter::Post(NotificationName::OnBuildingClicked, this, Ref<P001Building>(this));
    Function::PlayParticleOnSandObject("Particles/Prefabs/P001Main/P001_Building.prefab", *parsTF, 999);

    co_await Seconds(0.2);
    for (const Ref<Animator>& animator : aniList)
        if (animator) animator->SetInt("aniInt", 5);
    const std::vector<int> moves = Utilities::GetRandomListFromList<int>({31, 32, 33}, 3);
    // The shorter list sets the end: of five people, the last two get no move.
    for (size_t i = 0; i < std::min(npcList.size(), moves.size()); i++)
        if (npcList[i]) npcList[i]->SetInt(Characters::AnimatorHashIDs::bodyInt, moves[i]);

    co_await Seconds(1.5);
    control->isLocked(false);
    if (pageNumber != PageNumber::None) Function::GotoPage(pageNumber);
}

void P001Building::ShowWindows() const {
    windowsTf->active(true);
    for (const Ref<SpriteRenderer>& window : srs) window->alpha(1);
}

void P001Building::FadeWindows(bool isNight) const {
    constexpr float duration = 2;
    // In the evening they may still be switched off from the morning before.
    windowsTf->active(true);
    for (const Ref<SpriteRenderer>& window : srs) {
        // The start is set outright, so a fade doesn't depend on how bright the window was.
        window->alpha(isNight ? 0 : 1);
        Tween fade = FadeTo(window, isNight ? 1 : 0, duration);
        // All fades take the same two seconds, so the first to end can switch off the whole group.
        // In the evening it stays on.
        if (!isNight) fade.OnComplete([windows = windowsTf] { windows->active(false); });
    }
}

}  // namespace game::P001
