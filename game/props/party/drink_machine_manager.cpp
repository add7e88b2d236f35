#include "game/props/party/drink_machine_manager.h"

#include "engine/base/clock.h"
#include "game/frame/pages/function.h"
#include "game/props/party/custom_action_after_contact_drink_machine.h"
#include "game/sandbox/behaviours/sandbox_behaviour_contact.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/records/memory.h"
#include "game/sound/sound_manager.h"

namespace game {

using namespace Sandbox;

COMPONENT(DrinkMachineManager, "DrinkMachineManager");

DrinkMachineManager* DrinkMachineManager::Of(const SandboxSlot& slot) {
    const SceneObject* look = slot.object().parent();
    const bool isMachine = look && look->name().starts_with("DrinkMechine") && look->parent();
    return isMachine ? look->parent()->Get<DrinkMachineManager>() : nullptr;
}

void DrinkMachineManager::OnFirstFrame() {
    Switch(_currentIndex);
    m_slot->onClick().Add(this, [this] { Switch(); });
}

void DrinkMachineManager::Switch(int index) {
    for (int i = 0; i < static_cast<int>(DrinkMechines.size()); i++)
        if (DrinkMechines[i]->active() != (i == index)) DrinkMechines[i]->active(i == index);
}

void DrinkMachineManager::Switch() {
    SoundManager::PlaySound("P007Magic_Change", object().FindChild("Sounds"));
    if (DrinkMechines.size() > 1) {
        _currentIndex = (_currentIndex + 1) % static_cast<int>(DrinkMechines.size());
        Switch(_currentIndex);
    }
    const auto puff =
        Function::PlayParticleOnSandObject("Particles/Prefabs/Common/UI/UIObjectIn.prefab", object(), 999);
    if (puff) puff->localPosition(Vec2(puff->localPosition()) + Vec2(0, 0.5f));
    Save(*this);
}

void DrinkMachineManager::PlayDrinkMachinePar(bool play) const {
    if (_currentIndex >= static_cast<int>(DrinkMechinesPar.size())) return;
    ParticleSystem& stream = *DrinkMechinesPar[_currentIndex];
    play ? stream.Play() : stream.Stop();
}

void DrinkMachineManager::PullLever() {
    bool hasCup = false;
    auto& tap = DrinkMechines.at(_currentIndex)->NeedBelow<SandboxSlot>();
    for (const SandboxSlot* tray : m_slot->sandboxObject()->slots())
        for (SandboxObject* cup : tray->objects()) {
            auto* flow = SandboxBehaviourManager::GetBehaviour<SandBoxBehaviorContact>(tap, *cup);
            if (!flow || !cup->object().Get<CustomActionAfterContactDrinkMachine>()) continue;
            Start(Pour(Ref<SandboxBehaviour>(flow)));
            hasCup = true;
        }
    if (!hasCup) Switch();
}

Routine DrinkMachineManager::Pour(Ref<SandboxBehaviour> flow) {
    constexpr double seconds = 1;
    const Ref<SandboxSlot> tray = flow->giver().belongSlot;
    flow->Enter();
    co_await Until([&, end = Clock::Now() + seconds] {
        return Clock::Now() > end || !flow || !flow->complete() || flow->giver().belongSlot != tray;
    });
    if (flow && flow->complete() && flow->status() == BehaviourStatus::Entered) flow->End();
}

std::string DrinkMachineManager::key() const { return m_slot->object().name() + "_" + typeName(); }

void DrinkMachineManager::Serialize() {
    Extensions::UpdateExtraData(RecordOf(object()), key(), _currentIndex);
}

void DrinkMachineManager::Deserialize() {
    const auto index = Extensions::GetExtraData<int>(RecordOf(object()), key());
    if (!index || *index < 0 || *index >= static_cast<int>(DrinkMechines.size())) return;
    _currentIndex = *index;
    Switch(_currentIndex);
}

}  // namespace game
