/*
 * Writes a small record as bytes and as JSON, reads it back and compares the two. The first test
 * covers whole files and the failures that stay silent, the second covers damaged data, where
 * ErrorLines counts what is reported.
 */
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "game/spare/foundation/simple_serializer.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"

using namespace game;

namespace {

struct Kite {
    static constexpr std::string_view className = "Toys.Kite";

    std::string name;
    std::vector<float> tail;
    FIELDS(name, tail)

    bool operator==(const Kite&) const = default;
};

struct Dragon {
    static constexpr std::string_view className = "Toys.Dragon";

    std::string name;
    FIELDS(name)
};

// The name has a letter outside ASCII, and both numbers are exact as floats, so the copies can be
// compared with ==.
const Kite kite{"Zoë", {0.5f, 2}};

}  // namespace

TEST(SimpleSerializers, SaveAndLoadRecords) {
    TemporaryFolder folder;
    ErrorLines errors;
    // Neither "new" nor "newer" exists yet; the writers have to make them.
    const auto binary = folder.path / "new/kite.bytes", json = folder.path / "newer/kite.json";
    EXPECT_TRUE(SimpleBinarySerializer::WriteToFileByte(kite, binary));
    EXPECT_EQ(SimpleBinarySerializer::ReadFromFileByte<Kite>(binary), kite);
    // Dragon has a name as well, but a file of another class is refused.
    EXPECT_FALSE(SimpleBinarySerializer::ReadFromFileByte<Dragon>(binary));
    EXPECT_FALSE(SimpleBinarySerializer::ReadFromFileByte<Kite>(folder.path / "missing"));
    EXPECT_TRUE(SimpleJsonWriter::WriteToFile(kite, json));
    EXPECT_EQ(SimpleJsonReader::ReadFromFile<Kite>(json), kite);
    EXPECT_EQ(ReadFile(json)->front(), '{') << "no mark at the beginning";
    EXPECT_FALSE(SimpleJsonReader::ReadFromString<Kite>(""));
    // Another class, a missing file and an empty text give no result, but no error line either.
    EXPECT_TRUE(errors.lines.empty());
}

TEST(SimpleSerializers, TellWhatIsDamaged) {
    ErrorLines errors;
    // The cut works only while the whole record is longer than 40 bytes.
    const std::string bytes = SimpleBinarySerializer::SerializeToBytes(kite)->substr(0, 40);
    EXPECT_FALSE(SimpleBinarySerializer::FromBytes<Kite>(bytes, false));
    EXPECT_TRUE(errors.lines.empty());
    EXPECT_FALSE(SimpleBinarySerializer::FromBytes<Kite>(bytes));
    EXPECT_FALSE(SimpleJsonReader::ReadFromString<Kite>("{\"name\": "));
    EXPECT_FALSE(SimpleJsonReader::ReadFromString<Kite>("{\"tail\": \"long\"}"));
    // One line for the cut bytes, one for the JSON that ends early and one for the text in place
    // of a list; the call with false adds none.
    EXPECT_EQ(errors.lines.size(), 3u);
}
