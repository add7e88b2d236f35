// Empties the input field beside it when the player selects it.
#pragma once

#include "engine/scene/component.h"
#include "engine/ui/input_field.h"

namespace game::Shell {

using namespace engine;

class FocusInputFields final : public Component {
 public:
    void OnFirstFrame() override;

 private:
    Ref<InputField> inputField;
};

}  // namespace game::Shell
