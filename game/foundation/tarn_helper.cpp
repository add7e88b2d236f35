#include "game/foundation/tarn_helper.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <numbers>

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/drawing/mesh_renderer.h"
#include "engine/scene/layers.h"
#include "engine/scene/template.h"

namespace game::PAVEN {

namespace {

// -1 when there is none of that name.
int LayerNamed(std::string_view name) {
    for (const EnumName& layer : NamesOf(Layer()))
        if (layer.name == name) return static_cast<int>(layer.value);
    return -1;
}

float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

}  // namespace

// --- Objects

SceneObject* TarnHelper::FindGameObjectByName(const SceneObject* parent, std::string_view name) {
    return parent && !name.empty() ? parent->FindChild(name) : nullptr;
}

SceneObject* TarnHelper::FindGameObjectByNameInAllChildren(const SceneObject* parent, std::string_view name) {
    if (!parent) return nullptr;
    if (SceneObject* child = FindGameObjectByName(parent, name)) return child;
    for (const SceneObject* child : parent->children())
        if (SceneObject* found = FindGameObjectByNameInAllChildren(child, name)) return found;
    return nullptr;
}

SceneObject* TarnHelper::InstantiatePrefab(std::string_view path, SceneObject* parent) {
    const auto prefab = Resources::Load<Template>(path);
    return prefab ? prefab->Make(parent) : nullptr;
}

SceneObject* TarnHelper::InstantiatePrefab(std::string_view path, Vec3 position, float rotation,
                                           SceneObject* parent) {
    SceneObject* made = InstantiatePrefab(path, parent);
    if (!made) return nullptr;
    made->worldPosition(position);
    made->worldRotation(rotation);
    return made;
}

SceneObject* TarnHelper::AddChild(SceneObject* parent, SceneObject* child, bool layerFollowParent) {
    if (layerFollowParent) child->layer(parent->layer());
    child->parent(parent);
    child->localScale({1, 1});
    child->localRotation(0);
    child->localPosition(Vec3(0));
    return child;
}

uint32_t TarnHelper::CalcLayer(const std::vector<std::string>& layerNames) {
    uint32_t mask = 0;
    for (const std::string& name : layerNames) mask |= 1u << (LayerNamed(name) & 31);
    return mask;
}

void TarnHelper::SetAllRenderersLayer(SceneObject& object, std::string_view layerName) {
    const int layer = LayerNamed(layerName);
    if (layer < 0) return;
    for (const Renderer* renderer : object.GetAllBelow<Renderer>()) renderer->object().layer(layer);
}

void TarnHelper::SetShader(SceneObject& object, const std::string& shader) {
    for (Renderer* renderer : object.GetAllBelow<Renderer>(Search::InactiveToo))
        if (!renderer->materials.empty()) renderer->material().shader(shader);
}

Rect TarnHelper::CalcGamaObjectBoundsInWorld(const SceneObject& object) {
    if (!object.activeInScene()) return {};
    const auto* mesh = object.Get<MeshRenderer>();
    const Vec2 place = object.worldPosition();
    Rect bounds = mesh ? mesh->worldBounds() : Rect{place, place};
    for (const SceneObject* child : object.children())
        bounds = bounds.With(CalcGamaObjectBoundsInWorld(*child));
    return bounds;
}

// --- Angles

float TarnHelper::CalcIncludedAngle(Vec2 from, Vec2 to) {
    const float lengths = glm::dot(from, from) * glm::dot(to, to);
    if (lengths < 1e-15f) return 0;
    const float cosine = std::clamp(glm::dot(from, to) / std::sqrt(lengths), -1.0f, 1.0f);
    const float angle = glm::degrees(std::acos(cosine));
    return Cross(from, to) > 0 ? angle : -angle;
}

float TarnHelper::CalcIncludedAngle(Vec3 from, Vec3 to) {
    return CalcIncludedAngle(Vec2(from.x, from.z), Vec2(to.x, to.z));
}

float TarnHelper::HighPerformanceSin(float angle) {
    static const std::array<float, 360> values = [] {
        std::array<float, 360> sines;
        for (int degree = 0; degree < 360; degree++)
            sines[degree] =
                static_cast<float>(std::round(std::sin(degree * std::numbers::pi / 180) * 1e5) / 1e5);
        return sines;
    }();
    const int degree = static_cast<int>(std::fmod(angle, 360.0f));
    return degree >= 0 ? values[degree] : -values[-degree];
}

// --- Lines and polygons

TarnHelper::Closest TarnHelper::ClosestPointOnLine(Vec2 p1, Vec2 p2, Vec2 point) {
    const Vec2 line = p2 - p1;
    const float length = glm::length(line);
    const float along = length > 0 ? glm::dot(point - p1, line) / length : 0;
    if (along > 0 && along <= length) {
        const Vec2 foot = p1 + line * (along / length);
        return {foot, glm::distance(point, foot), true};
    }
    const float toP1 = glm::distance(point, p1), toP2 = glm::distance(point, p2);
    return {toP1 < toP2 ? p1 : p2, std::min(toP1, toP2), false};
}

float TarnHelper::IsPointOnLine(Vec2 p, Vec2 start, Vec2 end) { return Cross(start - p, end - p); }

Vec2 TarnHelper::CalcLineIntersection(Vec2 p1, Vec2 p2, Vec2 p3, Vec2 p4) {
    const Vec2 a = p2 - p1, b = p4 - p3;
    return p1 + a * (Cross(p3 - p1, b) / Cross(a, b));
}

// Counts how many edges lie to the left.
bool TarnHelper::IsPointInPoly(Vec2 t, const std::vector<Vec2>& poly) {
    bool isInside = false;
    for (size_t i = 0; i < poly.size(); i++) {
        const Vec2 end = poly[i], start = poly[i ? i - 1 : poly.size() - 1];
        if ((t.y < start.y) != (t.y < end.y) &&
            t.x > end.x + (end.y - t.y) * (start.x - end.x) / (end.y - start.y))
            isInside = !isInside;
    }
    return isInside;
}

std::vector<Vec2> TarnHelper::OptimizePolygon(const std::vector<Vec2>& points, float optimization) {
    std::vector<Vec2> ring = points;
    // Each round looks at the point after `at`, and either takes it out or goes on to it.
    for (size_t at = 0; at < ring.size() && ring.size() > 2;) {
        const size_t middle = (at + 1) % ring.size();
        const Vec2 n = ring[at], m = ring[middle], o = ring[(at + 2) % ring.size()];
        if (std::abs(Cross(n - m, o - m)) >= optimization) {
            at++;
            continue;
        }
        ring.erase(ring.begin() + static_cast<ptrdiff_t>(middle));
        if (middle > 0) continue;
        std::rotate(ring.begin(), ring.end() - 1, ring.end());
        break;
    }
    return ring;
}

// --- Numbers and colours

float TarnHelper::Clamp(float value, float min, float max, float bufferFactor, float damping) {
    const float kept = std::clamp(value, min, max), beyond = value - kept;
    if (std::abs(beyond) <= 0.001f) return kept;
    const float part = std::min(std::abs(beyond / (max - min)) / damping, 1.0f);
    const float give = std::abs((max - min) * bufferFactor) * std::sin(part * std::numbers::pi_v<float> / 2);
    return kept + std::copysign(give, beyond);
}

float TarnHelper::Sqrt(float number) {
    if (number == 0) return 0;
    const auto guess = std::bit_cast<float>(0x5F375A86 - (std::bit_cast<int32_t>(number) >> 1));
    return guess * (1.5f - 0.5f * number * guess * guess) * number;
}

Color TarnHelper::Hue2RGB(int hue, float alpha) {
    const int degree = std::abs(hue % 360);
    const float f = static_cast<float>(degree % 60) / 60;
    switch (degree / 60) {
        case 0:
            return {1, f, 0, alpha};
        case 1:
            return {1 - f, 1, 0, alpha};
        case 2:
            return {0, 1, f, alpha};
        case 3:
            return {0, 1 - f, 1, alpha};
        case 4:
            return {f, 0, 1, alpha};
        default:
            return {1, 0, 1 - f, alpha};
    }
}

float TarnHelper::RGB2Hue(Color color) {
    const auto [r, g, b, a] = color;
    const float max = std::max({r, g, b}), range = max - std::min({r, g, b});
    if (range == 0) return 0;
    if (max == r) return (g - b) * 60 / range + (g < b ? 360.0f : 0.0f);
    return max == g ? (b - r) * 60 / range + 120 : (r - g) * 60 / range + 240;
}

}  // namespace game::PAVEN
