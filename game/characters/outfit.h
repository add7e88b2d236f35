// How somebody looks: pictures for the slots of the skeleton on its object, and the colour of the skin.
#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace game::Characters {

using namespace engine;

class Outfit final : public Component {
 public:
    // Below the pictures of all people. Each is for the slot that its name ends with:
    // "shoes/shoeL/cloth001_shoeL".
    std::vector<std::string> pictures;
    Color skin;

    FIELDS(pictures, skin)

    void OnCreate() override;
    void OnFrame() override;

 private:
    void PutOn();

    // Some clothes fall in another way then.
    bool sitting_ = false;
};

}  // namespace game::Characters
