#include <cstdlib>
#include <filesystem>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/scene_file.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "tests/engine/error_lines.h"

using namespace engine;

namespace {

// Everything is built but never wakes: this is about the files, not about what the game does with them.
TEST(Content, AllTemplatesAndScenesLoadWithoutFault) {
    const std::filesystem::path package = std::getenv("KITE_PACKAGE_DIR");
    ErrorLines errors;
    ASSERT_TRUE(Resources::Open(package));

    SceneObject* sleeper = SceneObject::Create("Sleeper");
    sleeper->active(false);
    for (const std::string& path : Resources::PathsBelow<Template>("")) {
        const Ref<Template> found = Resources::Load<Template>(path);
        if (found) EXPECT_TRUE(found->Make(sleeper)) << path;
    }
    for (const auto& file : std::filesystem::recursive_directory_iterator(package)) {
        if (file.path().extension() == ".scene")
            ReadScene(file.path().stem().string(), *Scenes::CreateEmpty("Test"));
    }
    EXPECT_THAT(errors.lines, testing::IsEmpty());
    world::Reset();
}

}  // namespace
