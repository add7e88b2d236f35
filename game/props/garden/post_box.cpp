#include "game/props/garden/post_box.h"

#include <algorithm>
#include <vector>

#include "engine/motion/sequence.h"
#include "game/frame/pages/function.h"
#include "game/props/common/out_of_reach.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sandbox/objects/sandbox_object_tween.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/page/sandbox_scene.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustomActionAfterPlacePostBox, "CustomActionAfterPlacePostBox");

void CustomActionAfterPlacePostBox::OnFirstFrame() {
    container->object().active(false);
    // The world lets both come to their end, whatever becomes of the box.
    main->onClick().Add(this, [this] {
        if (canClick) SandboxWorld::instance()->Start(MainSlotClick());
    });
    bottom->onClick().Add(this, [this] {
        if (canClick) SandboxWorld::instance()->Start(BottomSlotClick());
    });
    SandboxScene::onLeave.Add(this, [this] { PostAtOnce(); });
}

// --- Taps

Routine CustomActionAfterPlacePostBox::MainSlotClick() {
    canClick = false;
    Function::PlayParticleOnSandObject("Particles/Prefabs/P004Garden/P004_Postbox1.prefab", *entrance, 100, 0,
                                       true);
    if (pigeon->current() != "aniClick") {
        pigeon->Play("aniClick").onEnd.Add(this, [this] { pigeon->Clear(); });
        PlaySound(pigeonSound);
    }
    Play(back, "aniClick");
    Play(front, isOpen ? "aniClick2" : "aniClick");
    co_await Seconds(0.25);
    canClick = true;
}

Routine CustomActionAfterPlacePostBox::BottomSlotClick() {
    canClick = false;
    isOpen = !isOpen;
    door->active(isOpen);
    // When it shuts, what lies there is seen until the door is before it.
    if (isOpen) container->object().active(true);
    PlaySound(isOpen ? openSound : closeSound);
    for (const auto& half : {back, front}) Play(half, isOpen ? "aniDoor" : "aniClose");
    co_await Seconds(0.7);
    canClick = true;
}

void CustomActionAfterPlacePostBox::Play(const Ref<SkeletonPlayer>& half, const char* name) {
    half->Play(name).onEnd.Add(this, [this, half] {
        if (isOpen) {
            half->Play("aniDoorIdle", true);
        } else {
            half->Clear();
            if (half == front) container->object().active(false);
        }
    });
}

void CustomActionAfterPlacePostBox::PlaySound(const std::string& name) const {
    SoundManager::PlaySound(name, &sandboxObject->soundTransform());
}

// --- Post

void CustomActionAfterPlacePostBox::StartCustomActionContact(SandboxSlot&, SandboxObject& giver,
                                                             SandboxBehaviour& behaviour) {
    behaviour.End();
    Landing::TakeOut(giver);
    if (Accepts(giver)) {
        Start(Post(giver));
    } else {
        behaviour.GiverCastBehaviourOrFall(Vec2(object().worldPosition()) - Vec2(0, 0.5f));
    }
}

bool CustomActionAfterPlacePostBox::Accepts(const SandboxObject& giver) const {
    const SandboxSlotConfigs& configs = container->configs;
    const auto isUnwanted = [&](const std::string& variety) {
        return std::ranges::find(configs.list.blackList, variety) != configs.list.blackList.end();
    };
    return configs.place.IsMatched(*container, giver) && !isUnwanted(giver.variety) &&
           !isUnwanted(giver.objectSerializeInfo().Variety);
}

Routine CustomActionAfterPlacePostBox::Post(Ref<SandboxObject> letter) {
    {
        const OutOfReach onItsWay(*letter, *this);
        co_await Sequence()
            .Append(JumpTo(letter->object(), Vec2(entrance->worldPosition()), 1, 1, time, In::World)
                        .Ease(Ease::Linear))
            .Join(ScaleTo(letter->object(), letter->initialLocalScale() * 0.5f, time).Ease(Ease::Linear));
        if (!letter) co_return;

        Function::PlayParticleOnSandObject("Particles/Prefabs/P004Garden/P004_Postbox2.prefab", *entrance,
                                           100, 0, true);
        PlaySound(postSound);
        PlaySound(openSound);
        Play(back, "aniTrigger");
        Play(front, isOpen ? "aniTrigger2" : "aniTrigger");

        // Between the two halves.
        letter->object().parent(&object());
        letter->order(5);
        co_await Sequence()
            .Append(MoveTo(letter->object(), Vec2(container->object().worldPosition()), time, In::World)
                        .Ease(Ease::Linear))
            .Join(SandboxObjectTween::DoOwnScale(*letter, time).Ease(Ease::Linear));
        if (!letter) co_return;
    }
    PutInside(*letter);
}

void CustomActionAfterPlacePostBox::PutInside(SandboxObject& letter) {
    const bool isHidden = !container->object().active();
    container->object().active(true);
    SandboxBehaviour::PutDown(letter, letter.object().worldPosition());
    if (isHidden) container->object().active(false);
}

void CustomActionAfterPlacePostBox::PostAtOnce() {
    std::vector<SandboxObject*> letters = SandboxObjectManager::objects();
    std::erase_if(letters, [this](auto* each) { return !each->interactiveLockers.contains(this); });
    StopRoutines();
    for (SandboxObject* letter : letters) {
        letter->object().worldPosition(Vec2(container->object().worldPosition()));
        PutInside(*letter);
    }
}

}  // namespace game::Sandbox
