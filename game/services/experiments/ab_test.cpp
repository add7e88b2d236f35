#include "game/services/experiments/ab_test.h"

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/storage/preferences.h"
#include "game/bridge/pv_native.h"

namespace game {

using namespace engine;

// The end of the id decides. Not even that may stand in a log.
static std::string GroupOfDevice() {
    constexpr size_t endLength = 6;
    const std::string uid = PVNative::Instance().GetDeviceUID();
    LogError("ABTest: uid->…");
    if (uid.size() < endLength) {
        LogError("ABTest: uid为空或者小于6位，直接分到老用户组");
        return "c";
    }
    constexpr int hexadecimal = 16;
    const auto number = ReadNumber<int>(uid.substr(uid.size() - endLength), hexadecimal);
    LogError("ABTest: uid后六位->…");
    if (!number || *number < 0) return "c";
    LogError("ABTest: uid转十进制->…");
    const std::string group = *number % 2 == 1 ? "b" : "a";
    LogError("ABTest: 余数：{},分到{}组", *number % 2, group);
    return group;
}

bool ABTest::InitABTest() {
    ABTYPE = Preferences::Text(ABTESTSIGN);
    if (!ABTYPE.empty()) {
        LogError("ABTest: 已经分组：{}", ABTYPE);
        return true;
    }
    const bool hasPlayedBefore = Preferences::Int("_SC_INSTALL") == 1;
    if (hasPlayedBefore) LogError("ABTest: 老用户直接分到c组");
    ABTYPE = hasPlayedBefore ? "c" : GroupOfDevice();
    Preferences::Set(ABTESTSIGN, ABTYPE);
    return true;
}

void ABTest::ForceSetAbTestGroup(const std::string& group) { Preferences::Set(ABTESTSIGN, group); }

std::string ABTest::GetConfVersion() {
    if (ABTYPE == "a") return "10111";
    if (ABTYPE == "b") return "10112";
    return ABTYPE == "c" ? "10113" : "";
}

}  // namespace game
