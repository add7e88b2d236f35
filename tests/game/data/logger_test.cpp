#include "game/data/logger.h"

#include <gtest/gtest.h>

#include "tests/engine/error_lines.h"

using namespace game::PVLibraryTarnAssetBundle;

TEST(BundleLogger, RemembersTheLastCode) {
    ErrorLines errors;
    Logger::ErrorCode = ErrorCode::None;
    Logger::ErrorInfos.clear();
    Logger::LogError("{} is missing", "Bed");
    EXPECT_EQ(Logger::ErrorCode, ErrorCode::None);
    Logger::LogError(ErrorCode::NotFound, "gone");
    Logger::LogError("{}", 7);
    EXPECT_EQ(Logger::ErrorCode, ErrorCode::NotFound);
    EXPECT_EQ(Logger::ErrorInfos.size(), 3u);

    engine::LogSwitch(false);
    Logger::LogError(ErrorCode::ManifestNull, "quiet");
    engine::LogSwitch(true);
    EXPECT_EQ(Logger::ErrorInfos.size(), 3u);
    EXPECT_EQ(errors.lines, (std::vector<std::string>{"Bed is missing", "gone", "7", "quiet"}));
    Logger::ErrorCode = ErrorCode::None;
}
