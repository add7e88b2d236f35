#include "game/props/garden/polaroid.h"

#include <chrono>
#include <ratio>
#include <utility>

#include <fmt/chrono.h>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/scenes.h"
#include "game/frame/pages/function.h"
#include "game/painting/texture_2d_io.h"
#include "game/props/common/out_of_reach.h"
#include "game/props/garden/photo.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/page/sandbox_scene.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustomActionPolaroid, "P004.CustomActionPolaroid");

namespace {

// The local date and time, in steps of 100 nanoseconds since the year 1: no two photos have the same name.
std::string KeyOfNow() {
    using std::chrono::system_clock;
    using Ticks = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;
    constexpr Ticks before1970 = std::chrono::seconds(62'135'596'800);
    const system_clock::time_point now = Clock::Date();
    const std::chrono::seconds zone(fmt::localtime(system_clock::to_time_t(now)).tm_gmtoff);
    const Ticks ticks = before1970 + zone + std::chrono::duration_cast<Ticks>(now.time_since_epoch());
    return std::to_string(ticks.count());
}

}  // namespace

void CustomActionPolaroid::OnFirstFrame() {
    _sandboxObject = Need<SandboxObject>();
    _sandboxObject->mainSlot()->onClick().Add(this, [this] { TakePhoto(); });
    const SceneObject* camera = Scenes::Find("MainCamera");
    _snapshot = camera ? camera->Get<CameraSnapshot>() : nullptr;
    if (!_snapshot) LogError("没找到主相机");
    SandboxScene::onLeave.Add(this, [this] {
        // It is locked while its photo is being written; one that couldn't be gets no card.
        if (_sandboxObject->interactiveLockers.contains(this)) DropCard();
    });
}

void CustomActionPolaroid::TakePhoto() {
    if (!_snapshot) return;
    Start(Shoot());
    if (!soundEventName.empty()) SoundManager::PlaySound(soundEventName, object().FindChild("Sounds"));
    Function::PlayParticleOnSandObject("Particles/Prefabs/P004Garden/P004_Carmera.prefab",
                                       object().NeedBelow("ParticlePoint"), 100, 0, true);
}

// Each step has a frame of its own, so that none is held up.
Routine CustomActionPolaroid::Shoot() {
    const OutOfReach busy(*_sandboxObject, *this);
    _snapshot->Snap();
    co_await NextFrame();
    const Ref<Texture> photo =
        Texture2DIO::RenderTextureToTexture2D(_snapshot->renderTexture(), Texture2DIO::RGB24);
    co_await NextFrame();
    _photoKey = KeyOfNow();
    // When it can't be written, that ends this routine, and there is no card.
    co_await Texture2DIO::SaveTextureCoroutine(photo, CustomActionPhoto::FileOf(_photoKey));
    co_await NextFrame();
    DropCard();
    co_await Seconds(0.5);
}

void CustomActionPolaroid::DropCard() {
    const std::string photoKey = std::exchange(_photoKey, "");
    if (photoKey.empty()) return;
    const Ref<SandboxObject> card = SandboxObjectManager::CreateObject(
        "Contents/P004Garden/Prefabs/Object/Obj_P004_Photo.prefab", &SandboxWorld::instance()->object());
    card->object().worldPosition(Vec2(_sandboxObject->mainSlot()->object().worldPosition()));
    card->object().Need<CustomActionPhoto>().Init(photoKey);
    SandboxBehaviour::PutDown(*card, object().worldPosition());
    // Also a game that is killed before it has landed knows its photo.
    card->Serialize();
    SandboxObjectManager::MarkObjectCreatedType(*card, CreatedType::New);
}

}  // namespace game::Sandbox
