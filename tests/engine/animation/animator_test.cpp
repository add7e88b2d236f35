#include "engine/animation/animator.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/animation/clip_target.h"
#include "engine/animation/state_behaviour.h"
#include "engine/app/frame.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/scene/diary.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Knows the clips "rest", "wave" and "nod", each a second long, and remembers how it was last posed.
class Puppet : public Component, public ClipTarget {
 public:
    std::string pose;
    std::vector<std::string> calls;

    void Clack(std::string text) { calls.push_back(text); }
    FIELDS(Clack)

    uint32_t clipsId() const override { return id(); }
    int FindClip(std::string_view name) const override {
        const std::vector<std::string_view> all{"rest", "wave", "nod"};
        const auto found = std::ranges::find(all, name);
        return found == all.end() ? -1 : static_cast<int>(found - all.begin());
    }
    float ClipLength(int) const override { return 1; }
    void BeginPose() override { pose.clear(); }
    void ApplyClip(int clip, float time, float weight, int next, float nextWeight) override {
        pose += fmt::format("{}@{:.2f}*{:.2f}", clip, time, weight);
        if (next >= 0) pose += fmt::format(">{}*{:.2f}", next, nextWeight);
        pose += " ";
    }
};
COMPONENT(Puppet, "Test.Puppet");

class Chronicler final : public StateBehaviour {
 public:
    std::string sign;
    FIELDS(sign)

    void OnEnter(Animator&, const Controller::State&, int) override { Write(":in"); }
    void OnExit(Animator&, const Controller::State&, int) override { Write(":out"); }

 private:
    // Counts last: it must still be there then.
    void Write(const char* what) {
        Diary::Write(sign + what);
        written_++;
    }
    int written_ = 0;
};
STATE_BEHAVIOUR(Chronicler, "Test.Chronicler");

constexpr auto puppetFile = R"({
  "parameters": {"mood": "int", "warmth": "float", "tickle": "trigger"},
  "layers": [
    {"name": "Body", "start": "rest", "states": {
      "rest": {"loop": true, "behaviours": {"Test.Chronicler": {"sign": "rest"}}, "transitions": [
        {"to": "wave", "when": {"mood": 2}, "seconds": 0.1}, {"to": "nod", "when": {"warmth": [">", 0.5], "tickle": true}, "seconds": 0}]},
      "wave": {"behaviours": {"Test.Chronicler": {"sign": "wave"}}, "transitions": [{"to": "rest", "seconds": 0}]},
      "nod": {"transitions": [{"to": "rest", "when": {"tickle": true}, "seconds": 0}]}}},
    {"name": "Head", "weight": 0, "states": {"nod": {"loop": true}}}],
  "events": {"wave": [[0.5, "Clack", "middle"], [9, "Clack", "end"]]}})";

class AnimatorTest : public DiaryTest {
 protected:
    AnimatorTest() {
        package.Put("Puppet.controller", puppetFile);
        Resources::Open(package.path);
        object = SceneObject::Create("Puppet");
        puppet = object->Add<Puppet>();
        animator = object->Add<Animator>();
        animator->controller(Resources::Load<Controller>("Puppet"));
        Run(1);
    }

    static void Run(int frames) {
        for (int i = 0; i < frames; i++) RunFrame();
    }

    TemporaryFolder package;
    SceneObject* object;
    Puppet* puppet;
    Animator* animator;
};

}  // namespace

TEST_F(AnimatorTest, GoesOnWhenAllIsSoAndUsesTriggersUp) {
    EXPECT_TRUE(animator->IsIn("rest"));
    animator->SetTrigger("tickle");
    Run(1);
    EXPECT_TRUE(animator->IsIn("rest"));
    animator->SetFloat("warmth", 1);
    Run(1);
    EXPECT_TRUE(animator->IsIn("Body.nod"));
    Run(2);
    EXPECT_TRUE(animator->IsIn("nod")) << "the trigger served twice";
    animator->SetTrigger("tickle");
    Run(1);
    EXPECT_TRUE(animator->IsIn("rest"));
}

TEST_F(AnimatorTest, FadesFromClipToClip) {
    animator->SetInt("mood", 2);
    Run(1);
    EXPECT_EQ(Diary::Read(), "rest:in rest:out wave:in");
    Run(3);
    EXPECT_EQ(puppet->pose, "0@0.07*1.00>1*0.50 1@0.05*0.50 ");
    Run(3);
    EXPECT_EQ(puppet->pose, "1@0.10*1.00 ");
    animator->SetInt("mood", 0);
    Run(54);
    EXPECT_TRUE(animator->IsIn("rest")) << "it leaves at the end of its clip";
    EXPECT_THAT(puppet->calls, testing::ElementsAre("middle", "end"));
}

TEST_F(AnimatorTest, LayersOfNoWeightRunUnseen) {
    EXPECT_THAT(puppet->pose, testing::Not(HasSubstr("2@")));
    animator->weight(1, 0.5f);
    Run(30);
    EXPECT_THAT(puppet->pose, HasSubstr("2@0.50*0.50"));
}

TEST_F(AnimatorTest, PlaysAnyStateFromItsStartAtOnce) {
    Run(10);
    EXPECT_TRUE(animator->Play("rest"));
    Run(1);
    EXPECT_EQ(puppet->pose, "0@0.00*1.00 ");
    const ErrorLines errors;
    EXPECT_FALSE(animator->Play("fly"));
    EXPECT_THAT(errors.lines, testing::ElementsAre(HasSubstr("no state \"fly\"")));
}

TEST_F(AnimatorTest, StartsAnewAfterItWasOffUnlessItKeepsItsState) {
    for (const bool keeps : {false, true}) {
        animator->keepState = keeps;
        animator->Play("wave");
        animator->SetFloat("warmth", 0.25f);
        object->active(false);
        EXPECT_EQ(animator->GetFloat("warmth"), 0.25f) << "others still read it when they are switched off";
        object->active(true);
        Run(1);
        EXPECT_EQ(animator->IsIn("wave"), keeps);
        EXPECT_EQ(animator->GetFloat("warmth"), keeps ? 0.25f : 0);
    }
}

TEST_F(AnimatorTest, CallbacksMayDoAnything) {
    const Ref<Controller> controller = animator->controller();
    const std::pair<const char*, std::function<void()>> deeds[] = {
        {"play", [&] { animator->Play("nod"); }},
        {"off and on", [&] { object->active(false), object->active(true); }},
        {"the same controller", [&] { animator->controller(controller); }},
        {"no controller", [&] { animator->controller(nullptr); }},
        {"off", [&] { animator->enabled(false); }},
    };
    for (const char* line : {"rest:in", "rest:out", "wave:in", "wave:out"}) {
        for (const auto& [name, deed] : deeds) {
            SCOPED_TRACE(fmt::format("{} at {}", name, line));
            animator->enabled(true);
            animator->controller(controller);
            Diary::Read();
            // Once only, or they would never come to an end.
            Diary::onLine = {{line, [&] { Diary::onLine.clear(), deed(); }}};
            Run(2);
            animator->SetInt("mood", 2);
            Run(2);
            animator->SetInt("mood", 0);
            Run(70);
            animator->controller(nullptr);
            const std::string told = Diary::Read();
            for (const char* state : {"rest", "wave"}) {
                const auto count = [&](const char* what) {
                    int found = 0;
                    for (size_t at = 0; (at = told.find(state + std::string(what), at)) != told.npos; at++)
                        found++;
                    return found;
                };
                EXPECT_EQ(count(":in"), count(":out")) << told;
            }
        }
    }
}

TEST_F(AnimatorTest, AClipTellsItsEndWhateverComesNext) {
    animator->SetInt("mood", 2);
    Run(1);
    animator->SetInt("mood", 0);
    Diary::onLine["rest:in"] = [&] { animator->Play("nod"); };
    Run(62);
    EXPECT_TRUE(animator->IsIn("nod"));
    EXPECT_THAT(puppet->calls, testing::ElementsAre("middle", "end"));
}

TEST_F(AnimatorTest, WhatIsSetBeforeItRunsHolds) {
    SceneObject* above = SceneObject::Create("Above");
    above->active(false);
    auto* later = SceneObject::Create("Later", above)->Add<Animator>();
    later->controller(animator->controller());
    later->SetInt("mood", 2);
    above->active(true);
    EXPECT_EQ(later->GetInt("mood"), 2);
}

TEST_F(AnimatorTest, MovesPlainObjectsByClips) {
    package.Put("Open.clip", R"({"tracks": {
        ".": {"rotation": [[0, 0, "linear"], [1, 90]]},
        "Lid": {"position": [[0, 0, 0, "linear"], [1, 2, 0]], "active": [[0, true], [0.5, false]]}}})");
    package.Put("Box.controller", R"({"layers": [{"states": {"open": {}}}], "clips": {"open": "Open"}})");
    Resources::Open(package.path);
    SceneObject* box = SceneObject::Create("Box");
    SceneObject* lid = SceneObject::Create("Lid", box);
    box->Add<Animator>()->controller(Resources::Load<Controller>("Box"));
    Run(16);
    EXPECT_NEAR(box->localRotation(), 22.5f, 0.01f);
    EXPECT_NEAR(lid->localPosition().x, 0.5f, 0.01f);
    EXPECT_TRUE(lid->active());
    Run(60);
    EXPECT_NEAR(box->localRotation(), 90, 0.01f);
    EXPECT_FALSE(lid->active());
}

TEST_F(AnimatorTest, ClipsThatGiveWaySwitchNothingBack) {
    package.Put("On.clip", R"({"length": 1, "tracks": {"Lamp": {"active": [[0, true]]}}})");
    package.Put("Off.clip", R"({"length": 1, "tracks": {"Lamp": {"active": [[0, false]]}}})");
    package.Put("Light.controller", R"({"layers": [{"states": {"off": {}, "on": {}}}],
        "clips": {"on": "On", "off": "Off"}})");
    Resources::Open(package.path);
    SceneObject* room = SceneObject::Create("Room");
    SceneObject::Create("Lamp", room)->Add<WriterA>();
    auto* light = room->Add<Animator>();
    light->controller(Resources::Load<Controller>("Light"));
    Run(2);
    Diary::Read();
    light->CrossFade("on", 0.2f);
    Run(20);
    EXPECT_EQ(Diary::Read(), "Lamp.a:enable");
}

TEST_F(AnimatorTest, LoopsOfNoLengthDontHoldTheGameUp) {
    package.Put("Tiny.clip", R"({"length": 1e-30, "events": [[0, "Clack", "tiny"]]})");
    package.Put("Tiny.controller",
                R"({"layers": [{"states": {"a": {"loop": true}}}], "clips": {"a": "Tiny"}})");
    Resources::Open(package.path);
    animator->controller(Resources::Load<Controller>("Tiny"));
    Run(3);
    EXPECT_THAT(puppet->calls, testing::ElementsAre("tiny"));
}

TEST_F(AnimatorTest, DamagedFilesSayWhatIsWrong) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"layers": []})", "no layers"},
        {R"({"layers": [{"name": "Body", "states": {"a": {"transitions": [{"to": "b"}]}}}]})", "\"b\""},
        {R"({"layers": [{"states": {"a": {"transitions": [{"to": "a", "when": {"x": 1}}]}}}]})",
         "no parameter"},
        {R"({"parameters": {"x": "bool"}, "layers": [{"states": {"a": {}}, "anyState": [{"to": "a", "when": {"x": "true"}}]}]})",
         "\"x\" is compared with no number"},
        {R"({"layers": [{"states": {"a": {"behaviours": {"Nothing": {}}}}}]})", "no behaviour \"Nothing\""},
        {R"({"parameters": {"x": "text"}, "layers": [{"states": {"a": {}}}]})", "parameter \"x\""},
        {R"({"layers": [{"states": {"a": {}}}], "clips": {"a": "Missing"}})", "\"Missing\""},
    };
    for (const auto& [file, reason] : cases) {
        package.Put("Bad.controller", file);
        Resources::Open(package.path);
        const ErrorLines errors;
        EXPECT_FALSE(Resources::Load<Controller>("Bad"));
        EXPECT_THAT(errors.lines,
                    testing::ElementsAre(testing::AllOf(HasSubstr("Bad.controller"), HasSubstr(reason))));
    }
}
