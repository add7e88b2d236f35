#include "game/bridge/server_addresses.h"

#include <gtest/gtest.h>

#include "game/bridge/discreet.h"
#include "game/bridge/pv_native_action.h"
#include "tests/engine/error_lines.h"
#include "tests/game/bridge/scripted_host.h"

using game::Discreet;
using game::Server;

TEST(ServerAddressesTest, OnlySafeAddressesCount) {
    EXPECT_EQ(Server("https://example.org", "/cn"), "https://example.org/cn");
    EXPECT_EQ(Server("http://127.0.0.1:8080", "/cn"), "http://127.0.0.1:8080/cn");
    EXPECT_EQ(Server("https://example.org/games/", "/cn"), "https://example.org/games/cn");
    ErrorLines errors;
    EXPECT_EQ(Server("", "/cn"), "") << "nobody is to be asked, which is no error";
    EXPECT_TRUE(errors.lines.empty());
    for (const char* unsafe :
         {"http://example.org", "http://127.0.0.1.example.org/", "http://127.0.0.1:80@example.org/",
          "file:///etc/passwd", "example.org", "https://"}) {
        errors.lines.clear();
        EXPECT_EQ(Server(unsafe, "/cn"), "");
        EXPECT_EQ(Server(unsafe, "/cn"), "");
        EXPECT_EQ(errors.lines.size(), 1u) << unsafe << " is told once";
    }
}

TEST(DiscreetTest, HidesTheDeviceAndSignatures) {
    ScriptedHost host;
    host.answers[game::PAVEN::PVNativeAction::ACTION_RETSTR_GET_IDFA_ORIGINAL] = "a0-b1";
    EXPECT_EQ(Discreet(R"({"$uid":"a0-b1","time":1700000000} a0-b1, sign=900150983cd24fb0d6963f7d28e17f72.)"),
              R"({"$uid":"…","time":1700000000} …, sign=….)");
    host.answers.clear();
    EXPECT_EQ(Discreet("nothing to hide"), "nothing to hide");
}
