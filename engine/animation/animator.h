// Plays a controller: decides each frame which of its clips move the object, and how far each does.
#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/animation/controller.h"
#include "engine/base/listed.h"
#include "engine/scene/component.h"

namespace engine {

class ClipTarget;

// Moves what fills in ClipTarget on its object, and the object and those below it by plain clips.
class Animator final : public Component {
 public:
    Animator();
    ~Animator() override;

    // Exchanged at any time; everything starts anew then.
    const Ref<Controller>& controller() const { return controller_; }
    void controller(Ref<Controller> controller);

    // Does it go on where it was when it is switched off and on again? Otherwise it starts anew.
    bool keepState = false;
    // How fast everything plays.
    float speed = 1;

    // --- Parameters, by name or by its NameHash. What the controller doesn't know is passed over, and reads
    // as 0.

    static uint32_t Hash(std::string_view name) { return NameHash(name); }

    bool GetBool(uint32_t name) const { return Get(name) != 0; }
    int GetInt(uint32_t name) const { return static_cast<int>(Get(name)); }
    float GetFloat(uint32_t name) const { return Get(name); }
    bool GetBool(std::string_view name) const { return GetBool(Hash(name)); }
    int GetInt(std::string_view name) const { return GetInt(Hash(name)); }
    float GetFloat(std::string_view name) const { return GetFloat(Hash(name)); }

    void SetBool(uint32_t name, bool value) { Set(name, value); }
    void SetInt(uint32_t name, int value) { Set(name, static_cast<float>(value)); }
    void SetFloat(uint32_t name, float value) { Set(name, value); }
    void SetBool(std::string_view name, bool value) { SetBool(Hash(name), value); }
    void SetInt(std::string_view name, int value) { SetInt(Hash(name), value); }
    void SetFloat(std::string_view name, float value) { SetFloat(Hash(name), value); }
    // Draws near to the value, in about so many seconds, when it is called each frame.
    void SetFloat(uint32_t name, float value, float dampTime, float step);

    // Stays set until a transition has used it.
    void SetTrigger(std::string_view name) { Set(Hash(name), 1); }

    // --- States: by their names, also with the layer's ("Body Layer.aniIdle")

    // From its start, at once. False, with a log line, when the layer has no such state.
    bool Play(std::string_view state, int layer = 0) { return CrossFade(state, 0, layer); }
    // The same, while the one before is still seen for some seconds.
    bool CrossFade(std::string_view state, float seconds, int layer = 0);
    bool HasState(int layer, uint32_t state) const { return FindState(layer, state) >= 0; }

    // Null while it has never run.
    const Controller::State* state(int layer = 0) const;
    // Is it in that state?
    bool IsIn(std::string_view state, int layer = 0) const;
    // Is the state from before still seen?
    bool IsChanging(int layer = 0) const { return layer < layerCount() && layers_[layer].voices.size() > 1; }
    // How often it has played the state's clip so far: 0.5 is in the middle, 2 after the second time.
    float progress(int layer = 0) const;

    int layerCount() const { return static_cast<int>(layers_.size()); }
    // How much of a layer is seen. One that the controller lacks has none, and keeps none.
    float weight(int layer) const { return layer < layerCount() ? layers_[layer].weight : 0; }
    void weight(int layer, float weight) {
        if (layer < layerCount()) layers_[layer].weight = weight;
    }

    // In seconds; 0 when there is no such clip.
    float ClipLength(std::string_view clip) const;

    FIELDS(controller, keepState, speed)

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

    // Moves all on by a frame. Called by the frame.
    static void StepAll();

 private:
    // A clip that is seen: the current state's, or one that gives way to it.
    struct Voice {
        int state = 0;
        // Seconds of the clip since the state began, and how far it covers those before it.
        double time = 0;
        float fade = 1, fadeSeconds = 0;
    };
    using Behaviours = std::vector<std::unique_ptr<StateBehaviour>>;
    using Hook = void (StateBehaviour::*)(Animator&, const Controller::State&, int layer);
    struct PlayedLayer {
        float weight = 1;
        // The current one is the last.
        std::vector<Voice> voices;
        // For each state. Shared with whoever is calling them: they may exchange the controller.
        std::vector<std::shared_ptr<const Behaviours>> behaviours;
        // Were those of the current state told that it began, and not yet that it ended?
        bool entered = false;
        // Has the current state just begun?
        bool fresh = false;
        // Counts how often a state began.
        uint32_t entries = 0;
    };

    float Get(uint32_t name) const;
    void Set(uint32_t name, float value);
    int FindParameter(uint32_t name) const;
    int FindState(int layer, uint32_t state) const;

    // Forgets what it did, with the parameters.
    void Restart();
    void Step(float seconds);
    void StepLayer(int layer, float seconds);
    // Says whether it is in that state then: whoever is told may play something else.
    bool Enter(int layer, int state, float seconds);
    void Leave(int layer);
    void LeaveAll();
    void Tell(int layer, int state, Hook hook);
    // Whoever is called may do anything. Does it still run, and the layers of that life with it?
    bool GoesOn(uint32_t life) const { return life_ == life && running(); }
    bool IsStillIn(uint32_t life, int layer, uint32_t entry) const {
        return life_ == life && layers_[layer].entered && layers_[layer].entries == entry;
    }
    // The first transition that is due, or null.
    const Controller::Transition* FindTransition(int layer) const;
    bool Holds(const Controller::Transition& transition, int layer) const;
    void UseTriggers(const Controller::Transition& transition);
    // Calls the events of a state's clip that lie after one time and not after another.
    void CallEvents(const Controller::State& state, double from, double to);
    void Call(const ClipEvent& event);
    void Pose();

    // Learns the target's numbers for the clips, if it does not know them.
    void MeetTarget(ClipTarget* target);
    float LengthOf(int clip) const;
    // Where in its clip a voice is.
    float TimeIn(const Voice& voice, int layer) const;

    Ref<Controller> controller_;
    std::vector<float> values_;
    std::vector<PlayedLayer> layers_;
    // Counts how often it started anew.
    uint32_t life_ = 0;
    // Was it switched off, so that it starts anew when it runs again?
    bool over_ = false;
    // What the target calls the controller's clips, or -1; and the target's clips for which that holds.
    std::vector<int> targetClips_;
    std::optional<uint32_t> targetClipsId_;
    Listed<Animator> listed_{this};
};

}  // namespace engine
