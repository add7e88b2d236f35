// Tells each step of the game to those who are no components: Lifecycle::instance()->update.Add(...).
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace game {

using namespace engine;

class Lifecycle final : public Component {
 public:
    static Ref<Lifecycle> instance();

    Event<> start, onDestroy, update, fixedupdate, lateUpdate, onApplicationQuit;
    Event<bool> onApplicationFocus, onApplicationPause;

    // Has so much time passed since the end of the last frame that what can wait should wait for the next?
    bool isBusy() const;

    void OnCreate() override;
    void OnFirstFrame() override { start(); }
    void OnFixedStep() override { fixedupdate(); }
    void OnFrame() override { update(); }
    void OnLateFrame() override;
    void OnFocus(bool focused) override { onApplicationFocus(focused); }
    void OnPause(bool paused) override { onApplicationPause(paused); }
    void OnQuit() override { onApplicationQuit(); }
    void OnDestroy() override { onDestroy(); }

 private:
    double _realTimeAtFrameStartSinceStartup = 0;
};

}  // namespace game
