/*
 * Draws a flag of two squares, each a part with a material of its own, and checks colours, bounds
 * and moved corners on a copy of the loaded mesh.
 */
#include "engine/drawing/mesh_renderer.h"
#include "tests/engine/drawing/small_screen.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;

using MeshTest = SmallScreen;

TEST_F(MeshTest, PartsHaveTheirOwnMaterialsAndCornersMove) {
    TemporaryFolder folder;
    folder.Put("Flag.mesh", R"({
        "vertices": [[0, 0], [0, 0.2], [0.2, 0.2], [0.2, 0], [0.4, 0.2], [0.4, 0]],
        "uvs": [[0, 0], [0, 1], [1, 1], [1, 0], [0, 1], [0, 0]],
        "parts": [[0, 1, 2, 0, 2, 3], [3, 2, 4, 3, 4, 5]]})");
    // The triangle names corners 1 and 2 of a mesh with a single vertex, so loading must fail.
    folder.Put("Damaged.mesh", R"({"vertices": [[0, 0]], "parts": [[0, 1, 2]]})");
    folder.Put("Shaders/Place.glsl", "vec4 Paint() { return vec4(uv, 0, 1); }");
    Resources::Open(folder.path);
    EXPECT_FALSE(Resources::Load<Mesh>("Damaged"));
    const Ref<Mesh> flag = Resources::Load<Mesh>("Flag");
    ASSERT_TRUE(flag);

    auto* renderer = SceneObject::Create("Flag")->Add<MeshRenderer>();
    renderer->mesh = flag->Copy();
    renderer->material(0).Set("_MainTex", Texture::Create(Picture(1, 1, red)));
    renderer->color = {1, 1, 1, 1};
    renderer->object().localPosition({-0.5f, 0, 0});
    EXPECT_EQ(PixelAt(60, 60), red);
    EXPECT_EQ(PixelAt(80, 60), white) << "without any picture";
    EXPECT_EQ(renderer->worldBounds().min, Vec2(-0.5f, 0));
    EXPECT_FLOAT_EQ(renderer->worldBounds().max.x, -0.1f);

    // Takes the squares from rows 50 to 70 down to rows 20 to 40. The loaded mesh must keep its
    // corners, since the change is made to the copy.
    for (Vec2& vertex : renderer->mesh->vertices) vertex.y -= 0.3f;
    EXPECT_EQ(PixelAt(60, 60), black);
    EXPECT_EQ(PixelAt(60, 30), red);
    EXPECT_EQ(flag->vertices[0], Vec2(0, 0));

    renderer->material(1).shader("Place");
    // The shader paints uv as red and green, so (0, 1) at all six corners gives plain green.
    renderer->mesh->shaderUvs = std::vector<Vec2>(6, {0, 1});
    EXPECT_EQ(PixelAt(80, 30), green);
}
