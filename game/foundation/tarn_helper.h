// Helpers around objects, layers, and shapes on a plane.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/scene_object.h"

namespace game::PAVEN {

using namespace engine;

class TarnHelper {
 public:
    // --- Objects

    // A direct child; null when there is none, or no parent.
    static SceneObject* FindGameObjectByName(const SceneObject* parent, std::string_view name);
    // One below it. At every level, the direct children come before all that is deeper.
    static SceneObject* FindGameObjectByNameInAllChildren(const SceneObject* parent, std::string_view name);
    // The component of that one; null when it has none.
    template <class T>
    static T* FindComponent(const SceneObject* parent, std::string_view name) {
        const SceneObject* found = FindGameObjectByNameInAllChildren(parent, name);
        return found ? found->Get<T>() : nullptr;
    }

    // Makes a copy of a template of the package; null when there is none.
    static SceneObject* InstantiatePrefab(std::string_view path, SceneObject* parent = nullptr);
    static SceneObject* InstantiatePrefab(std::string_view path, Vec3 position, float rotation,
                                          SceneObject* parent);

    // Puts a child onto its parent's place, neither turned nor scaled.
    static SceneObject* AddChild(SceneObject* parent, SceneObject* child, bool layerFollowParent);

    // A bit for each layer of these names; an unknown one sets the last.
    static uint32_t CalcLayer(const std::vector<std::string>& layerNames);
    // Moves all that is seen of an object to a layer.
    static void SetAllRenderersLayer(SceneObject& object, std::string_view layerName);
    // Gives the object, and all below it, that shader. Others with the same material keep theirs.
    static void SetShader(SceneObject& object, const std::string& shader);
    // The upright rectangle around the meshes of an object and all below it. An inactive one counts as a
    // point at 0 0.
    static Rect CalcGamaObjectBoundsInWorld(const SceneObject& object);

    // --- Angles, in degrees

    // From one direction to the other, counter-clockwise.
    static float CalcIncludedAngle(Vec2 from, Vec2 to);
    // The same on the ground, seen from above.
    static float CalcIncludedAngle(Vec3 from, Vec3 to);
    // Both know whole degrees only.
    static float HighPerformanceSin(float angle);
    static float HighPerformanceCos(float angle) { return HighPerformanceSin(angle + 90); }

    // --- Lines and polygons

    struct Closest {
        Vec2 retPoint;
        float d;
        // Is it between the ends?
        bool isInside;
    };
    // The point of a line from p1 to p2 that is nearest to another one, and how far that is.
    static Closest ClosestPointOnLine(Vec2 p1, Vec2 p2, Vec2 point);
    // 0 when it lies on the endless line; the sign tells the side.
    static float IsPointOnLine(Vec2 p, Vec2 start, Vec2 end);
    // Where two endless lines meet; parallel ones have no such point, and the answer is no number.
    static Vec2 CalcLineIntersection(Vec2 p1, Vec2 p2, Vec2 p3, Vec2 p4);
    static bool IsPointInPoly(Vec2 point, const std::vector<Vec2>& poly);
    // Leaves out points that lie almost on a line with those around them.
    static std::vector<Vec2> OptimizePolygon(const std::vector<Vec2>& points, float optimization);

    // --- Numbers and colours

    // Keeps a value between two others like a rubber band: it gives way beyond them, but less and less.
    static float Clamp(float value, float min, float max, float bufferFactor, float damping);
    // Quick, but not exact.
    static float Sqrt(float number);
    // Around the wheel of full colours: 0 is red, 120 green, 240 blue.
    static Color Hue2RGB(int hue, float alpha);
    static float RGB2Hue(Color color);
};

}  // namespace game::PAVEN
