#include "game/panels/library/fitting_text.h"

#include <cstdlib>

#include "engine/storage/resources.h"
#include "engine/ui/text.h"
#include "tests/engine/ui/page.h"

using namespace engine;

class FittingTextTest : public Page {
 protected:
    FittingTextTest() {
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        label = Lay<Text>("Name", {{0, 0}, {100, 24}}, canvas->object());
        label->size = 16;
        label->object().Add<game::FittingText>()->smallest = 8;
    }
    const std::string& Write(const std::string& text) {
        label->text = text;
        RunFrame();
        return label->text;
    }

    Text* label = nullptr;
};

TEST_F(FittingTextTest, GetsSmallerAndIsCutAtLast) {
    EXPECT_EQ(Write("Kite"), "Kite");
    EXPECT_EQ(label->size, 16);
    EXPECT_EQ(Write("A kite above the town"), "A kite above the town");
    EXPECT_LT(label->size, 16);
    EXPECT_GT(label->size, 8);

    std::string story;
    for (int i = 0; i < 1000; i++) story += "风筝";
    const std::string& cut = Write(story);
    EXPECT_EQ(label->size, 8);
    EXPECT_TRUE(cut.ends_with("筝…") || cut.ends_with("风…"));
    EXPECT_GT(cut.size(), 30u);
    EXPECT_LT(cut.size(), 100u);

    EXPECT_EQ(Write(""), "");
    EXPECT_EQ(Write("Kite"), "Kite");
    EXPECT_EQ(label->size, 16) << "there is room again";
}
