/*
 * Steps the running animators that have a controller. In a step, layers without a voice enter
 * their start state; then each layer moves its voices on, may follow a transition, and calls
 * behaviours and clip events; at last Pose lays the voices over one another. Whoever is called may
 * switch the animator off, play another state or exchange the controller. So life_ and a layer's
 * entries are noted before such calls and compared after them, and references into layers_ are
 * used again only while life_ is the same.
 */
#include "engine/animation/animator.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/animation/clip.h"
#include "engine/animation/clip_target.h"
#include "engine/animation/state_behaviour.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/scene_object.h"

namespace engine {

COMPONENT(Animator, "Engine.Animator");

namespace {

// More are never seen at once; the oldest goes first.
constexpr size_t mostVoices = 4;
// From here on a clip prevails over the one before.
constexpr float enoughToPrevail = 0.5f;

// A clip's first events come with its first moment.
constexpr float beforeBegin = -1;

}  // namespace

Animator::Animator() = default;
Animator::~Animator() = default;

void Animator::controller(Ref<Controller> controller) {
    // The old states are told of their end while controller_ and layers_ still describe them.
    LeaveAll();
    controller_ = std::move(controller);
    // targetClips_ is ordered by the old controller's clips. Without the id, MeetTarget has to
    // look them up again.
    targetClipsId_.reset();
    layers_.clear();
    for (size_t i = 0; controller_ && i < controller_->layers.size(); i++) {
        PlayedLayer& layer = layers_.emplace_back();
        // Enter adds the new voice before it drops the oldest, so for a moment there is one more.
        layer.voices.reserve(mostVoices + 1);
        for (const Controller::State& state : controller_->layers[i].states) {
            // Made anew for this animator. Shared ownership lets Tell finish with them even if
            // layers_ is cleared meanwhile.
            const auto behaviours = std::make_shared<Behaviours>();
            for (const auto& make : state.behaviours) behaviours->push_back(make());
            layer.behaviours.push_back(behaviours);
        }
    }
    Restart();
}

// Tells no behaviour: callers run LeaveAll first, or OnExit would be lost with the voices. The new
// life_ stops callers further up that compare it, and the empty voices make the next Step enter
// the start states.
void Animator::Restart() {
    life_++;
    values_.assign(controller_ ? controller_->parameters.size() : 0, 0);
    for (size_t i = 0; i < layers_.size(); i++) {
        layers_[i].voices.clear();
        layers_[i].entered = false;
        layers_[i].weight = controller_->layers[i].weight;
    }
}

// --- Life

void Animator::OnEnable() {
    // What was set before it ever ran holds.
    if (!std::exchange(over_, false)) return;
    // Something may have been played while it was off. Its behaviours hear of the end before the
    // voices go.
    LeaveAll();
    Restart();
}

void Animator::OnDisable() {
    // With keepState the voices and parameters stay, and the behaviours hear no OnExit.
    if (keepState) return;
    // Parameters can still be read by others that are switched off with it.
    over_ = true;
    LeaveAll();
}

void Animator::OnDestroy() { LeaveAll(); }

// --- Parameters

int Animator::FindParameter(uint32_t name) const {
    if (!controller_) return -1;
    // The index counts for values_ as well, which Restart gives one value for each parameter.
    const auto found = std::ranges::find(controller_->parameters, name, &Controller::Parameter::hash);
    return found == controller_->parameters.end() ? -1
                                                  : static_cast<int>(found - controller_->parameters.begin());
}

float Animator::Get(uint32_t name) const {
    const int index = FindParameter(name);
    return index < 0 ? 0 : values_[index];
}

void Animator::Set(uint32_t name, float value) {
    const int index = FindParameter(name);
    if (index >= 0) values_[index] = value;
}

void Animator::SetFloat(uint32_t name, float value, float dampTime, float step) {
    // The share of the remaining way to go now: with dampTime 0.2 and step 0.05 it is 0.25, so
    // from 0 towards 1 the value becomes 0.25, then 0.4375. A step as long as dampTime or longer
    // goes all the way, which also keeps a dampTime of 0 from dividing.
    const float part = dampTime > step ? step / dampTime : 1;
    SetFloat(name, std::lerp(GetFloat(name), value, part));
}

// --- States

int Animator::FindState(int layer, uint32_t state) const {
    if (layer < 0 || layer >= layerCount()) return -1;
    const auto& states = controller_->layers[layer].states;
    for (size_t i = 0; i < states.size(); i++)
        if (states[i].hash == state || states[i].fullHash == state) return static_cast<int>(i);
    return -1;
}

bool Animator::CrossFade(std::string_view state, float seconds, int layer) {
    const int found = FindState(layer, Hash(state));
    if (found < 0) {
        LogError("{}: layer {} of its animator has no state \"{}\"", object().path(), layer, state);
        return false;
    }
    // True means that the state exists. A behaviour told by Enter may already have played another
    // one.
    Enter(layer, found, seconds);
    return true;
}

const Controller::State* Animator::state(int layer) const {
    if (layer < 0 || layer >= layerCount() || layers_[layer].voices.empty()) return nullptr;
    // During a cross-fade the newest voice counts, however little of it is seen yet.
    return &controller_->layers[layer].states[layers_[layer].voices.back().state];
}

bool Animator::IsIn(std::string_view name, int layer) const {
    const Controller::State* current = state(layer);
    return current && (current->hash == Hash(name) || current->fullHash == Hash(name));
}

float Animator::progress(int layer) const {
    const Controller::State* current = state(layer);
    const float length = current ? LengthOf(current->clip) : 0;
    // Not wrapped for loops: 1.25 seconds into a clip of 0.5 give 2.5. A clip without length
    // counts as played once, so that an exitTime of 1 doesn't wait for it forever.
    return length > 0 ? static_cast<float>(layers_[layer].voices.back().time / length) : 1;
}

float Animator::ClipLength(std::string_view clip) const {
    for (size_t i = 0; controller_ && i < controller_->clips.size(); i++)
        if (controller_->clips[i].name == clip) return LengthOf(static_cast<int>(i));
    return 0;
}

float Animator::LengthOf(int clip) const {
    const Controller::NamedClip& named = controller_->clips[clip];
    if (named.clip) return named.clip->length;
    const ClipTarget* target = object().Get<ClipTarget>();
    if (!target) return 0;
    // The known numbers hold only for the clips they were learned from. Otherwise the name is
    // looked up, since a const method can't refill them.
    const int own = target->clipsId() == targetClipsId_ ? targetClips_[clip] : target->FindClip(named.name);
    return own < 0 ? 0 : target->ClipLength(own);
}

// --- From state to state

void Animator::Tell(int layer, int state, Hook hook) {
    // A behaviour may exchange the controller; this keeps the state that is handed to the others
    // alive.
    const Ref<Controller> held = controller_;
    const std::shared_ptr<const Behaviours> behaviours = layers_[layer].behaviours[state];
    const uint32_t life = life_, entry = layers_[layer].entries;
    for (const auto& behaviour : *behaviours) {
        RunGuarded(this, "a state",
                   [&] { ((*behaviour).*hook)(*this, held->layers[layer].states[state], layer); });
        // All are told of the end, but of nothing after it.
        if (hook != &StateBehaviour::OnExit && !IsStillIn(life, layer, entry)) return;
    }
}

void Animator::Leave(int layer) {
    PlayedLayer& played = layers_[layer];
    // Cleared before the call, so that an OnExit which plays something or exchanges the controller
    // doesn't make the same state end twice.
    if (std::exchange(played.entered, false))
        Tell(layer, played.voices.back().state, &StateBehaviour::OnExit);
}

void Animator::LeaveAll() {
    // layerCount is asked each round, as an OnExit may leave fewer layers.
    for (int layer = 0; layer < layerCount(); layer++) Leave(layer);
}

bool Animator::Enter(int layer, int state, float seconds) {
    // The number this entry will get if nobody else enters the layer meanwhile.
    const uint32_t life = life_, entry = layers_[layer].entries + 1;
    Leave(layer);
    // An OnExit has played something itself or started everything anew, and that stands. life_ is
    // compared first, because the layer may be gone when it differs.
    if (life_ != life || layers_[layer].entries + 1 != entry) return false;

    PlayedLayer& played = layers_[layer];
    // With no time to fade, or nothing to fade from, the new voice stands alone, and its default
    // fade of 1 shows it fully.
    if (seconds <= 0 || played.voices.empty()) {
        played.voices.clear();
        played.voices.push_back({.state = state});
    } else {
        // StepLayer raises the fade: of 0.2 seconds, 0.05 make 0.25. The older voices stay below
        // until it reaches 1.
        played.voices.push_back({.state = state, .fade = 0, .fadeSeconds = seconds});
        if (played.voices.size() > mostVoices) played.voices.erase(played.voices.begin());
    }
    // All of this is set before OnEnter is told: a behaviour that plays another state there needs
    // entered for its own OnExit, and Tell compares entries.
    played.fresh = played.entered = true;
    played.entries = entry;
    Tell(layer, state, &StateBehaviour::OnEnter);
    return IsStillIn(life, layer, entry);
}

bool Animator::Holds(const Controller::Transition& transition, int layer) const {
    // A loop that has passed an exitTime of 1 still meets it at 1.4, as progress goes on growing.
    // The slack lets in sums of frames that end just short.
    if (transition.exitTime && progress(layer) < *transition.exitTime - timeSlack) return false;
    // All conditions have to hold; with none, only the exitTime decides.
    return std::ranges::all_of(transition.when, [&](const Controller::Condition& condition) {
        const float value = values_[condition.parameter];
        switch (condition.comparison) {
            case '<':
                return value < condition.value;
            case '>':
                return value > condition.value;
            case '!':
                return value != condition.value;
            default:
                return value == condition.value;
        }
    });
}

const Controller::Transition* Animator::FindTransition(int layer) const {
    const Controller::Layer& made = controller_->layers[layer];
    const int current = layers_[layer].voices.back().state;
    // Those from any state go before the state's own, each list in its order. One that leads to
    // the current state is passed over, or it would begin anew each frame while its conditions
    // hold.
    for (const auto* list : {&made.anyState, &made.states[current].transitions})
        for (const Controller::Transition& transition : *list)
            if (transition.to != current && Holds(transition, layer)) return &transition;
    return nullptr;
}

// Only triggers go back to 0. The values are shared by all layers, so the first layer to use a
// trigger takes it from those stepped after it.
void Animator::UseTriggers(const Controller::Transition& transition) {
    for (const Controller::Condition& condition : transition.when)
        if (controller_->parameters[condition.parameter].kind == ParameterKind::Trigger)
            values_[condition.parameter] = 0;
}

// --- A frame

void Animator::StepAll() {
    // What their callbacks make moves along at once.
    const std::vector<Animator*>& all = Listed<Animator>::all();
    // The size is read each round, and no iterator is kept that a growing list would break.
    for (size_t i = 0; i < all.size(); i++) {
        Animator& animator = *all[i];
        if (animator.running() && animator.controller_) animator.Step(Clock::Delta() * animator.speed);
    }
}

void Animator::Step(float seconds) {
    // Learned before anything asks for a length, so that LengthOf needs no search by name.
    MeetTarget(object().Get<ClipTarget>());
    const uint32_t life = life_;
    // All begin first: whoever is called can ask for the state of each.
    for (int layer = 0; layer < layerCount(); layer++) {
        // A state that was played before the first step has left a voice here, and the start state
        // doesn't replace it.
        if (layers_[layer].voices.empty()) Enter(layer, controller_->layers[layer].start, 0);
        if (!GoesOn(life)) return;
    }
    for (int layer = 0; layer < layerCount(); layer++) {
        StepLayer(layer, seconds);
        if (!GoesOn(life)) return;
    }
    Pose();
}

void Animator::StepLayer(int layer, float seconds) {
    // Keeps states, current and transition valid after a callback has exchanged the controller.
    const Ref<Controller> held = controller_;
    const std::vector<Controller::State>& states = held->layers[layer].states;
    PlayedLayer& played = layers_[layer];
    std::vector<Voice>& voices = played.voices;
    // A state that has just begun is shown at its time 0 first, and the range from beforeBegin
    // lets events at 0 be called.
    const bool fresh = std::exchange(played.fresh, false);
    const double before = fresh ? beforeBegin : voices.back().time;
    for (size_t i = 0; i < voices.size(); i++) {
        Voice& voice = voices[i];
        // Only the new voice waits; those it covers move on.
        if (fresh && i + 1 == voices.size()) continue;
        // The clip's time follows the state's speed, the fade only the animator's. The fade takes
        // the absolute value, so it is completed when time runs backward, too.
        voice.time += seconds * states[voice.state].speed;
        if (voice.fadeSeconds > 0)
            voice.fade = std::min(voice.fade + std::abs(seconds) / voice.fadeSeconds, 1.0f);
    }
    // What is covered wholly is no longer played.
    for (size_t i = voices.size(); i-- > 1;) {
        if (voices[i].fade < 1) continue;
        voices.erase(voices.begin(), voices.begin() + static_cast<ptrdiff_t>(i));
        break;
    }

    const Controller::State& current = states[voices.back().state];
    // Copied, because Enter may erase this voice before its events are called.
    const double now = voices.back().time;
    const uint32_t life = life_;
    const Controller::Transition* transition = FindTransition(layer);
    bool entered = false;
    if (transition) {
        // Before Enter, so that a trigger set anew by OnExit or OnEnter isn't lost.
        UseTriggers(*transition);
        entered = Enter(layer, transition->to, transition->seconds);
    } else if (!fresh) {
        // Not told in the frame in which a state begins or a transition is taken.
        Tell(layer, voices.back().state, &StateBehaviour::OnUpdate);
    }
    // After this the layer behind played may be gone, so it is touched only when life_ is still
    // the same.
    if (!GoesOn(life)) return;
    // A clip that has come to its end says so, even when its state is left for that.
    const uint32_t entry = played.entries;
    CallEvents(current, before, now);
    if (!entered || !GoesOn(life) || !IsStillIn(life, layer, entry)) return;
    // Its first moment is dealt with here, so the next frame moves it on from 0 and doesn't call
    // the events at 0 again.
    played.fresh = false;
    CallEvents(states[transition->to], beforeBegin, 0);
}

void Animator::CallEvents(const Controller::State& state, double from, double to) {
    const Ref<Controller> held = controller_;
    const uint32_t life = life_;
    const float length = LengthOf(state.clip);
    // Sums of frames never hit a time exactly.
    from += timeSlack, to += timeSlack;
    // By index: who is called may add some.
    const std::vector<ClipEvent>& events = held->clips[state.clip].events;
    // A loop without length would divide by zero and never end.
    const bool loops = state.loop && length > timeSlack;
    // Begins with the round that from lies in. With length 1, from 0.9 to 1.3, an event at 0.25 is
    // passed over in round 0 and called in round 1, at 1.25. When time runs backward, nothing lies
    // in the range.
    for (int round = loops && from > 0 ? static_cast<int>(from / length) : 0;; round++) {
        const float start = static_cast<float>(round) * length;
        for (size_t i = 0; i < events.size(); i++) {
            const double time = start + std::min(events[i].time, length);
            if (time <= from || time > to) continue;
            // A copy, as a growing list would move the event while it is being called.
            Call(ClipEvent(events[i]));
            if (!GoesOn(life)) return;
        }
        if (!loops || start + length > to) return;
    }
}

void Animator::Call(const ClipEvent& event) {
    for (Component* component : object().GetAll())
        RunGuarded(component, event.call, [&] { CallByName(*component, event.call, event.constant); });
}

// --- The pose

void Animator::MeetTarget(ClipTarget* target) {
    if (!target || target->clipsId() == targetClipsId_) return;
    targetClipsId_ = target->clipsId();
    targetClips_.clear();
    // Plain clips get -1 to keep the places equal to those in the controller's list.
    for (const Controller::NamedClip& clip : controller_->clips)
        targetClips_.push_back(clip.clip ? -1 : target->FindClip(clip.name));
}

float Animator::TimeIn(const Voice& voice, int layer) const {
    const Controller::State& state = controller_->layers[layer].states[voice.state];
    const float length = LengthOf(state.clip);
    if (length <= 0) return 0;
    // floor also brings times below 0 into the clip: with length 2, 5 becomes 1 and -0.5 becomes
    // 1.5. Without a loop the clip stays at its first or last moment.
    return static_cast<float>(state.loop ? voice.time - length * std::floor(voice.time / length)
                                         : std::clamp<double>(voice.time, 0, length));
}

void Animator::Pose() {
    ClipTarget* target = object().Get<ClipTarget>();
    // Behaviours and events have run since Step did this, and may have changed the target's clips.
    MeetTarget(target);
    if (target) target->BeginPose();
    const uint32_t life = life_;
    for (int layer = 0; layer < layerCount(); layer++) {
        const PlayedLayer& played = layers_[layer];
        if (played.weight <= 0) continue;
        const auto clipOf = [&](const Voice& voice) {
            return controller_->layers[layer].states[voice.state].clip;
        };
        // Oldest first, each laid over the result so far. By index, since a component switched on
        // by a clip may play something and change the voices.
        for (size_t i = 0; i < played.voices.size(); i++) {
            const Voice& voice = played.voices[i];
            const Voice* next = i + 1 < played.voices.size() ? &played.voices[i + 1] : nullptr;
            const float time = TimeIn(voice, layer), weight = played.weight * voice.fade;
            const int clip = clipOf(voice);
            if (const Ref<Clip>& plain = controller_->clips[clip].clip) {
                // At a layer weight of 1 and a next fade of 0.6, the next clip sets pictures and
                // this one no longer does. At a layer weight of 0.7 the next one reaches only
                // 0.42, and neither does.
                const bool prevails = weight >= enoughToPrevail && (!next || next->fade < enoughToPrevail);
                // Its own reference keeps the clip alive if the controller is exchanged while it
                // is applied.
                Ref<Clip>(plain)->Apply(object(), time, weight, prevails);
                // It switches objects on and off, whose components may do anything.
                if (!GoesOn(life)) return;
                MeetTarget(target);
            } else if (target && targetClips_[clip] >= 0) {
                target->ApplyClip(targetClips_[clip], time, weight, next ? targetClips_[clipOf(*next)] : -1,
                                  next ? next->fade : 0);
            }
        }
    }
}

}  // namespace engine
