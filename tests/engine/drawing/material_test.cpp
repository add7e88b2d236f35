/*
 * Checks how a material's values reach the pixels: a tall red sprite is drawn with small shaders
 * from a temporary folder, and its colours are read back at four heights. The fixture writes the
 * shaders and the material file before it opens the folder, then puts the sprite on the screen. A
 * test changes the material, the overrides or the sprite's colour and calls Column, which draws a
 * new frame first, so the colours it returns include the changes made before it.
 */
#include "engine/drawing/material.h"

#include "engine/drawing/render_texture.h"
#include "tests/engine/drawing/small_screen.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;

namespace {

class Materials : public SmallScreen {
 protected:
    Materials() {
        // Colours the lower part of a picture, and adds another one.
        folder.Put("Shaders/Test/Cup.glsl", R"(
            uniform float _Progress = 0.5;
            uniform vec4 _Color = vec4(0, 1, 0, 1);
            uniform sampler2D _More = clear;
            vec4 Paint() { return (uv.y < _Progress ? _Color : Picture()) + texture(_More, uv); }
        )");
        // Blue replaces the green that the shader has for _Color, while _Progress is left to the
        // shader. _Unknown has no uniform in Cup, yet must stay readable.
        folder.Put("Tea.material", R"({"shader": "Test/Cup", "_Color": "#0000ff", "_Unknown": 7})");
        folder.Put("Shaders/Broken.glsl", "vec4 Paint() {\n    return nonsense;\n}");
        Resources::Open(folder.path);
        // The second one keeps its place on a page from being all of it.
        Put(Picture(3, 3, white), {0.9f, 0.4f, 0});
        renderer = Put(Picture(10, 100, red), {0, 0, 0});
    }
    // At the bottom, just below the middle, just above it, and at the top.
    std::vector<Color32> Column() {
        RunFrame();
        const Picture seen = Screen::Read();
        // Row 48 has its middle at 0.485 of the height and row 51 at 0.515, so a _Progress of 0.5
        // falls between them. At 0.9 row 51 is coloured too, but row 99, at 0.995, is not.
        return {seen.At(100, 0), seen.At(100, 48), seen.At(100, 51), seen.At(100, 99)};
    }
    using Colors = std::vector<Color32>;

    TemporaryFolder folder;
    SpriteRenderer* renderer;
};

}  // namespace

TEST_F(Materials, AreSharedUntilARendererAsksForItsOwn) {
    const Ref<Material> tea = Resources::Load<Material>("Tea");
    ASSERT_TRUE(tea);
    EXPECT_EQ(tea->GetFloat("_Unknown"), 7);
    EXPECT_EQ(tea->GetFloat("_Progress"), 0.5f) << "what the shader has for it";
    renderer->materials = {tea};
    EXPECT_EQ(Column(), (Colors{blue, blue, red, red}));

    Material& own = renderer->material();
    own.Set("_Progress", 0.9f);
    EXPECT_EQ(&own, &renderer->material());
    EXPECT_EQ(Column(), (Colors{blue, blue, blue, red}));
    EXPECT_EQ(tea->GetFloat("_Progress"), 0.5f);

    // Another renderer that takes it over gets a copy in its turn.
    SpriteRenderer* other = Put(Picture(1, 1), {0, 0, 0});
    other->materials = renderer->materials;
    EXPECT_NE(&other->material(), &own);
}

TEST_F(Materials, OverridesReplaceEachOtherAndAPartsOwnHideTheOthers) {
    renderer->materials = {Material::Create("Test/Cup")};
    PropertyBlock color, progress;
    color.Set("_Color", Color{1, 1, 1, 1});
    progress.Set("_Progress", 0.9f);
    renderer->properties(color);
    EXPECT_EQ(Column(), (Colors{white, white, red, red}));
    renderer->properties(progress);
    EXPECT_EQ(Column(), (Colors{green, green, green, red}));
    // The block for part 0 hides the general one as a whole instead of being merged with it:
    // _Progress is 0.5 again, though the general block still says 0.9. An empty block for the part
    // lets the general one through.
    renderer->properties(0, color);
    EXPECT_EQ(Column(), (Colors{white, white, red, red}));
    renderer->properties(0, {});
    EXPECT_EQ(Column(), (Colors{green, green, green, red}));
}

TEST_F(Materials, ShadersTakeAllKindsOfValues) {
    folder.Put("Shaders/All.glsl", R"(
        uniform float _Bars[3];
        uniform vec2 _Point = vec2(1);
        uniform int _Whole;
        vec4 Paint() { return vec4(_Bars[2], _Point.y, float(_Whole) / 2.0, 1); }
    )");
    Resources::Open(folder.path);
    Material& material = renderer->material();
    material.shader("All");
    // Unset numbers are zero and _Point has 1 from the shader, which gives (0, 1, 0, 1).
    EXPECT_EQ(Column()[0], green);
    material.Set("_Bars", std::vector<float>{0, 0, 1});
    material.Set("_Point", Vec4(1, 0, 0, 0));
    material.Set("_Whole", 2);
    EXPECT_EQ(Column()[0], (Color32{255, 0, 255, 255}));
}

TEST_F(Materials, TexturesComeFromOverridesThenTheRenderer) {
    renderer->material().Set("_MainTex", Texture::Create(Picture(1, 1, green)));
    EXPECT_EQ(Column()[0], red);
    PropertyBlock block;
    block.Set("_MainTex", Texture::Create(Picture(1, 1, blue)));
    renderer->properties(block);
    EXPECT_EQ(Column()[0], blue);

    const Ref<RenderTexture> more = RenderTexture::Create(5, 5);
    // Alpha 0 keeps the sum simple: red (1, 0, 0, 1) plus (0, 0, 1, 0) is (1, 0, 1, 1).
    more->Clear({0, 0, 1, 0});
    renderer->properties({});
    renderer->material().shader("Test/Cup");
    renderer->material().Set("_More", more);
    EXPECT_EQ(Column()[3], (Color32{255, 0, 255, 255}));
    more->Release();
    EXPECT_EQ(Column()[3], black) << "what it needs is gone";
    // An empty reference differs from a released texture: it brings back the shader's default,
    // clear, which adds nothing, whereas the released one keeps the sprite from being drawn.
    renderer->material().Set("_More", Ref<Texture>());
    EXPECT_EQ(Column()[3], red);
}

TEST_F(Materials, BrokenShadersAreToldAndDrawPlainly) {
    const ErrorLines errors;
    renderer->materials = {Material::Create("Broken")};
    EXPECT_EQ(Column()[0], red);
    EXPECT_EQ(Column()[0], red);
    renderer->materials = {Material::Create("Missing")};
    EXPECT_EQ(Column()[0], red);
    ASSERT_EQ(errors.lines.size(), 2) << "each once";
    EXPECT_NE(errors.lines[0].find("Shaders/Broken.glsl"), std::string::npos) << errors.lines[0];
    EXPECT_NE(errors.lines[0].find("0:2"), std::string::npos) << errors.lines[0];
    EXPECT_NE(errors.lines[1].find("Missing"), std::string::npos);
}

TEST_F(Materials, BlendAsTheyAreTold) {
    camera->background = {0, 0, 1, 1};
    Material& material = renderer->material();
    renderer->color = {1, 1, 1, 0.5f};
    const Color32 half = Column()[0];
    EXPECT_NEAR(half.r, 128, 1);
    EXPECT_NEAR(half.b, 127, 1);
    EXPECT_EQ(half.a, 255) << "no hole";
    material.Set("_BlendDst", 1);
    EXPECT_EQ(Column()[0].b, 255) << "added like light";
    material.Set("_BlendSrc", 1);
    material.Set("_BlendDst", 0);
    EXPECT_EQ(Column()[0], (Color32{255, 0, 0, 128})) << "replaced";
    camera->background = {1, 1, 0.5f, 1};
    // What is there gets multiplied by the sprite's (0.2, 0, 0, 0): 1 * 0.2 * 255 is 51, and the
    // rest becomes 0. Alpha stays 255 although the source has 0.
    renderer->color = {0.2f, 0, 0, 0};
    material.Set("_BlendSrc", 0);
    material.Set("_BlendDst", 3);
    EXPECT_EQ(Column()[0], (Color32{51, 0, 0, 255})) << "multiplied";
}
