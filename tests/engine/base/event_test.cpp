#include "engine/base/event.h"

#include <stdexcept>
#include <string>

#include <gtest/gtest.h>

#include "engine/base/log.h"

using namespace engine;

namespace {

class Bell final : public Object {
 public:
    std::string Describe() const override { return "the bell"; }
};

}  // namespace

TEST(EventTest, CallsTheListAsItStood) {
    Event<int> rung;
    std::string heard;
    Bell& bell = *new Bell;
    ListenerToken second = 0;

    rung.Add([&](int times) {
        heard += "a" + std::to_string(times);
        rung.Remove(second);
        Bury(bell);
        rung.Add([&](int) { heard += "d"; });
    });
    second = rung.Add([&](int) { heard += "b"; });
    rung.Add(&bell, [&](int) { heard += "owned"; });
    rung.Add([&](int) { heard += "c"; });

    rung(1);
    EXPECT_EQ(heard, "a1bc");
    heard.clear();
    rung(2);
    EXPECT_EQ(heard, "a2cd");
    EmptyGraveyard();
}

TEST(EventTest, ListenersFailAlone) {
    Event<> rung;
    Bell& bell = *new Bell;
    bool heard = false;
    rung.Add(&bell, [] { throw std::runtime_error("rope torn"); });
    rung.Add(&bell, [&] { heard = true; });
    rung();
    EXPECT_TRUE(heard);
    EXPECT_TRUE(WasLogged("the bell: a listener failed: rope torn"));

    Bury(bell);
    EXPECT_TRUE(rung.empty());
    EmptyGraveyard();
}
