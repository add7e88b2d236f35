#include "engine/base/promise.h"

#include <stdexcept>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace engine;
using testing::ElementsAre;

namespace {

// A promise that the test settles by hand, and what it told its listener.
struct Open {
    Promise<int>::Resolve resolve;
    Promise<int>::Reject reject;
    Promise<int> promise{[this](auto itsResolve, auto itsReject) {
        resolve = itsResolve;
        reject = itsReject;
    }};
};

struct Diary {
    std::vector<std::string> lines;

    void Follow(const Promise<int>& promise) {
        promise.Then([this](int value) { lines.push_back(std::to_string(value)); },
                     [this](const std::string& why) { lines.push_back(why); });
    }
};

}  // namespace

TEST(Promise, TellsItsOneAnswerToAllWhoAskEarlyOrLate) {
    Open open;
    Diary diary;
    diary.Follow(open.promise);
    EXPECT_FALSE(open.promise.done());
    open.resolve(5);
    open.resolve(6);
    open.reject("too late");
    diary.Follow(open.promise);
    EXPECT_THAT(diary.lines, ElementsAre("5", "5"));
    EXPECT_EQ(open.promise.value(), 5);
}

TEST(Promise, WhatTheBodyThrowsRejects) {
    Diary diary;
    diary.Follow(Promise<int>([](auto, auto) { throw std::runtime_error("no bed"); }));
    EXPECT_THAT(diary.lines, ElementsAre("no bed"));
}

TEST(Promise, AllComeInTheirOrderOrNotAtAll) {
    Open first, second;
    const auto both = Promise<int>::All({first.promise, second.promise});
    second.resolve(2);
    EXPECT_FALSE(both.done());
    first.resolve(1);
    EXPECT_THAT(both.value().value(), ElementsAre(1, 2));

    Open good, bad;
    std::string reason;
    Promise<int>::All({good.promise, bad.promise}).Then({}, [&](std::string why) { reason = why; });
    bad.reject("torn");
    good.resolve(1);
    EXPECT_EQ(reason, "torn");
    EXPECT_TRUE(Promise<int>::All({}).done());
}
