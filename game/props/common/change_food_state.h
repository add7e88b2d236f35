// What became of some food: it was dipped in chocolate, or lies on the grill until it is black.
#pragma once

#include "engine/drawing/sprite_renderer.h"
#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game {

using namespace engine;

// Stands on the main slot of all food; the sandbox puts it there.
class ChangeFoodState final : public Component, public Sandbox::IObjectSerializable {
 public:
    enum FoodState { normal, Chocolate, BBQ };

    MORE_FIELDS(Component, Init)

    void Init();

    FoodState CurrentState() const { return _CurrentState; }
    // What was grilled stays so, and what is still packed changes in no way.
    void CurrentState(FoodState value);

    // How black it is, from 0 to 1.
    float Progress2() const { return progress2; }
    void Progress2(float value);

    // Does it lie over a fire? Then it becomes brown, and after that black.
    bool BeginBBQ() const { return _BeginBBQ; }
    void BeginBBQ(bool begins);

    void OnFrame() override;
    void Serialize() override;
    void Deserialize() override;

 private:
    Sandbox::SandboxObject& food() const { return *Need<Sandbox::SandboxSlot>().sandboxObject(); }
    void Show(const std::string& material);

    Ref<SpriteRenderer> sp;
    FoodState _CurrentState = normal, LastState = normal;
    // How brown it is, and how black.
    float progress1 = 0, progress2 = 0;
    bool _BeginBBQ = false;
};

}  // namespace game
