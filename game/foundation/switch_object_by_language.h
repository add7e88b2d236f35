// Shows the child that speaks the player's language: "Title@cn" or "Title@en". All other children are hidden.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/scene_object.h"

namespace game {

using namespace engine;

class SwitchObjectByLanguage : public Component {
 public:
    // Like "english".
    static std::string GetLanguage();
    // The child of that name, without the ending, in the player's language; null when there is none.
    SceneObject* GetTargetLanguageObject(std::string_view name) const;

    void OnCreate() override;
};

}  // namespace game
