// The box at the side of a room: a finger draws toys out of it, and puts them back.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/drawing/sprite.h"
#include "engine/pointer/handlers.h"
#include "engine/scene/template.h"

namespace game::Panels {

using namespace engine;

// Sits beside a ListView, whose rows show the toys.
class ToyBox final : public Component, public HandlesPotentialDrag, public HandlesDrag, public HandlesDrop {
 public:
    // The folder with the pictures of all toys.
    std::string pictures;
    // What a toy is made from.
    Ref<Template> toy;

    // Comes in from the side of the screen, or goes back there.
    void Flip();

    FIELDS(pictures, toy, Flip)

    void OnCreate() override;
    void OnPotentialDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDrop(PointerEvent& event) override;

 private:
    void TakeOut(const Ref<Sprite>& picture, PointerEvent& finger) const;

    std::vector<Ref<Sprite>> toys_;
    // What each finger has touched.
    std::map<int, Ref<Sprite>> touched_;
    // Where it stands when it is open.
    Vec2 place_{0, 0};
    bool open_ = false;
};

}  // namespace game::Panels
