// The bar beside a young pet that fills while it eats or drinks.
#pragma once

#include <functional>
#include <string>

#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"

namespace game::Sandbox {

using namespace engine;

class PetExpUI final : public Component {
 public:
    // The pet's body, which is mirrored when the pet looks the other way.
    Ref<SceneObject> mainTF;
    // All that is seen of the bar, and the part that fills.
    Ref<SceneObject> contentRt;
    Ref<Image> fill;

    FIELDS(mainTF, contentRt, fill)

    // Told how much the pet has now, and whether that is enough to grow up.
    using GrowUpCall = std::function<void(bool isFull, int experience)>;

    // What the pet has, and what it needs to grow up.
    int curExp() const { return curExp_; }
    int growExp() const { return growExp_; }
    void SetExp(int curValue, int growValue);
    void ShowUI(bool enable);

    // It eats: the bar fills by that much, in so many seconds.
    Routine UpdateExp(int value, GrowUpCall growUpCall, float time);
    // It drinks: the fuller the bar, the sooner that is over. Whoever kills the tween takes the drink away.
    void UpdateRealExp(int value, float time, const std::string& tweenid, GrowUpCall growUpCall);

    void OnFirstFrame() override;

 private:
    // To which side it looks: 1 is the right.
    float flip() const;
    // Puts the bar before the pet.
    void SetUIOffest() const;
    float FullnessAt(int experience) const {
        return static_cast<float>(experience) / static_cast<float>(growExp_);
    }

    int curExp_ = 0, growExp_ = 1;
};

}  // namespace game::Sandbox
