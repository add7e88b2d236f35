#include "engine/base/log.h"

#include <string>
#include <thread>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

struct LogTest : testing::Test {
    ~LogTest() override {
        LogSwitch(true);
        OnLog().Clear();
    }

    std::vector<std::string> heard;
};

}  // namespace

TEST_F(LogTest, SwitchedOffOnlyErrorsComeThrough) {
    OnLog().Add([&](LogKind, std::string_view text) { heard.emplace_back(text); });
    LogSwitch(false);
    testing::internal::CaptureStderr();
    Log("a quilt is {}", "folded");
    LogWarning("a quilt is worn");
    LogError("a quilt is torn");
    const std::string written = testing::internal::GetCapturedStderr();

    EXPECT_THAT(written, Not(HasSubstr("folded")));
    EXPECT_THAT(written, Not(HasSubstr("worn")));
    EXPECT_THAT(written, HasSubstr("Error: a quilt is torn\n"));
    EXPECT_THAT(heard, ElementsAre("a quilt is folded", "a quilt is worn", "a quilt is torn"));
    EXPECT_TRUE(WasLogged("quilt is folded"));
    EXPECT_TRUE(WasLogged("Error: a quilt"));
    EXPECT_FALSE(WasLogged("quilt is lost"));
}

TEST_F(LogTest, AListenerMayLog) {
    OnLog().Add([&](LogKind, std::string_view text) {
        heard.emplace_back(text);
        Log("heard: {}", text);
    });
    Log("one");
    Log("two");
    EXPECT_THAT(heard, ElementsAre("one", "two"));
    EXPECT_TRUE(WasLogged("heard: two"));
}

TEST_F(LogTest, LinesOfOtherThreadsAreToldOnTheMainOne) {
    const std::thread::id here = std::this_thread::get_id();
    int lines = 0;
    LogSwitch(false);
    OnLog().Add([&](LogKind, std::string_view) {
        EXPECT_EQ(std::this_thread::get_id(), here);
        lines++;
    });
    {
        std::vector<std::jthread> threads;
        for (int i = 0; i < 4; i++)
            threads.emplace_back([] {
                for (int line = 0; line < 100; line++) Log("from aside");
            });
        for (int line = 0; line < 100; line++) Log("from here");
    }
    Log("the last");
    EXPECT_EQ(lines, 501);
}
