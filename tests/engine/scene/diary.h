// Components that write down when each of their hooks runs, and can be told to do something in it.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <utility>

#include <gtest/gtest.h>

#include "engine/base/clock.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"

// Keeps the hooks as "Bed.a:create", in the order in which they ran.
class Diary {
 public:
    // Runs when that line is written.
    inline static std::map<std::string, std::function<void()>> onLine;

    // What was written since the last time.
    static std::string Read() { return std::exchange(text_, ""); }
    static void Write(const std::string& line) {
        text_ += (text_.empty() ? "" : " ") + line;
        if (auto found = onLine.find(line); found != onLine.end()) std::function(found->second)();
    }

 private:
    inline static std::string text_;
};

// Begins and ends with an empty world and an empty diary.
struct DiaryTest : testing::Test {
    DiaryTest() { Reset(); }
    ~DiaryTest() override { Reset(); }

 private:
    static void Reset() {
        engine::world::Reset();
        engine::Clock::Reset();
        engine::Clock::Step(1.0 / 60);
        Diary::onLine.clear();
        Diary::Read();
    }
};

// The part that both writers share.
template <char letter>
class Writer : public engine::Component {
 public:
    void OnCreate() override { Write("create"); }
    void OnEnable() override { Write("enable"); }
    void OnFirstFrame() override { Write("first"); }
    void OnDisable() override { Write("disable"); }
    void OnDestroy() override { Write("destroy"); }
    void OnFocus(bool focused) override { Write(focused ? "focus" : "blur"); }
    void OnQuit() override { Write("quit"); }

 protected:
    void Write(const std::string& hook) const { Diary::Write(object().name() + "." + letter + ":" + hook); }
};

class WriterA : public Writer<'a'> {};

// Also writes each frame.
class WriterB : public Writer<'b'> {
 public:
    int priority = 0;

    void OnFrame() override { Write("frame"); }
    void OnLateFrame() override { Write("late"); }
    int latePriority() const override { return priority; }
};
