// What the sandbox asks those who come after it: people, pets, food, packed things. They fill these in.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/math.h"
#include "engine/drawing/renderer.h"

namespace game::Sandbox {

using namespace engine;

// Stands on the main slot of a person.
class IPerson {
 public:
    virtual ~IPerson() = default;
    virtual bool isAdult() const = 0;
    // Is all put on, so that it can be seen?
    virtual bool isReady() const = 0;
    // It has come to stand somewhere, and says so if it just came out of the list.
    virtual void Landed() = 0;
    // It lies in the list from now on.
    virtual void CameFromList() = 0;
    // Shows only inside or outside of masks.
    virtual void Mask(MaskMode interaction) = 0;
};

// Stands on a pet's own object.
class IPet {
 public:
    enum Grade { Egg, Child, Adult };
    // How a decoration lies on it.
    struct Placement {
        Vec2 offset{0, 0};
        float rotate = 0;
        Vec2 scale{1, 1};
    };

    virtual ~IPet() = default;
    virtual const std::string& key() const = 0;
    virtual Grade grade() const = 0;
    // Is it in the mood? Eggs never are.
    virtual bool CanEat() const = 0;
    // What it sounds like; empty ones are those of any thing.
    virtual std::string dragSound() const = 0;
    virtual std::string fallSound() const = 0;
    virtual std::string voice() const = 0;
    // Nothing when the table has none for it.
    virtual std::optional<Placement> PlaceFor(std::string_view decoration) const = 0;
};

// Snacks and masks: of no use until they are unpacked.
class IPacked {
 public:
    virtual ~IPacked() = default;
    virtual bool isOpen() const = 0;
};

// What one eats, or drinks.
class IFood {
 public:
    virtual ~IFood() = default;
    // Is it gulped, and not bitten into?
    virtual bool isGulped() const = 0;
    // Does it make people laugh, like catmint?
    virtual bool MakesLaugh() const = 0;
};

// Somebody can eat what lies in it.
class IBowl {
 public:
    virtual ~IBowl() = default;
    // Its content was taken out.
    virtual void SetEmpty() = 0;
};

// People sleep in it.
class IBed {
 public:
    virtual ~IBed() = default;
    // Folds the quilt over who lies there now, or makes the bed when nobody does.
    virtual void CoverSleepers() = 0;
};

// Behaves in another way while a person has it in a hand.
class IHeld {
 public:
    virtual ~IHeld() = default;
    // It is taken into a hand, or has left it.
    virtual void BeHeld(bool held) = 0;
};

// Stays in the air where it is let go.
class IFlies {
 public:
    virtual ~IFlies() = default;
    virtual void Fly(float height) = 0;
};

// A lamp whose light trembles.
class IFlicker {
 public:
    virtual ~IFlicker() = default;
    virtual void intensity(float value) = 0;
};

}  // namespace game::Sandbox
