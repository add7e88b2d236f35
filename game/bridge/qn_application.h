// Stands in the scenes for the host: hosts that know only names of objects speak to it, and it tells the game
// when it goes to the background.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace game {

using namespace engine;

// There is one, under the name "_PVLibraryTarn_", and it outlives every scene.
class QNApplication : public Component {
 public:
    enum class MoreGameEvent { Show, Close, Selected };

    Event<> onApplicationDidEnterBackground, onApplicationWillEnterForeground;
    Event<MoreGameEvent> onMoreGameEventCallback;

    // Null before the first one.
    static QNApplication* AppInstance();

    // Hands an answer of the host to the bridge.
    void Native_Callback(std::string param);
    virtual void ApplicationDidEnterBackground() { onApplicationDidEnterBackground(); }
    virtual void ApplicationWillEnterForeground() { onApplicationWillEnterForeground(); }
    virtual void OnMoreGameEvent(MoreGameEvent e) { onMoreGameEventCallback(e); }

    FIELDS(Native_Callback, ApplicationDidEnterBackground, ApplicationWillEnterForeground)

    // Has this frame taken so long that what can wait should wait for the next one?
    bool Busy() const;

    void OnCreate() override;
    void OnFirstFrame() override { SuperOnStart(); }
    void OnFrame() override;

 protected:
    virtual void SuperOnAwake();
    virtual void SuperOnStart() { OnApplicationStart(); }
    // For games that have something to do at their start.
    virtual void OnApplicationStart() {}

 private:
    // In seconds since the start of the program.
    double RealTimeAtFrameStartSinceStartup = 0;
};

}  // namespace game
