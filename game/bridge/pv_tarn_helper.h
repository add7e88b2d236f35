// Small helpers around texts, files, the screen, and what lies under a point of it.
#pragma once

#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/encoding.h"
#include "engine/base/value.h"
#include "engine/drawing/camera.h"
#include "engine/geometry/collider.h"
#include "engine/screen/screen.h"

namespace game {

using namespace engine;

class PVTarnHelper {
 public:
    // --- Texts

    // A file, or what an address answers within 10 seconds. Empty, with a log line, when there is no such
    // file.
    static std::string ReadFileAllText(const std::string& fullPath, Encoding encoding = Encoding::UTF8);
    // Now, like 20240131153045 and 20240131.
    static std::string GetSystemYMDHMS();
    static std::string GetSystemYMD();
    // Reads "(320,50)". What is no number is 0, and a text without a comma is 0 0.
    static Vec2 ParsePositionString(std::string_view str);
    // Read "(1, 2)" and "(1, 2, 3)". Throw std::invalid_argument when a comma is missing.
    static Vec2 ParseVector2String(std::string_view str);
    static Vec3 ParseVector3String(std::string_view str);

    // A copy for a host that is written in C, which ReleaseAnsi frees.
    static char* CreateAnsi(const std::string& str);
    static void ReleaseAnsi(char* ptr);
    static std::string AnsiToStr(const char* ptr) { return ptr ? ptr : ""; }

    // --- Chance and taps

    // From 0 up to, but not including, the count.
    static int RandomInt(int count);
    // Whether the last tap that counted is more than so many seconds ago; if it is, this one counts.
    static bool CanClick(float t) { return CanClick("_default_", t); }
    static bool CanClick(const std::string& key, float t);

    // --- The screen

    // Between pixels and lengths that look the same on all screens, of numbers and points. While nobody knows
    // how fine the screen is, they are the same.
    template <class T>
    static T Dp2Pixel(T dp, float dpi = Screen::dpi()) {
        return dpi == 0 ? dp : dp * (dpi / 160);
    }
    template <class T>
    static T Pixel2Dp(T pixel, float dpi = Screen::dpi()) {
        return dpi == 0 ? pixel : pixel * (160 / dpi);
    }

    struct RaycastHit {
        Ref<Collider> collider;
        Vec3 point;
        // How far behind the camera's own place.
        float distance;
    };
    // The nearest collider under a point of the screen, of those on some layers and not too far away.
    static std::optional<RaycastHit> ScreenPointRaycastClosestPoint(
        Vec2 screenPt, uint32_t layerMask, float distance = std::numeric_limits<float>::infinity(),
        const Camera* camera = Camera::Main());
    // Whether an object's collider lies there: in front of all others, or anywhere among them.
    static std::optional<RaycastHit> IsScreenPointHitGameObject(Vec2 screenPt, const SceneObject& go,
                                                                bool rayCastAll = false,
                                                                const Camera* camera = Camera::Main());
    static std::optional<RaycastHit> IsWorldPointHitGameObject(Vec2 worldPoint, const SceneObject& go,
                                                               bool rayCastAll = false,
                                                               const Camera* camera = Camera::Main());

    // Draws the edges of a box for one frame, in front of the world.
    static void DebugDrawBounds(const Rect& bounds, Color color = {1, 1, 1, 1});

    // --- Records within records

    // Follows the keys inwards; null when one is missing. Throws std::invalid_argument when there is
    // something else than a record on the way.
    static const Value* ReadDictObjectByKeys(const Value& o, const std::vector<std::string>& keys);
    // Empty when a key is missing.
    static std::string ReadDictStringByKeys(const Value& o, const std::vector<std::string>& keys);
    // Throw std::invalid_argument when a key is missing.
    static float ReadDictFloatByKeys(const Value& o, const std::vector<std::string>& keys);
    static int ReadDictIntByKeys(const Value& o, const std::vector<std::string>& keys);

    // --- Folders

    // All files in a folder and below it, without those folders whose paths end with one of the texts. Of the
    // files that end with ".meta", `needMeta` adds those that belong to no folder.
    static std::vector<std::string> QueryAllFilePaths(const std::string& rootDir, bool needMeta,
                                                      const std::vector<std::string>& excludeDir = {});
    // The same, added to a list.
    static void RecursionDirToFilePaths(const std::string& rootDir, bool needMeta,
                                        const std::vector<std::string>& excludeDir,
                                        std::vector<std::string>& filePaths);
    // Does the folder's path end with none of the texts?
    static bool IsDirTestPassed(const std::string& dir, const std::vector<std::string>& excludeDir);
};

}  // namespace game
