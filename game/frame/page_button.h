// A button that leads to another page.
#pragma once

#include <string>

#include "engine/pointer/handlers.h"
#include "engine/scene/component.h"

namespace game::Framework {

using namespace engine;

class PageButton final : public Component, public HandlesClick {
 public:
    // Its scene's name.
    std::string page;

    FIELDS(page)

    void OnPointerClick(PointerEvent& event) override;

 private:
    Routine Leave();
};

}  // namespace game::Framework
