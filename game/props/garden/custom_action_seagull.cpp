#include "game/props/garden/custom_action_seagull.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include <fmt/format.h>

#include "engine/base/random.h"
#include "game/props/garden/click_slot_seagull_ball.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustomActionSeagull, "P004.CustomActionSeagull");

void CustomActionSeagull::OnFirstFrame() {
    auto& seagull = Need<SandboxObject>();
    _ballsSlot = object().NeedBelow("BallsContainer").Need<SandboxSlot>();
    _ballsSlot->object().active(false);
    seagull.mainSlot()->onClick().Add(this, [this] { OnClickSeagull(); });
}

void CustomActionSeagull::OnClickSeagull() {
    if (std::exchange(_isPlaying, true)) return;
    PlayAni([this] { DropBall(); });
}

void CustomActionSeagull::PlayAni(std::function<void()> endCall) const {
    skeletonAnimation->Play("aniClick")
        .onEnd.Add(skeletonAnimation.get(), [player = skeletonAnimation, endCall] {
            player->Empty();
            endCall();
        });
    if (!soundEventName.empty()) SoundManager::PlaySound(soundEventName, object().FindChild("Sounds"));
}

SandboxObject* CustomActionSeagull::NextBall() const {
    if (_ballsSlot->objectCount() > 0) {
        SandboxObject* hidden = _ballsSlot->objects().front();
        Landing::TakeOut(*hidden);
        return hidden;
    }
    constexpr int kinds = 20;
    SandboxObject* ball = SandboxObjectManager::CreateObject(
        fmt::format("Contents/P004Garden/Prefabs/SeagullBall/Obj_P004_SeagullBall{:03}.prefab",
                    Random::Int(0, kinds) + 1),
        &SandboxWorld::instance()->object());
    if (!ball) return nullptr;
    SandboxObjectManager::MarkObjectCreatedType(*ball, CreatedType::New);
    ball->object().NeedBelow<ClickSlotSeagullBall>().giftPrefab.clear();
    return ball;
}

namespace {

// How far to the left or right the nearest of all other balls is.
float RoomAt(Vec2 place, const SandboxObject& ball) {
    float room = std::numeric_limits<float>::max();
    for (const SandboxObject* each : SandboxObjectManager::objects())
        if (each != &ball && each->variety == ball.variety)
            room = std::min(room, std::abs(each->object().worldPosition().x - place.x));
    return room;
}

}  // namespace

void CustomActionSeagull::DropBall() {
    _isPlaying = false;
    SandboxObject* ball = NextBall();
    if (!ball) return;
    constexpr float thousandth = 0.001f;
    // Of a few places in the water, the one that covers the other balls least.
    const Vec2 beak = ballObjPoint->worldPosition();
    Vec2 place = beak;
    float mostRoom = -1;
    for (int i = 0; i < 8; i++) {
        const Vec2 beside{Random::Float(RandmX.x, RandmX.y), Random::Float(RandmY.x, RandmY.y)};
        const Vec2 other = beak + beside * thousandth;
        if (const float room = RoomAt(other, *ball); room > mostRoom) {
            mostRoom = room;
            place = other;
        }
    }
    ball->object().worldPosition(place);
    SandboxObjectManager::SerializeObjectAndBehaviour(*ball, true, false);
    // It is on its way there now, and begins that beside her.
    if (SandboxBehaviour::PutDown(*ball, place)) ball->object().worldPosition(beak);
}

}  // namespace game::Sandbox
