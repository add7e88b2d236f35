// What a thing can do, and how: written in its template.
#pragma once

#include <string>

#include "engine/motion/curve.h"
#include "engine/scene/fields.h"
#include "engine/scene/scene_object.h"

namespace game::Sandbox {

using namespace engine;

struct SandboxObjectConfigs {
    struct Property {
        float density = 1;
        // Long and thin: it can be stood on its end.
        bool isStick = false;

        FIELDS(density, isStick)
    };

    // What a tap does.
    struct Click {
        // "1" is the game's own bounce, "P001" that of the map's houses; any other is an animation's trigger.
        std::string effectName;
        Ref<Curve> CustomCurve;

        FIELDS(effectName, CustomCurve)
    };

    struct BehaviourConfigBase {
        // Can it be given to such a place at all?
        bool isGiver = false;

        FIELDS(isGiver)
    };

    struct BehaviourConfigDrag : BehaviourConfigBase {
        // Where the finger holds it, seen from its own place, and what it looks like meanwhile.
        Vec2 dragOffset{0, 0}, dragScale{1, 1};
        float dragAngle = 0;
        // It looks where it is carried to.
        bool isDragWithFlip = false, isFaceRight = false;

        MORE_FIELDS(BehaviourConfigBase, dragOffset, dragScale, dragAngle, isDragWithFlip, isFaceRight)
    };

    struct BehaviourConfigHold : BehaviourConfigBase {
        Vec2 holdOffset{0, 0};
        float holdAngle = 0;
        // Mirrored in the right hand, instead of turned.
        bool isFlip = false;
        bool canHold = true;

        MORE_FIELDS(BehaviourConfigBase, holdOffset, holdAngle, isFlip, canHold)
    };

    struct BehaviourConfigFeed : BehaviourConfigBase {
        // Who likes it: people, pets.
        bool isLiquid = false, manEat = false, pEat = false, isBadFood = false;

        MORE_FIELDS(BehaviourConfigBase, isLiquid, manEat, pEat, isBadFood)
    };

    struct BehaviourConfigSit : BehaviourConfigBase {
        Vec2 sitOffset{0, 0};

        MORE_FIELDS(BehaviourConfigBase, sitOffset)
    };

    struct BehaviourConfigSleep : BehaviourConfigBase {
        Vec2 sleepOffset{0, 0};

        MORE_FIELDS(BehaviourConfigBase, sleepOffset)
    };

    struct BehaviourConfigSwimming {
        enum AnimationType { UpAndDown, LeftAndRight };

        AnimationType animationType = UpAndDown;
        // How the wave around it differs from its size and its middle.
        Vec2 correctScale{1, 1}, swimmingOffset{0, 0};

        FIELDS(animationType, correctScale, swimmingOffset)
    };

    struct BehaviourConfigContatct {
        bool isContact = false;
        // What touches others, when that is not its own place.
        Ref<SceneObject> contactPoint;
        // How far straight below that point it touches them: what is poured falls down, however it is tilted.
        float streamLength = 0;

        FIELDS(isContact, contactPoint, streamLength)
    };

    struct BehaviourConfigSound {
        enum DragSound { Common_Drag_01, Common_Drag_02, Common_Drag_03 };
        enum FallSound { Common_Fall_In_01, Common_Fall_In_02, Common_Fall_In_03 };

        // A custom one is played instead of the common one.
        DragSound dragSound = Common_Drag_01;
        std::string customDragSound;
        FallSound fallSound = Common_Fall_In_01;
        std::string customFallSound;
        // What it says when it is tapped, unless it sleeps.
        std::string customAnimalSound;
        bool isAnimalSleeping = false;

        FIELDS(dragSound, customDragSound, fallSound, customFallSound, customAnimalSound, isAnimalSleeping)

        // What is played.
        std::string nameOfDragSound() const;
        std::string nameOfFallSound() const;
    };

    Property property;
    Click click;
    BehaviourConfigDrag drag;
    BehaviourConfigHold hold;
    BehaviourConfigFeed feed;
    BehaviourConfigSit sit;
    BehaviourConfigSleep sleep;
    BehaviourConfigSwimming swimming;
    BehaviourConfigContatct contact;
    BehaviourConfigSound sound;

    FIELDS(property, click, drag, hold, feed, sit, sleep, swimming, contact, sound)
};

ENUM_NAMES(SandboxObjectConfigs::BehaviourConfigSwimming::AnimationType, UpAndDown, LeftAndRight)
ENUM_NAMES(SandboxObjectConfigs::BehaviourConfigSound::DragSound, Common_Drag_01, Common_Drag_02,
           Common_Drag_03)
ENUM_NAMES(SandboxObjectConfigs::BehaviourConfigSound::FallSound, Common_Fall_In_01, Common_Fall_In_02,
           Common_Fall_In_03)

}  // namespace game::Sandbox
