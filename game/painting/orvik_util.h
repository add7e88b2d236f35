// Small helpers of the painting page that pets and people share: things that come later, sparkles, taps, and
// what lies under a finger.
#pragma once

#include <algorithm>
#include <ctime>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/random.h"
#include "engine/drawing/particle_system.h"
#include "engine/motion/sequence.h"
#include "engine/pointer/pointer_event.h"
#include "engine/scene/scene_object.h"

namespace engine {
class Camera;
class Font;
class Texture;
class UiRect;
}  // namespace engine

namespace game {

using namespace engine;

class OrvikUtil {
 public:
    static constexpr int preSetScreenWidth = 1980, preSetScreenHeight = 1020;

    // --- Texts

    static bool isChinese();
    // By its path; null, with a log line, when there is none.
    static Ref<Font> GetFont(std::string_view chineseFontName, std::string_view EnglishFontName);
    // Line breaks and the like that a table spells with a backslash.
    static std::string DealString(std::string_view text);

    // --- Later

    // Calls something after so many seconds. Give it an owner, or it also comes when its caller has gone:
    // OrvikUtil::DelayCall(3, [this] { Wake(); }).Owner(*this).
    static Sequence DelayCall(float time, std::function<void()> action, const std::string& id = {});
    // Swells, shrinks and swells again. A scale of 0 stands for the one that it has.
    static Sequence PlayBounceAction(Ref<SceneObject> target, Vec2 baseScale = {0, 0},
                                     std::function<void()> callBack = {});
    // Breathes until it is killed, or told to breathe again.
    static void PlayBreathAction(const Ref<SceneObject>& target);

    // --- Particles

    // Goes when its first child's particles have come.
    static void AddOnceParticle(std::string_view path, SceneObject* parent);
    // "Particles/<name>.prefab"; null, with a log line, when there is none.
    static ParticleSystem* PlayParticleFromResource(const std::string& name, SceneObject* parent,
                                                    Vec2 localPosition = {0, 0}, float scale = 1,
                                                    const std::string& sortingLayerName = {},
                                                    int sortingOrder = 0, bool autoDestroy = true);

    // --- Taps

    static void AddOnClick(SceneObject* go, std::function<void()> clickCallback);
    static void DelOnClick(SceneObject* go);
    // Not at the end of a drag.
    static void AddClickEvent(SceneObject* go, std::function<void(SceneObject&, PointerEvent&)> clickCallback,
                              bool enable = true);

    // --- Objects

    static SceneObject* InstantiateDump(std::string_view path, SceneObject* parent);
    // Puts a child onto its parent's place; it keeps its size.
    static SceneObject* AddChild(SceneObject* parent, SceneObject* child, bool layerFollowParent);
    // Anywhere when there is no parent.
    static SceneObject* FindGameObjectByName(const SceneObject* parent, std::string_view name);
    static void ActiveObj(SceneObject* go, bool active);
    // Gives an object of the interface a canvas of its own.
    static void SetCanvas(SceneObject& go, bool overrideSorting, const std::string& sortingLayerName,
                          int sortingOrder, bool raycaster);

    // --- Pictures

    // Fits a texture into a size, or into the rectangle itself, which becomes as large.
    static Vec2 SetItemSize(UiRect& rect, const Texture& texture, Vec2 targetSize = {0, 0});
    static bool IsLoadedByRelativePath(std::string_view path);
    static Ref<Texture> TryLoadByRelativePath(std::string_view path);

    // --- Places and angles

    // Does the camera see it, but for its lowest tenth?
    static bool IsView(const Camera& camera, Vec2 worldPos);
    // In degrees, from one direction to the other around a third.
    static float AngleSigned(Vec3 a, Vec3 b, Vec3 n);
    // The same angle, above 180 told as a negative one.
    static float AngleSigned(float angle) { return angle > 180 ? angle - 360 : angle; }
    // Is that object under a point of the screen, or one of these? Only the first one there counts, unless
    // all do.
    static bool IsScreenPointHitGameObject2D(Vec2 screenPoint, const SceneObject& go, const Camera* camera,
                                             bool rayCastAll = false);
    static bool IsScreenPointHitGameObject2D(Vec2 screenPoint, const std::vector<SceneObject*>& list,
                                             const Camera* camera, bool rayCastAll = false);
    // How much narrower the screen is than the one for which all was drawn.
    static float GetCorrectValue();

    // --- Files

    static std::string GetRuntimeSVGIconPath(std::string_view iconName);
    // Made when it is missing, without a "/" at its end.
    static std::string GetWritableFolderPath(std::string_view folder);

    // --- Others

    // In seconds since 1970, by the clock on the wall.
    static std::time_t OS_Time();
    // Every element leaves its place.
    template <class T>
    static std::vector<T>& SortRandom(std::vector<T>& list) {
        for (size_t i = list.size(); i-- > 1;) std::swap(list[i], list[Random::Int(0, static_cast<int>(i))]);
        return list;
    }
};

}  // namespace game
