// What fits into a place, and how it lies there: written in the template.
#pragma once

#include <string>
#include <vector>

#include "engine/drawing/renderer.h"
#include "engine/scene/fields.h"

namespace game::Sandbox {

using namespace engine;

class SandboxObject;
class SandboxSlot;

struct SandboxSlotConfigs {
    struct BehaviourConfigBase {
        virtual ~BehaviourConfigBase() = default;
        virtual bool IsMatched(const SandboxSlot& /*slot*/, const SandboxObject& /*obj*/) const {
            return true;
        }
    };

    // Which kinds of things may go there.
    struct BehaviourConfigList final : BehaviourConfigBase {
        // An empty one lets everything pass. Those of the extra list fit whatever their size is.
        std::vector<std::string> blackList, whiteList, extraList;

        FIELDS(blackList, whiteList, extraList)

        bool IsMatched(const SandboxSlot& slot, const SandboxObject& obj) const override;
        bool IsExtra(const SandboxSlot& slot, const SandboxObject& obj) const;
    };

    struct BehaviourConfigPlace final : BehaviourConfigBase {
        // Things stand in the world before it, not in it: they don't move along.
        bool toWorld = false;
        // How large a thing may be; a height that is not positive is no limit.
        bool isLimitWidth = true;
        float maxHeight = -1;
        // Sticks stand on their end.
        bool isStandStickUp = false;
        // What lands hops a little.
        bool canQBounce = true;
        // What pets wear hangs there by its middle, and doesn't stand on its lower edge.
        bool hangsPetWear = false;
        MaskMode maskInteraction = MaskMode::None;

        FIELDS(toWorld, isLimitWidth, maxHeight, isStandStickUp, canQBounce, hangsPetWear, maskInteraction)

        // Is there room for its size?
        bool IsMatched(const SandboxSlot& slot, const SandboxObject& obj) const override;
    };

    struct BehaviourConfigContact {
        // Everything that can be carried may touch it.
        bool allowAllDragableObject = false;

        FIELDS(allowAllDragableObject)
    };

    struct BehaviourConfigScrollList {
        // Sticks lean, and each thing gets as much room as it needs.
        bool isInclineStick = false, autoAdjustItemSize = false;

        FIELDS(isInclineStick, autoAdjustItemSize)
    };

    struct BehaviourConfigSwimming {
        bool toWorld = false;

        FIELDS(toWorld)
    };

    BehaviourConfigList list;
    BehaviourConfigPlace place;
    BehaviourConfigContact contact;
    BehaviourConfigScrollList scrollList;
    BehaviourConfigSwimming swimming;

    FIELDS(list, place, contact, scrollList, swimming)
};

}  // namespace game::Sandbox
