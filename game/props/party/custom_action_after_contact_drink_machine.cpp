#include "game/props/party/custom_action_after_contact_drink_machine.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/motion/tween.h"
#include "game/foundation/string_utils.h"
#include "game/props/common/drink_data.h"
#include "game/props/party/drink_machine_manager.h"
#include "game/sandbox/behaviours/sandbox_behaviour_contact.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/records/memory.h"
#include "game/sandbox/touch/track_interact.h"
#include "game/sound/sound_manager.h"

namespace game {

using namespace Sandbox;

COMPONENT(CustomActionAfterContactDrinkMachine, "CustomActionAfterContactDrinkMachine");

static std::string TextOf(Color color) {
    return fmt::format("{},{},{},{}", color.r, color.g, color.b, color.a);
}

void CustomActionAfterContactDrinkMachine::OnFirstFrame() { Show(); }

void CustomActionAfterContactDrinkMachine::Show() {
    Material& liquid = sp->material();
    liquid.Set("_Color1", currentC1);
    liquid.Set("_Color0", currentC0);
    liquid.Set("_Progress", currentP);
}

void CustomActionAfterContactDrinkMachine::OnFrame() {
    DrinkData::KeepLevel(sp->material(), object());
    if (sounds_) StopSound(false);
}

float CustomActionAfterContactDrinkMachine::liquidprogress() const {
    return sp->material().GetFloat("_Progress");
}

void CustomActionAfterContactDrinkMachine::ChangeMatData(std::string_view name, float value,
                                                         const std::string& tweenid, float seconds) {
    Animate([this, name = std::string(name)] { return sp->material().GetFloat(name); },
            [this, name = std::string(name)](float now) { sp->material().Set(name, now); }, value, seconds)
        .Id(tweenid)
        .Owner(this);
}

void CustomActionAfterContactDrinkMachine::ChangeMatColor(std::string_view name, Color color,
                                                          const std::string& tweenid, float seconds) {
    Animate([this, name = std::string(name)] { return sp->material().GetColor(name); },
            [this, name = std::string(name)](Color now) { sp->material().Set(name, now); }, color, seconds)
        .Id(tweenid)
        .Owner(this);
}

std::string CustomActionAfterContactDrinkMachine::FlowOf(std::string_view property) const {
    return fmt::format("{}{}", property, object().id());
}

// --- Something flows into it

static bool IsCupUnder(const SandboxSlot& tap) {
    const auto contacts = SandboxBehaviourManager::GetBehaviours(BehaviourType::Of<SandBoxBehaviorContact>());
    return std::ranges::any_of(contacts, [&](const SandboxBehaviour* each) {
        return each->complete() && &each->receiver() == &tap && each->status() == BehaviourStatus::Entered &&
               each->giver().object().Get<CustomActionAfterContactDrinkMachine>();
    });
}

void CustomActionAfterContactDrinkMachine::EnterCustomActionContact(SandboxSlot& receiver,
                                                                    SandboxObject& giver,
                                                                    SandboxBehaviour& behaviour) {
    if (DrinkMachineManager* machine = DrinkMachineManager::Of(receiver); machine && &giver == &cup()) {
        machine->PlayDrinkMachinePar(true);
        TrackInteract(giver, receiver.object().parent()->name());
        FillFrom(*receiver.object().parent());
    }
    if (receiver.sandboxObject() != &cup()) return;
    for (const std::string& bottle : BottlesVariety)
        if (bottle == giver.variety) Start(Pour(behaviour));
}

// Nothing runs into the cups that a bottle only passes.
Routine CustomActionAfterContactDrinkMachine::Pour(Ref<SandboxBehaviour> bottle) {
    co_await Seconds(0.4);
    if (!bottle || !bottle->complete() || bottle->status() != BehaviourStatus::Entered) co_return;
    TrackInteract(bottle->giver(), cup().path);
    FillFrom(bottle->giver().object());
}

void CustomActionAfterContactDrinkMachine::FillFrom(const SceneObject& source) {
    const auto* drink = source.Get<DrinkData>();
    if (!drink) return;
    Material& liquid = sp->material();
    if (liquidprogress() <= 0) {
        liquid.Set("_Color1", drink->currentcolor);
        liquid.Set("_Color0", drink->sufacecolor);
    }
    liquid.Set("_TopSaturate", drink->TopSaturate);
    const bool isFull = liquidprogress() == maxProgress;
    ChangeMatData("_Progress", maxProgress, FlowOf("_Progress"), addtime);
    ChangeMatColor("_Color1", drink->currentcolor, FlowOf("_Color1"), ColorMixtime);
    ChangeMatColor("_Color0", drink->sufacecolor, FlowOf("_Color0"), ColorMixtime);
    if (isFull || startSoundEventName.empty() || sounds_) return;
    SoundManager::PlaySound(startSoundEventName, &cup().soundTransform());
    sounds_ = true;
}

void CustomActionAfterContactDrinkMachine::StopSound(bool forceStop) {
    if (!sounds_ || (!forceStop && liquidprogress() != maxProgress)) return;
    sounds_ = false;
    SoundManager::PlaySound(stopSoundEventName, &cup().soundTransform());
}

bool CustomActionAfterContactDrinkMachine::IsFilledBy(const SandboxSlot& receiver,
                                                      const SandboxObject& giver) const {
    if (&giver == &cup()) return DrinkMachineManager::Of(receiver);
    return receiver.sandboxObject() == &cup() &&
           std::ranges::find(BottlesVariety, giver.variety) != BottlesVariety.end();
}

void CustomActionAfterContactDrinkMachine::StartCustomActionContact(SandboxSlot& receiver,
                                                                    SandboxObject& giver,
                                                                    SandboxBehaviour& behaviour) {
    // It stands under the tap from now on.
    if (&giver == &cup() && DrinkMachineManager::Of(receiver))
        behaviour.EndAndLand(giver.object().worldPosition());
}

void CustomActionAfterContactDrinkMachine::EndCustomActionContact(SandboxSlot& receiver, SandboxObject& giver,
                                                                  SandboxBehaviour&) {
    // Another cup may only have passed by.
    if (!IsFilledBy(receiver, giver)) return;
    for (const char* property : {"_Progress", "_Color1", "_Color0"}) KillTweens(FlowOf(property));
    Save(*this);
    const DrinkMachineManager* machine = DrinkMachineManager::Of(receiver);
    if (machine && !IsCupUnder(receiver)) machine->PlayDrinkMachinePar(false);
    StopSound(true);
}

// --- What is in it tomorrow

std::string CustomActionAfterContactDrinkMachine::KeyOf(std::string_view value) const {
    return fmt::format("{}_{}Current_{}", cup().mainSlot()->object().name(), typeName(), value);
}

void CustomActionAfterContactDrinkMachine::Serialize() {
    SandboxObjectDataT& record = cup().objectSerializeInfo();
    Extensions::UpdateExtraData(record, KeyOf("Progress"), liquidprogress());
    Extensions::UpdateExtraData(record, KeyOf("Color1"), TextOf(sp->material().GetColor("_Color1")));
    Extensions::UpdateExtraData(record, KeyOf("Color0"), TextOf(sp->material().GetColor("_Color0")));
}

void CustomActionAfterContactDrinkMachine::Deserialize() {
    const SandboxObjectDataT& record = cup().objectSerializeInfo();
    const auto level = Extensions::GetExtraData<float>(record, KeyOf("Progress"));
    if (level && *level >= -dry && *level <= maxProgress) currentP = *level;
    for (const auto& [key, color] : {std::pair{"Color1", &currentC1}, {"Color0", &currentC0}}) {
        const auto saved = Extensions::GetExtraData<std::string>(record, KeyOf(key));
        if (const auto parts = StringUtils::Numbers(saved.value_or(""), 4))
            *color = {(*parts)[0], (*parts)[1], (*parts)[2], (*parts)[3]};
    }
    Show();
}

}  // namespace game
