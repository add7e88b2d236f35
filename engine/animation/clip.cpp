/*
 * Reads clips from JSON and lays them over objects. The reader turns each track into timelines for
 * what can be mixed and steps for what can't. Apply then finds each track's object by its path and
 * draws its values from what they are now towards the keys, as far as the weight says; pictures
 * and switching on or off wait until the clip prevails.
 */
#include "engine/animation/clip.h"

#include <algorithm>
#include <stdexcept>

#include <glm/common.hpp>

#include "engine/base/fail.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/motion/fadable.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"

namespace engine {

// Reads a clip's file.
class ClipReader {
 public:
    static Ref<Asset> Read(std::string_view bytes, const std::string&) {
        const Value file = ReadJson(bytes);
        Ref<Clip> clip = new Clip;
        clip->length = static_cast<float>(file["length"].asNumber(0));
        for (const auto& [path, track] : file["tracks"].asRecord()) {
            try {
                clip->tracks_.push_back(ReadTrack(path, track, clip->length));
            } catch (const std::exception& error) {
                // Thrown on with the track's path, which the inner error doesn't know.
                Fail("track \"{}\": {}", path, error.what());
            }
        }
        for (const Value& event : file["events"].asList()) clip->events.push_back(ReadClipEvent(event));
        // Only tracks count here, not events: with the last key at 0.5, an event at 0.8 is called
        // at 0.5.
        if (clip->length <= 0)
            for (const Clip::Track& track : clip->tracks_) clip->length = std::max(clip->length, End(track));
        return clip;
    }

 private:
    static Clip::Track ReadTrack(const std::string& path, const Value& track, float length) {
        // In the order of the fields of Clip::Track, which this list fills by place.
        return {path,
                Timeline<Vec2>(track["position"], length),
                Timeline<Vec2>(track["scale"], length),
                Timeline<float>(track["rotation"], length),
                Timeline<float>(track["alpha"], length),
                Steps<bool>(track["active"], [](const Value& on) { return on.asBool(); }),
                Steps<Ref<Sprite>>(track["sprite"], ReadSprite)};
    }

    static Ref<Sprite> ReadSprite(const Value& path) {
        const Ref<Sprite> sprite = Resources::Load<Sprite>(path.asText());
        // A missing picture fails the whole clip, so no step holds a null one.
        if (!sprite) Fail("there is no picture \"{}\"", path.asText());
        return sprite;
    }

    static float End(const Clip::Track& track) {
        return std::max({track.position.end(), track.scale.end(), track.rotation.end(), track.alpha.end(),
                         track.active.end(), track.sprite.end()});
    }
};

namespace {

ASSET(Clip, ClipReader::Read, ".clip");

}  // namespace

void Clip::Apply(SceneObject& object, float time, float weight, bool prevails) const {
    for (const Track& track : tracks_) {
        // Looked up at each call; a track whose object isn't there is passed over.
        SceneObject* moved = track.path == "." ? &object : object.FindPath(track.path);
        if (moved) track.Apply(*moved, time, weight, prevails);
    }
}

void Clip::Track::Apply(SceneObject& object, float time, float weight, bool prevails) const {
    // What has no keys is left alone. Otherwise the current value is the starting point: from 0
    // towards a key of 10, a weight of 0.25 gives 2.5, and a weight of 1 sets the key itself.
    if (!position.empty())
        object.localPosition(glm::mix(Vec2(object.localPosition()), position.At(time), weight));
    if (!scale.empty()) object.localScale(glm::mix(object.localScale(), scale.At(time), weight));
    // Mixed as plain numbers, not by the shorter way round: halfway from 350 to 10 is 180.
    if (!rotation.empty()) object.localRotation(glm::mix(object.localRotation(), rotation.At(time), weight));
    if (!alpha.empty())
        if (auto* fadable = object.Get<Fadable>())
            fadable->alpha(glm::mix(fadable->alpha(), alpha.At(time), weight));

    if (!prevails) return;
    if (const Ref<Sprite>* shown = sprite.At(time)) {
        if (auto* renderer = object.Get<SpriteRenderer>()) renderer->sprite = *shown;
        if (auto* image = object.Get<Image>()) image->sprite = *shown;
    }
    // Comes last, as it may set off code of the object's components.
    if (const bool* on = active.At(time)) object.active(*on);
}

}  // namespace engine
