// Somebody on the map who tells, in a bubble, what one can do at home.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "game/foundation/page_number.h"

namespace game {

using namespace engine;

// What somebody says, and the number of the picture that shows it.
struct Plot {
    // One of these is heard; nothing, when there is none.
    std::vector<std::string> AudioKeys;
    int bubbleInt = 0;

    FIELDS(AudioKeys, bubbleInt)
};

class P001Spine : public Component {
 public:
    // Where they are at home.
    PageNumber poltPage = PageNumber::None;
    // People move differently from animals, and have other pictures.
    bool isNpc = false;
    std::vector<Plot> plots;
    // Where their voice comes from.
    Ref<SceneObject> soundsTF;

    FIELDS(poltPage, isNpc, plots, soundsTF)

    std::string_view variety() const { return isNpc ? "Npc" : "Pet"; }

    // Says one of the plots, with a movement, and shows it in the bubble.
    void PlayPlot(SceneObject& bubble) const;
    // Puts a picture into a bubble, which then appears.
    static void SetBubble(SceneObject& bubble, const std::string& path);
    // Lets no mask hide the object, or anything below it.
    static void SetStencil(SceneObject& transform);

    void OnCreate() override { SetStencil(object()); }

 private:
    void Move() const;
};

}  // namespace game
