// Takes the interface out of the picture while a film of the game is made: F1 hides it, F2 brings it back.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "game/foundation/architecture.h"
#include "game/panels/ua_video_helper_events.h"

namespace game {

using namespace engine;

class UAVideoHelperAgent;

// Watches the keys, in all scenes.
class UAVideoHelper final : public Component {
 public:
    // Set in the first scene by those who make films, and for them only: a child who presses the key would
    // lose the way home.
    bool isEnable = false;

    FIELDS(isEnable)

    void OnFirstFrame() override;
    void OnFrame() override;
};

// Tells everybody who takes part.
class UAVideoUISystem : public Architecture::System {
 public:
    // The one in use; null before there is any.
    static UAVideoUISystem* Instance() { return instance; }

    Ref<UAVideoHelper> helperScript;
    std::vector<Ref<UAVideoHelperAgent>> agents;

    virtual void HideUI();
    virtual void ShowUI();

    void Register(UAVideoHelperAgent* agent) { agents.emplace_back(agent); }
    void Unregister(const UAVideoHelperAgent* agent) { std::erase(agents, agent); }

    void Init() override;

 private:
    static inline UAVideoUISystem* instance = nullptr;
};

// The base of what takes part by a component of its own.
class UAVideoHelperAgent : public Component {
 public:
    using HideUI = UAVideoHelperEvents::CallHideUIEvent;
    using ShowUI = UAVideoHelperEvents::CallShowUIEvent;

    virtual void OnCallHideUI(const HideUI& event) = 0;
    virtual void OnCallShowUI(const ShowUI& event) = 0;

    void OnFirstFrame() override;
    void OnDestroy() override;

 protected:
    // Where it listens.
    virtual Architecture& GetArchitecture() const = 0;
};

}  // namespace game
