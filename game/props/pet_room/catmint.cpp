#include "game/props/pet_room/catmint.h"

#include "engine/base/random.h"
#include "engine/scene/template.h"
#include "game/frame/helpers/utilities.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/behaviours/sandbox_behaviour_place.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"

namespace game::Sandbox {

COMPONENT(CustomActionAfterDragCatmint, "CustomActionAfterDragCatmint");
COMPONENT(CustomActionAfterPlaceCatmint, "CustomActionAfterPlaceCatmint");
COMPONENT(PetCatmintBasin, "PetCatmintBasin");

namespace {

// Lets a sprig come out beside a box, which stays free for the next tap. They don't all lie in one place.
void LandBeside(SandboxObject& sprig, const SceneObject& box, Vec2 way) {
    const Vec2 place = Vec2(box.worldPosition()) + way * Random::Float(1, 1.5f);
    sprig.object().worldPosition(Vec2(place.x, sprig.object().worldPosition().y));
    SandboxBehaviour::PutDown(sprig, place);
}

}  // namespace

// --- A sprig

void CustomActionAfterDragCatmint::UpdateStatus(CatmintType type) {
    const auto& shape = object().NeedPath(type == Box ? "onBoxCollider" : "dragCollider").Need<BoxCollider>();
    auto& body = Need<SandboxObject>().mainSlot()->object().Need<BoxCollider>();
    body.size(shape.size());
    body.offset(shape.offset());
    sprite->object().active(type == World);
}

void CustomActionAfterDragCatmint::Reset() {
    SandboxSlot* container = box ? box->Need<SandboxObject>().FindSlot("Container") : nullptr;
    auto* back = container ? SandboxBehaviourManager::GetBehaviour<SandboxBehaviourPlace>(
                                 *container, Need<SandboxObject>())
                           : nullptr;
    if (back) back->Start();
    UpdateStatus(Box);
}

void CustomActionAfterDragCatmint::StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    UpdateStatus(World);
    if (box) box->Need<CustomActionAfterPlaceCatmint>().CheckCatmintCount();
}

// --- The box

void CustomActionAfterPlaceCatmint::OnFirstFrame() {
    container().onClick().Add(this, [this] { OnClickCatmint(); });
    Start(Fill());
}

Routine CustomActionAfterPlaceCatmint::Fill() {
    // Else the page takes them for its furniture.
    co_await Until(
        [this] { return Need<SandboxObject>().objectSerializeInfo().CreatedType != CreatedType::None; });
    for (int i = 0; i < catminCount; i++) co_await CreateNew();
}

Routine CustomActionAfterPlaceCatmint::CreateNew() {
    const Ref<SandboxObject> sprig = SandboxObjectManager::CreateObject(
        "Contents/P006PetRoom/Prefabs/PetFood/Obj_P006_Catmint.prefab", &SandboxWorld::instance()->object());
    if (!sprig) co_return;
    sprig->Need<CustomActionAfterDragCatmint>().Init(object());
    // Sprigs lie before the box, and feel the finger that is meant for it.
    sprig->mainSlot()->onClick().Add(this, [this, sprig] {
        if (sprig->belongSlot.get() == &container()) OnClickCatmint();
    });
    co_await NextFrame();
    if (!sprig) co_return;
    auto* placed = SandboxBehaviourManager::GetBehaviour<SandboxBehaviourPlace>(container(), *sprig);
    if (placed) placed->DeserializeStart();
}

void CustomActionAfterPlaceCatmint::CheckCatmintCount() const {
    Need<SandboxObject>().mainSlot()->object().NeedPath("Part002").active(CatmintCount() > 0);
}

void CustomActionAfterPlaceCatmint::OnClickCatmint() {
    std::vector<SandboxObject*> sprigs = container().objects();
    if (sprigs.empty()) return;
    SandboxObject& sprig = *Random::Pick(sprigs);
    Landing::TakeOut(sprig);
    sprig.Need<CustomActionAfterDragCatmint>().UpdateStatus(CustomActionAfterDragCatmint::World);
    // There is more floor before the pets' bed than between that and the box.
    LandBeside(sprig, object(), {1.5f, -1.3f});
    CheckCatmintCount();
}

void CustomActionAfterPlaceCatmint::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver,
                                                                SandboxBehaviour&) {
    if (auto* sprig = giver.object().Get<CustomActionAfterDragCatmint>())
        sprig->UpdateStatus(CustomActionAfterDragCatmint::Box);
    CheckCatmintCount();
}

// --- The basin

void PetCatmintBasin::OnFirstFrame() {
    CatmintBasinCount = 0;
    Need<SandboxObject>().mainSlot()->onClick().Add(this, [this] { OnClick(); });
}

void PetCatmintBasin::OnClick() {
    constexpr int most = 10;
    if (CatmintBasinCount >= most) return;
    const auto made = Utilities::LoadByRelativePath<Template>(foodPrefab);
    SceneObject* sprig = made ? made->Make(&SandboxWorld::instance()->object()) : nullptr;
    if (!sprig) return;
    CatmintBasinCount++;
    sprig->localScale({1, 1});
    sprig->worldPosition(Vec2(object().worldPosition()));
    const bool goesLeft = CatmintBasinCount % 2 == 0;
    LandBeside(sprig->Need<SandboxObject>(), object(), {goesLeft ? -2 : 2, 0});
}

void PetCatmintBasin::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver, SandboxBehaviour&) {
    if (giver.variety != "Catmint") return;
    CatmintBasinCount--;
    Destroy(&giver.object());
}

}  // namespace game::Sandbox
