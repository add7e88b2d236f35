/*
 * Clips each triangle of a mesh against the four sides of a rectangle in the picture, and builds a
 * new mesh from what is left. Each point carries its shares in the triangle's three corners; its
 * vertex and its pulls are mixed from them. Triangles are cut one by one, so corners that they
 * shared are repeated in the result.
 */
#include "engine/skeleton/mesh_cut.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

// A point of a triangle: where it is in the picture, and how much of each corner is in it.
struct Point {
    Vec2 uv;
    // They add up to 1, and a point cut between two others keeps that.
    Vec3 parts;
};

// Cuts off what lies before `edge` on an axis, or behind it when `sign` is -1.
std::vector<Point> CutSide(const std::vector<Point>& shape, int axis, float edge, float sign) {
    std::vector<Point> left;
    for (size_t i = 0; i < shape.size(); i++) {
        const Point &from = shape[i], &to = shape[(i + 1) % shape.size()];
        const float fromInside = (from.uv[axis] - edge) * sign, toInside = (to.uv[axis] - edge) * sign;
        if (fromInside >= 0) left.push_back(from);
        if ((fromInside >= 0) == (toInside >= 0)) continue;
        // From 1 inside to 3 outside, this is 1 / (1 + 3) = 0.25. One side is negative and the
        // other is not, so the divisor can't be 0.
        const float way = fromInside / (fromInside - toInside);
        left.push_back({from.uv + (to.uv - from.uv) * way, from.parts + (to.parts - from.parts) * way});
    }
    return left;
}

// Adds what pulls at a point, which is made of a triangle's corners.
void AddPulls(SlotMesh& cut, const SlotMesh& mesh, const uint16_t* corners, Vec3 parts) {
    const size_t first = cut.pulls.size();
    for (int corner = 0; corner < 3; corner++) {
        const uint16_t vertex = corners[corner];
        if (parts[corner] <= 0) continue;
        // Only the ends are stored: the pulls of vertex 2 run from pullEnds[1] to pullEnds[2],
        // those of vertex 0 start at 0.
        for (size_t i = vertex ? mesh.pullEnds[vertex - 1] : 0; i < mesh.pullEnds[vertex]; i++) {
            const SlotMesh::Pull& pull = mesh.pulls[i];
            const float weight = pull.weight * parts[corner];
            const auto same =
                std::find_if(cut.pulls.begin() + static_cast<ptrdiff_t>(first), cut.pulls.end(),
                             [&](const SlotMesh::Pull& each) { return each.bone == pull.bone; });
            if (same == cut.pulls.end()) {
                cut.pulls.push_back({pull.bone, weight, pull.place});
            } else {
                // One bone pulls a point only once, at the weighted mean of the places. A weight
                // of 0.1 that joins 0.3 moves it a quarter of the way. This needs the old weight,
                // so it comes before the sum.
                same->place += (pull.place - same->place) * (weight / (same->weight + weight));
                same->weight += weight;
            }
        }
    }
    // Once for each vertex, even if nothing was added, or the ends no longer match the vertices.
    cut.pullEnds.push_back(cut.pulls.size());
}

}  // namespace

SlotMesh Cut(const SlotMesh& mesh, const Rect& part) {
    SlotMesh cut;
    for (size_t at = 0; at < mesh.triangles.size(); at += 3) {
        const uint16_t* corners = &mesh.triangles[at];
        std::vector<Point> shape{{mesh.uvs[corners[0]], {1, 0, 0}},
                                 {mesh.uvs[corners[1]], {0, 1, 0}},
                                 {mesh.uvs[corners[2]], {0, 0, 1}}};
        for (const int axis : {0, 1}) {
            shape = CutSide(shape, axis, part.min[axis], 1);
            shape = CutSide(shape, axis, part.max[axis], -1);
        }
        const size_t first = cut.vertices.size();
        for (const auto& [uv, parts] : shape) {
            cut.uvs.push_back(uv);
            cut.vertices.push_back(mesh.vertices[corners[0]] * parts.x + mesh.vertices[corners[1]] * parts.y +
                                   mesh.vertices[corners[2]] * parts.z);
            if (!mesh.pulls.empty()) AddPulls(cut, mesh, corners, parts);
        }
        // A fan around the first point: four points give 0 1 2 and 0 2 3, fewer than three give no
        // triangle.
        for (size_t i = 2; i < shape.size(); i++)
            for (const size_t corner : {first, first + i - 1, first + i})
                cut.triangles.push_back(static_cast<uint16_t>(corner));
    }
    return cut;
}

}  // namespace engine
