// Opening a bed's quilt wakes those who lie there, closing it sends them back to sleep.
#pragma once

#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class OpenedQuilt final : public Component {
 public:
    // Where they lie.
    Ref<SandboxSlot> humanContainer, humanContainer2, humanContainer3;

    void OpenQuilt();
    void CloseQuilt();

    FIELDS(humanContainer, humanContainer2, humanContainer3, OpenQuilt, CloseQuilt)

 private:
    template <class Call>
    void EachSleeper(Call call) const;
};

}  // namespace game::Sandbox
