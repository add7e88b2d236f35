#include "engine/base/value.h"

#include <limits>
#include <stdexcept>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace engine;
using testing::HasSubstr;

namespace {

std::string FaultOf(std::string_view json) {
    try {
        ReadJson(json);
    } catch (const std::runtime_error& error) {
        return error.what();
    }
    return "none";
}

TEST(Value, KeepsOrderAndKindsThroughJson) {
    const std::string json =
        R"({"z":1,"a":[true,null,"\"é\"\n"],"m":{"whole":-9223372036854775808,"fraction":0.1,"two":2.0},"e":{}})";
    const Value value = ReadJson(json);
    EXPECT_EQ(WriteJson(value), json);
    EXPECT_EQ(ReadJson(WriteJson(value, 2)), value);
    EXPECT_TRUE(value["m"]["whole"].isWhole());
    EXPECT_FALSE(value["m"]["two"].isWhole());
    EXPECT_TRUE(value["m"]["nowhere"]["deeper"].isNothing());
    EXPECT_EQ(WriteJson(ReadJson("\xEF\xBB\xBF// a comment\n[1, /* two */ 2]"), 4), "[\n    1,\n    2\n]");
}

TEST(Value, NumbersThatDoNotFitNeverBecomeOthers) {
    EXPECT_EQ(ReadJson("18446744073709551615").asNumber(), 18446744073709551615.0);
    EXPECT_EQ(ReadJson("1e300").asWhole(7), 7);
    EXPECT_EQ(WriteJson(std::numeric_limits<double>::quiet_NaN()), "null");
}

TEST(Value, BrokenJsonTellsTheLineAndTheReason) {
    EXPECT_THAT(FaultOf("{\n\"a\": 1,\n\"b\" 2}"),
                testing::AllOf(HasSubstr("line 3"), HasSubstr("expected ':'")));
    EXPECT_THAT(FaultOf(""), HasSubstr("unexpected end"));
    EXPECT_THAT(FaultOf("[1] 2"), HasSubstr("line 1"));
    EXPECT_THAT(FaultOf(std::string(1'000'000, '[')), HasSubstr("levels deep"));
}

}  // namespace
