/*
 * Builds a Controller from JSON and turns the names in it into indices, which the animator uses
 * directly. The order of reading matters: conditions look up parameters, states look up clips and
 * add those they lack, and events look up the clips that are there by then. A name that leads
 * nowhere throws, so no index points outside its list.
 */
#include "engine/animation/controller.h"

#include <algorithm>
#include <memory>

#include "engine/animation/clip.h"
#include "engine/animation/state_behaviour.h"
#include "engine/base/fail.h"

namespace engine {

namespace {

// Reads a controller's file. What is wrong is thrown with its place: half a controller would leave somebody
// hanging in the air.
class ControllerReader {
 public:
    explicit ControllerReader(const std::string& path) : path_(path) {}

    Ref<Asset> Read(const Value& file) {
        controller_ = new Controller;
        // The place in this list is the parameter's index, in conditions as well as in the
        // animator's values.
        for (const auto& [name, kind] : file["parameters"].asRecord())
            controller_->parameters.push_back({name, NameHash(name), KindOf(name, kind)});
        for (const auto& [name, path] : file["clips"].asRecord()) {
            Ref<Clip> clip = Resources::Load<Clip>(path.asText());
            if (!clip) Fail("clip \"{}\": there is no \"{}\"", name, path.asText());
            // The events are copied, so those added by ReadEvents stay with this controller and
            // don't reach the loaded clip, which others may share.
            controller_->clips.push_back({name, clip, clip->events});
        }
        for (const Value& layer : file["layers"].asList()) ReadLayer(layer);
        if (controller_->layers.empty()) Fail("it has no layers");
        // After the layers, since a clip that only a state names is added while they are read.
        for (const auto& [name, events] : file["events"].asRecord()) ReadEvents(name, events);
        return controller_;
    }

 private:
    static ParameterKind KindOf(std::string_view name, const Value& kind) {
        if (kind.asText() == "float") return ParameterKind::Float;
        if (kind.asText() == "int") return ParameterKind::Int;
        if (kind.asText() == "bool") return ParameterKind::Bool;
        if (kind.asText() == "trigger") return ParameterKind::Trigger;
        Fail("parameter \"{}\" is none of float, int, bool and trigger", name);
    }

    // Gives the index of a clip, and adds the name when it is new. Such an entry has no Clip of
    // its own; the animator looks for it in its target by name. Clips are only added at the end,
    // so indices given out before stay right.
    int ClipNamed(const std::string& name) {
        auto& clips = controller_->clips;
        const auto index = std::ranges::find(clips, name, &Controller::NamedClip::name) - clips.begin();
        if (index == std::ssize(clips)) clips.push_back({name, nullptr, {}});
        return static_cast<int>(index);
    }

    void ReadLayer(const Value& value) {
        Controller::Layer& layer = controller_->layers.emplace_back();
        layer.name = value["name"].asText();
        layer.weight = static_cast<float>(value["weight"].asNumber(1));

        // All names first: states lead to later ones, too.
        const Value::Record& states = value["states"].asRecord();
        // The animator enters the start state without asking whether there is one.
        if (states.empty()) Fail("layer \"{}\" has no states", layer.name);
        for (const auto& [name, state] : states) {
            const std::string& clip = state["clip"].asText();
            // A state without a clip plays the one that has its own name. The full hash is what
            // finds it by "Body Layer.aniIdle".
            layer.states.push_back({.name = name,
                                    .hash = NameHash(name),
                                    .fullHash = NameHash(layer.name + "." + name),
                                    .clip = ClipNamed(clip.empty() ? name : clip),
                                    .speed = static_cast<float>(state["speed"].asNumber(1)),
                                    .loop = state["loop"].asBool()});
        }
        const std::string& start = value["start"].asText();
        if (!start.empty()) layer.start = StateNamed(layer, start, layer.name);
        // Goes through the record in the same order as above, so place i is the same state in
        // both.
        for (size_t i = 0; i < states.size(); i++) {
            const auto& [name, state] = states[i];
            layer.states[i].transitions = ReadTransitions(layer, name, state["transitions"]);
            ReadBehaviours(layer.states[i], state["behaviours"]);
        }
        layer.anyState = ReadTransitions(layer, "anyState", value["anyState"]);
    }

    // Looks for the short name within the one layer, so a transition can't lead into another. What
    // it comes from is needed only for the message.
    static int StateNamed(const Controller::Layer& layer, const std::string& name, std::string_view from) {
        const auto found = std::ranges::find(layer.states, name, &Controller::State::name);
        if (found == layer.states.end())
            Fail("layer \"{}\": \"{}\" leads to \"{}\", which is no state of it", layer.name, from, name);
        return static_cast<int>(found - layer.states.begin());
    }

    std::vector<Controller::Transition> ReadTransitions(const Controller::Layer& layer, std::string_view from,
                                                        const Value& value) const {
        std::vector<Controller::Transition> transitions;
        for (const Value& each : value.asList()) {
            Controller::Transition& transition = transitions.emplace_back();
            transition.to = StateNamed(layer, each["to"].asText(), from);
            // Without a number the transition keeps its default length.
            transition.seconds = static_cast<float>(each["seconds"].asNumber(transition.seconds));
            for (const auto& [name, wanted] : each["when"].asRecord())
                transition.when.push_back(ReadCondition(from, name, wanted));
            // One with neither conditions nor exitTime would be due at once, so it gets 1 and
            // waits until the clip has played through. One with conditions alone gets no exitTime
            // and may come at any moment.
            if (each["exitTime"].isNumber() || transition.when.empty())
                transition.exitTime = static_cast<float>(each["exitTime"].asNumber(1));
        }
        return transitions;
    }

    Controller::Condition ReadCondition(std::string_view from, const std::string& name,
                                        const Value& wanted) const {
        const auto& all = controller_->parameters;
        const auto found = std::ranges::find(all, name, &Controller::Parameter::name);
        if (found == all.end()) Fail("state \"{}\" asks for \"{}\", which is no parameter", from, name);

        // A bare value keeps the default comparison; a list such as ["<", 0.5] brings its own.
        Controller::Condition condition{.parameter = static_cast<int>(found - all.begin())};
        const Value* value = &wanted;
        if (wanted.isList()) {
            const Value::List& pair = wanted.asList();
            // A list that isn't a pair gives an empty comparison, which fails below, so pair[1] is
            // read only when it is there.
            const std::string comparison = pair.size() == 2 ? pair[0].asText() : "";
            if (comparison != "=" && comparison != "!" && comparison != "<" && comparison != ">")
                Fail("state \"{}\": \"{}\" is compared by none of =, !, < and >", from, name);
            condition.comparison = comparison[0];
            value = &pair[1];
        }
        if (!value->isBool() && !value->isNumber())
            Fail("state \"{}\": \"{}\" is compared with no number, true or false", from, name);
        // True becomes 1 and false 0, just as SetBool and SetTrigger store them.
        condition.value = value->isBool() ? value->asBool() : static_cast<float>(value->asNumber());
        return condition;
    }

    void ReadBehaviours(Controller::State& state, const Value& value) const {
        FieldReader reader(path_);
        for (const auto& [name, fields] : value.asRecord()) {
            const FieldReader::Step step(reader, name);
            StateBehaviour::Maker maker = StateBehaviour::MakerOf(name, fields, reader);
            if (!maker) Fail("state \"{}\": there is no behaviour \"{}\"", state.name, name);
            // Makers are kept, not behaviours: each animator that gets this controller calls them
            // for its own set.
            state.behaviours.push_back(std::move(maker));
        }
    }

    void ReadEvents(const std::string& clip, const Value& events) {
        const auto found = std::ranges::find(controller_->clips, clip, &Controller::NamedClip::name);
        if (found == controller_->clips.end()) Fail("events for \"{}\", which no state plays", clip);
        // Added behind the events that the clip brought along.
        for (const Value& event : events.asList()) found->events.push_back(ReadClipEvent(event));
    }

    // Only a reference: the path has to outlive the reader, which ReadController uses within a
    // single expression.
    const std::string& path_;
    Ref<Controller> controller_;
};

Ref<Asset> ReadController(std::string_view bytes, const std::string& path) {
    return ControllerReader(path).Read(ReadJson(bytes));
}
ASSET(Controller, ReadController, ".controller");

}  // namespace

}  // namespace engine
