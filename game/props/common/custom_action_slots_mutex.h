// A thing with several places of which only one can be used at a time.
#pragma once

#include <vector>

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game::Sandbox {

class CustomActionSlotsMutex final : public Component,
                                     public ICustomActionAfterPlace,
                                     public ICustomActionSit {
 public:
    std::vector<Ref<SandboxSlot>> slots;

    FIELDS(slots)

    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)
    HEARS(StartCustomActionSit)
    HEARS(EndCustomActionSit)

 private:
    void CloseOthers(const SandboxSlot& used) const;
    void OpenAll(const SandboxSlot& left, const SandboxBehaviour& behaviour) const;
};

}  // namespace game::Sandbox
