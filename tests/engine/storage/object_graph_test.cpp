#include "engine/storage/object_graph.h"

#include <random>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace engine;
using namespace std::string_literals;
using testing::HasSubstr;

namespace {

// As another writer of the format makes it: a library and a class with a row of each kind of member, whose
// second row refers to the first one's class and text.
const std::string pets =
    "\0\1\0\0\0\xff\xff\xff\xff\1\0\0\0\0\0\0\0"s                            // header: the root is 1
    "\x0c\2\0\0\0\4Game"s                                                    // library 2
    "\5\1\0\0\0\7PetByte\1\0\0\0\4data\4\x0dPetByte+Pet[]\2\0\0\0\2\0\0\0"s  // class of 1, with one member
    "\x09\3\0\0\0"s                                                          // which is 3
    "\7\3\0\0\0\0\1\0\0\0\5\0\0\0\4\x0bPetByte+Pet\2\0\0\0"s                 // array 3 of five pets
    "\x09\4\0\0\0\x0d\2\x0a\x09\5\0\0\0"s                                    // 4, three nulls, 5
    "\5\4\0\0\0\x0bPetByte+Pet\4\0\0\0\3key\4size\6weight\4wild\1\0\0\0\x08\x0b\1\2\0\0\0"s
    "\6\6\0\0\0\3Cow\xfe\xff\xff\xff\0\0\x20\x40\1"s     // "Cow", -2, 2.5, true
    "\1\5\0\0\0\4\0\0\0\x09\6\0\0\0\7\0\0\0\0\0\0\0\0"s  // the same text, 7, 0, false
    "\x0b"s;

std::string Reason(std::string_view bytes) {
    try {
        ReadObjectGraph(bytes);
        return "none";
    } catch (const std::runtime_error& error) {
        return error.what();
    }
}

TEST(ObjectGraph, ReadsWhatOtherWritersMake) {
    const std::string expected =
        R"({"$class":"PetByte","data":[{"$class":"PetByte+Pet","key":"Cow","size":-2,"weight":2.5,"wild":true},)"
        R"(null,null,null,{"$class":"PetByte+Pet","key":"Cow","size":7,"weight":0.0,"wild":false}]})";
    EXPECT_EQ(WriteJson(ReadObjectGraph(pets)), expected);
}

TEST(ObjectGraph, ComesBackAsItWasWritten) {
    for (
        const char* json : {
            R"({"$class":"Toy","name":"球","sizes":[1,2.5,0.1,5000000000,1e300,true,null,"球",[],{}],"next":null})",
            R"([{"$class":"A","x":1},{"$class":"A","x":null},{"$class":"A","x":"1"},{"$class":"A","x":{"y":[[1]]}}])",
            R"([null,{"$class":"A"},{"$class":"B","list":[{"$class":"A"},null]}])",
            R"("a text")",
            R"({"plain":{"list":["a","a",""]}})",
        }) {
        EXPECT_EQ(WriteJson(ReadObjectGraph(WriteObjectGraph(ReadJson(json)))), WriteJson(ReadJson(json)));
    }
    const std::string longText(100'000, 'x');
    EXPECT_EQ(ReadObjectGraph(WriteObjectGraph(longText)).asText(), longText);
}

TEST(ObjectGraph, DamageIsOneErrorAndNeverMuchMemory) {
    for (size_t size = 0; size < pets.size(); size++) EXPECT_NE(Reason(pets.substr(0, size)), "none") << size;

    std::mt19937 random(5);
    for (int i = 0; i < 20'000; i++) {
        std::string bytes = pets;
        for (size_t flips = random() % 3 + 1; flips > 0; flips--)
            bytes[random() % bytes.size()] = static_cast<char>(random());
        Reason(bytes);  // must come back
    }

    const std::string start = pets.substr(0, 17);
    const struct {
        std::string records, reason;
    } cases[] = {
        {"\x10\1\0\0\0\xff\xff\xff\x7f\x0e\xff\xff\xff\x7f\x0b"s, "more than it could hold"},
        {"\x10\1\0\0\0\xff\xff\xff\xff\x0b"s, "below zero"},
        {"\x10\1\0\0\0\2\0\0\0\x0d\3\x0b"s, "more elements than it says"},
        {"\x10\1\0\0\0\1\0\0\0\x09\1\0\0\0\x0b"s, "too deep"},  // it holds itself
        {"\x10\1\0\0\0\1\0\0\0\x09\2\0\0\0\x0b"s, "an object is missing"},
        {"\6\1\0\0\0\1a\6\1\0\0\0\1b\x0b"s, "one number"},
        {"\6\1\0\0\0\xff\xff\xff\xff\x7f"s, "its end is missing"},
        {"\x02\1\0\0\0"s, "unknown kind"},
    };
    for (const auto& [records, reason] : cases) EXPECT_THAT(Reason(start + records), HasSubstr(reason));

    // Each list holds the next one ten times.
    std::string doubling = start;
    for (char i = 1; i < 12; i++) {
        doubling += "\x10"s + i + "\0\0\0\x0a\0\0\0"s;
        for (int j = 0; j < 10; j++) doubling += "\x09"s + static_cast<char>(i + 1) + "\0\0\0"s;
    }
    doubling += "\6\x0c\0\0\0\1a\x0b"s;
    EXPECT_THAT(Reason(doubling), HasSubstr("more than it could hold"));
}

}  // namespace
