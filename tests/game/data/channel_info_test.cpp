#include "game/data/channel_info.h"

#include <gtest/gtest.h>

#include "engine/storage/resources.h"
#include "tests/engine/temporary_folder.h"

TEST(ChannelInfoTest, ThereIsOneAlsoWithoutATable) {
    const TemporaryFolder empty;
    engine::Resources::Open(empty.path);
    EXPECT_TRUE(game::ChannelInfo("A shop that nobody knows"));
}
