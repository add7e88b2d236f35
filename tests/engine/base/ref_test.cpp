#include "engine/base/ref.h"

#include <stdexcept>
#include <unordered_set>
#include <vector>

#include <gtest/gtest.h>

using namespace engine;

namespace {

class Kitten;

// A header can remember what it does not know yet.
struct Basket {
    Ref<Kitten> kitten;
    std::vector<Ref<Kitten>> others;
};

class Purring {
 public:
    virtual ~Purring() = default;
    int loudness = 3;
};

class Kitten : public Object, public Purring {
 public:
    std::string Describe() const override { return "a kitten"; }
};

}  // namespace

TEST(RefTest, ReadsAsNullOnceItsTargetIsGone) {
    Basket basket;
    EXPECT_EQ(basket.kitten, nullptr);

    auto* kitten = new Kitten;
    basket.kitten = kitten;
    basket.others = {kitten, nullptr};
    const Ref<Purring> purring = basket.kitten, same = static_cast<Purring*>(kitten);
    const Ref<Object> object = purring ? basket.kitten : nullptr;
    std::unordered_set<Ref<Kitten>> set = {kitten};

    EXPECT_EQ(purring->loudness, 3);
    EXPECT_TRUE(purring == same && purring == basket.kitten && object == kitten);
    EXPECT_TRUE(kitten->referenced());

    Bury(*kitten);
    Bury(*kitten);
    for (int freed = 0; freed < 2; freed++) {
        EXPECT_FALSE(purring || basket.kitten || object || basket.others.front());
        EXPECT_EQ(basket.kitten, nullptr);
        EXPECT_EQ(set.count(basket.kitten), 1u);
        EmptyGraveyard();
    }
    try {
        basket.kitten->Describe();
        FAIL();
    } catch (const std::runtime_error& error) {
        EXPECT_NE(std::string(error.what()).find("Kitten"), std::string::npos) << error.what();
    }
}
