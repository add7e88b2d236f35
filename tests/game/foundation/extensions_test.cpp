#include "game/foundation/extensions.h"

#include <filesystem>
#include <fstream>

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/texture.h"
#include "engine/pointer/handlers.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "game/foundation/crypt_utils.h"
#include "game/foundation/string_utils.h"
#include "game/foundation/texture_extensions.h"
#include "game/foundation/transform_utility.h"
#include "tests/engine/temporary_folder.h"

using namespace game;
using namespace game::PAVEN::Extensions;
namespace fs = std::filesystem;

TEST(Extensions, ClicksComeWhenTheButtonIsBack) {
    world::Reset();
    Clock::Step(0.05);
    std::string clicked;
    const auto makeButton = [&](const char* name) {
        SceneObject* button = SceneObject::Create(name);
        OnUpClick(*button, [&](SceneObject& which, PointerEvent&) { clicked += which.name(); });
        return button;
    };
    SceneObject *a = makeButton("A"), *b = makeButton("B");
    const Ref<PointerEvent> event = PointerEvent::Create(0, {0, 0});
    const auto release = [&](SceneObject* button) { Tell(button, *event, &HandlesUp::OnPointerUp); };
    const auto wait = [](int frames) {
        while (frames--) RunFrame();
    };

    Tell(a, *event, &HandlesDown::OnPointerDown);
    wait(4);
    EXPECT_FLOAT_EQ(a->localScale().x, 0.8f);
    release(a);
    wait(2);
    EXPECT_EQ(clicked, "");
    wait(4);
    EXPECT_EQ(clicked, "A");
    EXPECT_EQ(a->localScale(), Vec2(1, 1));

    release(a);
    wait(2);
    release(b);
    wait(8);
    EXPECT_EQ(clicked, "AB") << "A's click was lost while B still moved";

    event->canClick = false;
    release(a);
    wait(8);
    EXPECT_EQ(clicked, "AB") << "the press was broken off";
    Clock::Step(0);
    world::Reset();
}

TEST(Extensions, MoveDirectoryLosesNoFile) {
    TemporaryFolder folder;
    const std::string top = folder.path;
    folder.Put("from/a.txt", "new");
    folder.Put("from/deep/from/b.txt", "b");
    folder.Put("to/a.txt", "old");
    folder.Put("to/kept.txt", "kept");

    for (const char* into : {"/from", "/from/", "/from/deep", "/other/../from/x", ""})
        EXPECT_THROW(MoveDirectory(top + "/from", top + into), std::invalid_argument) << into;
    EXPECT_TRUE(fs::exists(top + "/from/deep/from/b.txt"));

    MoveDirectory(top + "/from/", top + "/to");
    std::string text;
    std::ifstream(top + "/to/a.txt") >> text;
    EXPECT_EQ(text, "new");
    EXPECT_TRUE(fs::exists(top + "/to/deep/from/b.txt"));
    EXPECT_TRUE(fs::exists(top + "/to/kept.txt"));
    EXPECT_FALSE(fs::exists(top + "/from"));
    MoveDirectory(top + "/to", top + "/to2");
    EXPECT_TRUE(fs::exists(top + "/to2/kept.txt")) << "a longer name is no folder inside";
}

TEST(Extensions, TexturesAreTrimmedAndCutOut) {
    Picture picture(8, 6);
    for (int y = 1; y <= 3; y++)
        for (int x = 2; x <= 5; x++) picture.At(x, y) = Color32(x, y, 0, 255);
    const Ref<Texture> texture = Texture::Create(picture);
    EXPECT_EQ(GetTrimMaxValue(*texture), (std::array{2, 1, 2, 2}));
    const Picture trimmed = TrimCustom(*texture)->Read();
    EXPECT_EQ(Vec2(trimmed.width, trimmed.height), Vec2(4, 3));
    EXPECT_EQ(trimmed.At(3, 2), Color32(5, 3, 0, 255));
    EXPECT_EQ(TrimCustom(*texture, 0, 0, -1, 0)->size(), Vec2(6, 6));
    EXPECT_EQ(TrimCustom(*Texture::Create(Picture(3, 2)))->size(), Vec2(3, 2)) << "all of it is clear";

    // The caller believes that the atlas is larger than it is.
    const Picture cut = CreateTextureFromAtlas(*texture, {{4, 2}, {24, 22}}, 100, 100)->Read();
    EXPECT_EQ(Vec2(cut.width, cut.height), Vec2(20, 20));
    EXPECT_EQ(cut.At(1, 1), Color32(5, 3, 0, 255));
    EXPECT_EQ(cut.At(19, 19), picture.At(7, 5));
    EXPECT_EQ(CreateTextureFromAtlas(*texture, {{1, 1}, {1, 4}}, 8, 6), nullptr);

    const Ref<Texture> wide = Texture::Create(Picture(200, 100));
    EXPECT_EQ(BestFit(*wide, 100, 100), (Rect{{0, 25}, {100, 75}}));
    EXPECT_EQ(BestFit(*wide, 100, 100, 1, true), (Rect{{25, 0}, {75, 100}}));
}

TEST(Extensions, TextsAndNumbers) {
    EXPECT_EQ(FormatPath(R"(a\b//c///d\\e)"), "a/b/c//d/e");
    std::tm date{.tm_sec = 7, .tm_min = 30, .tm_hour = 9, .tm_mday = 5, .tm_mon = 0, .tm_year = 124};
    EXPECT_EQ(GetPavenDateString(date), "20240105093007");
    EXPECT_EQ(ToFloatArray("1.5,-2", ','), (std::vector{1.5f, -2.0f}));
    EXPECT_EQ(ToIntArray("7", ','), std::vector{7});
    EXPECT_THROW(ToIntArray("1,,2", ','), std::invalid_argument);
    EXPECT_THROW(ToIntArray("1,", ','), std::invalid_argument);

    const std::pair<const char*, double> numbers[] = {
        {" 1,234.5 ", 1234.5}, {"(3)", -3}, {"4-", -4}, {"1.5e2", 150}, {"¤ 2", 2}, {"-.5", -0.5}, {"+7", 7}};
    for (const auto& [text, expected] : numbers) {
        double number = 0;
        EXPECT_TRUE(StringUtils::TryParseDouble(text, number)) << text;
        EXPECT_EQ(number, expected) << text;
    }
    for (const char* text : {"", " ", "-", "--5", "1 2", "abc", "1x", "()", "nan", ","}) {
        double number = 1;
        EXPECT_FALSE(StringUtils::TryParseDouble(text, number)) << text;
        EXPECT_EQ(number, 0) << text;
    }
    int whole = 0;
    EXPECT_TRUE(StringUtils::TryParseInt("1e3", whole));
    EXPECT_EQ(whole, 1000);
    EXPECT_FALSE(StringUtils::TryParseInt("1.5", whole));
    EXPECT_FALSE(StringUtils::TryParseInt("3000000000", whole));
}

TEST(CryptUtils, Md5) {
    EXPECT_EQ(PAVEN::CryptUtils::Md5(""), "D41D8CD98F00B204E9800998ECF8427E");
    EXPECT_EQ(PAVEN::CryptUtils::Md5("message digest"), "F96B697D7CB7938D525A2F31AAF161D0");
    std::string digits;
    for (int i = 0; i < 8; i++) digits += "1234567890";
    EXPECT_EQ(PAVEN::CryptUtils::Md5(digits), "57EDF4A22BE3C955AC49DA2E2107B67A");
}

TEST(TransformUtility, FindsByNameInItsOrder) {
    world::Reset();
    SceneObject* a = SceneObject::Create("A");
    SceneObject* x = SceneObject::Create("X", a);
    SceneObject* inner = SceneObject::Create("N", x);
    SceneObject* innermost = SceneObject::Create("N", inner);
    SceneObject* later = SceneObject::Create("N", a);
    EXPECT_EQ(TransformUtility::GetChildByNameRecursively(*a, "N"), inner);
    EXPECT_EQ(TransformUtility::GetChildByNameRecursively(*a, "A"), nullptr);
    EXPECT_EQ(TransformUtility::GetChildrenByNameRecursively(*a, "N"),
              (TransformUtility::List{inner, innermost, later}));
    EXPECT_EQ(TransformUtility::GetChildrenByName(*a, "N"), TransformUtility::List{later});
    EXPECT_EQ(TransformUtility::Find("N"), inner);
    SceneObject* root = SceneObject::Create("N");
    EXPECT_EQ(TransformUtility::Find("N"), root);
    Scenes::Keep(root);
    EXPECT_EQ(TransformUtility::Find("N"), inner) << "what is kept is in no scene";

    EXPECT_EQ(GetHierarchyPath(*inner), "A/X/N");
    EXPECT_EQ(FindByHierarchyPath("A/X/N"), inner);
    for (const char* path : {"", "/A", "A/N/N", "A/X/"})
        EXPECT_EQ(FindByHierarchyPath(path), nullptr) << path;
    world::Reset();
}
