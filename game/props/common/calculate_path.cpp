#include "game/props/common/calculate_path.h"

#include <algorithm>

#include <glm/geometric.hpp>

#include "engine/base/log.h"
#include "engine/drawing/painter.h"
#include "game/sandbox/objects/sandbox_settings.h"

namespace game::Common {

COMPONENT(CalculatePath, "Common.CalculatePath");

int CalculatePath::GetNnumber(const std::vector<Vec3>& points) {
    // The last stretch does not count.
    float length = 0;
    for (size_t i = 2; i < points.size(); i++) length += glm::distance(points[i - 2], points[i - 1]);
    return static_cast<int>(length > static_cast<float>(points.size()) ? length : 2 * length);
}

Vec3 CalculatePath::GetPoint(std::vector<Vec3> points, int k, int N) {
    const float part = N == 0 ? 0 : std::clamp(static_cast<float>(k) / static_cast<float>(N), 0.f, 1.f);
    for (; points.size() > 1; points.pop_back())
        for (size_t i = 1; i < points.size(); i++) points[i - 1] = glm::mix(points[i - 1], points[i], part);
    return points.front();
}

void CalculatePath::OnFirstFrame() {
    isSeen_ = Sandbox::SandboxSettings::isEditSandboxDataMode();
    GetPathPoints();
    sandSlot->onClick().Add(this, [this] { GetPathPoints(); });
}

void CalculatePath::GetPathPoints() {
    std::vector<Vec3> points;
    for (const SceneObject* point : pathRoot->children()) points.push_back(point->worldPosition());
    pathpoints_.clear();
    if (points.empty()) return;
    const int parts = GetNnumber(points);
    for (int k = 0; k <= parts; k++) pathpoints_.push_back(GetPoint(points, k, parts));
    for (const Vec3& each : pathpoints_) Log("({:.2f}, {:.2f}, {:.2f})", each.x, each.y, each.z);
}

// --- Seen by who edits the world

constexpr float halfWidth = 0.03f;

Rect CalculatePath::worldBounds() const {
    if (!isSeen_ || pathpoints_.empty()) return {};
    Rect bounds{pathpoints_.front(), pathpoints_.front()};
    for (const Vec2 each : pathpoints_) bounds = bounds.With(each);
    return {bounds.min - halfWidth, bounds.max + halfWidth};
}

void CalculatePath::Draw(Painter& painter) {
    for (size_t i = 1; i < pathpoints_.size(); i++) {
        const Vec2 from = pathpoints_[i - 1], to = pathpoints_[i], way = to - from;
        if (way == Vec2(0, 0)) continue;
        const Vec2 side = glm::normalize(Vec2(-way.y, way.x)) * halfWidth;
        painter.Quad({from - side, to - side, to + side, from + side}, Color32(color));
    }
}

}  // namespace game::Common
