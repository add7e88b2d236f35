/*
 * Tests how a BinaryList turns into bytes and back, using a list of strings. The bytes are a
 * four-byte count, lowest byte first, then each string behind its length.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/spare/foundation/binary_base_serializer.h"

using namespace game;
using testing::ElementsAre;

namespace {

struct Words : PAVEN::BinaryList<std::string> {
    void WriteItem(const std::string& item, BinaryWriter& writer) override { writer.Write(item); }
    void ReadItem(int, BinaryReader& reader) override { Value().push_back(reader.ReadString()); }
};

}  // namespace

TEST(BinaryList, BecomesBytesAndBack) {
    Words words;
    EXPECT_EQ(words.ToBytes(), std::string(4, '\0'));
    words.Value({"abc"});
    EXPECT_EQ(words.ToBytes(), std::string("\1\0\0\0\3abc", 8));

    const std::string longWord(300, 'x');
    words.Value().push_back(longWord);
    const std::string bytes = words.ToBytes();
    Words copy = PAVEN::BinaryObject<Words>::FromRawBytes(bytes);
    EXPECT_THAT(copy.Value(), ElementsAre("abc", longWord));

    // These bytes make a count of -1, which leaves the old items untouched.
    copy.FromBytes(std::string_view("\xFF\xFF\xFF\xFF"));
    EXPECT_EQ(copy.Value().size(), 2u);
    // The cuts fall inside the count, inside "abc", one byte into the second word, and just before
    // its last letter.
    for (size_t length : {size_t{3}, size_t{7}, size_t{9}, bytes.size() - 1})
        EXPECT_THROW(copy.FromBytes(std::string_view(bytes).substr(0, length)), std::out_of_range) << length;
    // A string length whose bytes never come to an end must throw too.
    EXPECT_THROW(copy.FromBytes(std::string_view("\1\0\0\0\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF", 15)),
                 std::out_of_range);
}
