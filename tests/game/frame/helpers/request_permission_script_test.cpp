#include "game/frame/helpers/request_permission_script.h"

#include <gtest/gtest.h>

#include "game/bridge/pv_native.h"
#include "tests/game/bridge/scripted_host.h"

using namespace game;

TEST(RequestPermissionScriptTest, AsksOnlyForWhatIsNotGranted) {
    ScriptedHost host;
    auto& permissions = Common::RequestPermissionScript::Instance();
    std::string told;
    const auto ask = [&](const std::string& who) {
        permissions.RequestPermission("photos",
                                      [&told, who](bool granted) { told += who + (granted ? "+" : "-"); });
    };
    const auto answer = [](const char* value) {
        PVNative::Instance().Native_Callback(std::string("0#$#") + value + "#$#6002");
    };

    ask("a");
    ask("b");
    EXPECT_EQ(told, "");
    answer("Y");
    EXPECT_EQ(told, "b+") << "the newer one hears the first answer";
    answer("Y");
    ask("c");
    answer("N");
    host.answers[PVNative::Action::_ACTION_RETSTR_HAS_PERMISSION] = "Y";
    ask("d");
    EXPECT_EQ(told, "b+c-d+");
    permissions.OnRequestPermissionCallback = nullptr;
}
