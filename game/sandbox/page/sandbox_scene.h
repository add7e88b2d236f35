// The component of the pages on which a child plays with things and characters.
#pragma once

#include "game/frame/pages/pbase.h"

namespace game::Sandbox {

class SandboxScene : public PBase {
 public:
    FIELDS(_currentScene)

    PageNumber currentScene() const { return _currentScene; }
    PageNumber GetPageNumber() const override { return _currentScene; }

 protected:
    Routine Preload() override;

 private:
    // Which page it is.
    PageNumber _currentScene = PageNumber::None;
};

}  // namespace game::Sandbox
