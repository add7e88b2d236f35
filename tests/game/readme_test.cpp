// The component that the README shows, made from the template beside it.
#include <cstdlib>

#include "engine/base/files.h"
#include "engine/base/text_parts.h"
#include "engine/scene/blueprint.h"
#include "engine/scene/template.h"
#include "game/sandbox/records/sandbox_object_data.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;

namespace {

struct Readme : PlayRoom {
    Readme() {
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        const std::string text =
            ReadFile(std::filesystem::path(std::getenv("KITE_SOURCE_DIR")) / "README.md").value();
        for (const std::string& line : Split(text, "\n"))
            if (line.find("\"Sandbox.RollingBall\": {") != std::string::npos) ball = ReadJson(line);
    }
    SandboxObject& Make() const {
        return Template(Blueprint::OfTemplate(ball, "RollingBall"))
            .Make(&world->object())
            ->Need<SandboxObject>();
    }
    static float Angle(const SandboxObject& made) {
        return made.object().NeedPath("Main/Sprite").localRotation();
    }

    Value ball;
};

}  // namespace

TEST_F(Readme, ShowsAToyThatATapRollsAndThatIsFoundSo) {
    SandboxObject& today = Make();
    today.object().localPosition(Vec2(0, 2));
    Frames(2);
    Tap({0, 2.5f});
    EXPECT_NEAR(Angle(today), -30, 0.01);

    SandboxObject& tomorrow = Make();
    tomorrow.objectSerializeInfo() = today.objectSerializeInfo();
    tomorrow.Deserialize();
    Frames(2);
    EXPECT_NEAR(Angle(tomorrow), -30, 0.01) << "as a toy";
    Tap({0, 2.5f});
    tomorrow.Deserialize();
    EXPECT_NEAR(Angle(tomorrow), -30, 0.01) << "as furniture, which had its first frame";
}
