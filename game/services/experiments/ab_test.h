// Groups of players whose games differ, to learn which is better. Nobody starts the grouping yet.
#pragma once

#include <string>

namespace game {

class ABTest {
 public:
    // Under which the group is kept.
    static constexpr const char* ABTESTSIGN = "A_BTEST1.01.1";

    // Finds the group of this device, once for all: "a" or "b" by its id, and "c" for those who played
    // before.
    static bool InitABTest();
    static bool IsOpenABTest() { return true; }
    // Counts from the next InitABTest on.
    static void ForceSetAbTestGroup(const std::string& group);

    static const std::string& GetABGroup() { return ABTYPE; }
    // What the statistics call the group; empty for an unknown one.
    static std::string GetConfVersion();

 private:
    static inline std::string ABTYPE = "a";
};

}  // namespace game
