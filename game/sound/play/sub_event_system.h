// Actions that wait until their delay is over. A stop or a pause also reaches those that still wait.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/sound/bank/tree_elements.h"

namespace game::PVLibraryTarnSound {

class SubEventSystem {
 public:
    // The element is null for an action that concerns all containers.
    void AddSubEventUnit(const ContainerTreeElementPtr& element, ExecuteSoundType type, float delayTime,
                         std::function<void()> finishCall);
    // Called each frame. What is added meanwhile waits for the next one.
    void OnUpdate();
    // Nothing of what waits happens any more.
    void Clear() { units_.clear(); }

 private:
    struct SubEventUnit {
        ContainerTreeElementPtr element;
        ExecuteSoundType type;
        int index;
        // What it was told, and what was left when it last began to wait.
        float delay;
        double remaining, startTime;
        std::function<void()> finishCall;
        bool isHeld = false, isOver = false;

        std::string Describe() const;
    };

    void Fire(SubEventUnit& unit);
    // A stop, pause or resume concerns what waits below its container, or all that has one.
    void TellOthers(const SubEventUnit& by);
    static bool Reaches(const SubEventUnit& by, const SubEventUnit& waiting);
    static bool CanStop(const SubEventUnit& by, const SubEventUnit& waiting);
    static bool CanPause(const SubEventUnit& by, const SubEventUnit& waiting);

    std::vector<std::shared_ptr<SubEventUnit>> units_;
    int nextIndex_ = 0;
};

}  // namespace game::PVLibraryTarnSound
