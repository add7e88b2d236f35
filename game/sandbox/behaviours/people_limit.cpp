#include "game/sandbox/behaviours/people_limit.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/sandbox_object_manager.h"

namespace game::Sandbox {

namespace {

// So many may stand around beside the one who was just put down.
constexpr size_t most = 14;
// Where things are kept that nobody shall see.
constexpr float outOfSight = -1000;

bool IsPerson(const SandboxObject& thing) { return thing.variety == "Adult"; }

int64_t PutDownAt(const SandboxObjectDataT& record) { return record.BelongSlotInfo.Timestamp; }

// Has the child moved this person since the game came?
bool WasMoved(const SandboxObject& person) {
    const std::string& id = Extensions::UpdateObjectId(person.objectSerializeInfo());
    const auto saved = SandboxObjectManager::DownloadData(id, false),
               original = SandboxObjectManager::DownloadData(id, true);
    return saved && original && PutDownAt(*saved) != PutDownAt(*original);
}

void SendBack(SandboxObject& person, IPeopleCart& people) {
    SceneObject& body = person.object();
    if (const auto puff = Function::PlayParticleOnSandObject("Particles/Prefabs/Common/UI/UIObjectIn.prefab",
                                                             *body.parent(), person.order() + 1))
        puff->worldPosition(Vec2(body.worldPosition()));
    Landing::TakeOut(person);
    person.localScale(person.initialLocalScale());
    person.localEulerAngles(person.initialLocalEulerAngles());
    person.localPosition({outOfSight, 0});
    body.active(false);
    Log("ReplaceObject:{}", Extensions::UpdateObjectId(person.objectSerializeInfo()));
    people.TakeBack(person);
}

}  // namespace

void PeopleLimit::Keep(SandboxObject& justPutDown) {
    IPeopleCart* people = IPeopleCart::instance.get();
    if (!people || !IsPerson(justPutDown) || justPutDown.rootBelongObj() == &people->cart()) return;

    std::vector<SandboxObject*> placed;
    for (SandboxObject* each : SandboxObjectManager::objects())
        if (each != &justPutDown && IsPerson(*each) && each->localPosition().x > outOfSight &&
            each->Interactive() && !SandboxBehaviourDrag::Of(*each) && !each->LiesIn(people->cart()) &&
            !each->LiesIn(justPutDown))
            placed.push_back(each);
    Log("placedHumanList:{}", placed.size());
    if (placed.size() <= most) return;

    std::ranges::stable_sort(
        placed, {}, [](const SandboxObject* each) { return PutDownAt(each->objectSerializeInfo()); });
    const auto moved =
        std::ranges::find_if(placed, [](const SandboxObject* each) { return WasMoved(*each); });
    SendBack(moved != placed.end() ? **moved : *placed.front(), *people);
}

}  // namespace game::Sandbox
