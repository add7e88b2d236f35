#include "game/characters/wear/fold_cloth.h"

#include <cmath>

namespace game::Characters {

namespace {

constexpr int columns = 9, points = 8;

// Where a corner lies, both from 0 to 1: how far it is turned up goes from 0 to 1, too.
Vec2 Place(Vec2 flat, float turned) {
    if (turned == 0) return flat;
    const float below = FoldCloth::fold - flat.y;
    // The cloth sinks to its new lower edge, and what is turned up swings around that.
    const float y = below < 0 ? -below : below * (2 * turned - 1);
    const float sink = FoldCloth::fold * (1 - turned);
    // Lifted, it is nearer, and looks wider.
    const float near = below > 0 ? 1 + 0.12f * std::sin(turned * 3.14159265f) : 1;
    return {0.5f + (flat.x - 0.5f) * near, sink + y};
}

Ref<Mesh> Create(float turned, float outlinePower) {
    const Vec2 size{FoldCloth::width, FoldCloth::height};
    const Ref<Mesh> mesh = Mesh::Create();
    for (const float power : {outlinePower, 1.0f})
        for (int column = 0; column < columns; column++)
            for (int point = 0; point < points; point++) {
                const Vec2 flat{column / (columns - 1.0f), point / (points - 1.0f)};
                mesh->vertices.push_back((Place(flat, turned) - 0.5f) * size * power);
                mesh->uvs.push_back(flat);
            }

    mesh->parts.resize(2);
    for (int part = 0; part < 2; part++)
        // The hem comes last, and lies on top.
        for (int point = points - 2; point >= 0; point--)
            for (int column = 0; column < columns - 1; column++) {
                const int a = part * columns * points + column * points + point;
                for (const int corner : {a, a + 1, a + points + 1, a, a + points + 1, a + points})
                    mesh->parts[part].push_back(static_cast<uint16_t>(corner));
            }
    return mesh;
}

}  // namespace

Ref<Mesh> FoldCloth::CreatePhase1(float) { return Create(0, 1); }
Ref<Mesh> FoldCloth::CreatePhase2(float) { return Create(0.5f, 1); }
Ref<Mesh> FoldCloth::CreatePhase3(float outlinePower) { return Create(1, outlinePower); }

}  // namespace game::Characters
