/*
 * Writes small note files into a temporary folder, opens it with Resources, and checks how assets
 * are found, shared, reported as damaged and released. A note that names another loads it while it
 * is being read itself, so one request can run the reader several times. The tests put their files
 * there before they open the folder.
 */
#include "engine/storage/resources.h"

#include <stdexcept>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/storage/data_file.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// A text that may need another one: "text>path".
class Note final : public Asset {
 public:
    // Counted over the whole process, so the exact number expected below also needs the notes of
    // earlier tests to be gone.
    static inline int living = 0;

    Note() { living++; }
    ~Note() override { living--; }

    std::string text;
    Ref<Note> next;
};

Ref<Note> ReadNote(std::string_view bytes, const std::string&) {
    if (bytes.starts_with("damaged")) throw std::runtime_error("a blot on line 1");
    Ref<Note> note = new Note;
    size_t arrow = bytes.find('>');
    // Without an arrow, find gives npos and the whole text is taken; "first>Second" gives "first"
    // and then loads "Second".
    note->text = bytes.substr(0, arrow);
    if (arrow != bytes.npos) note->next = Resources::Load<Note>(bytes.substr(arrow + 1));
    return note;
}

ASSET(Note, ReadNote, ".note", ".memo");

struct ResourcesTest : testing::Test {
    TemporaryFolder package;

    void Put(std::string_view name, std::string_view content) { package.Put(name, content); }
    std::string TextOf(std::string_view path) {
        // This reference ends with the call, so asking for a text does not keep the note alive.
        Ref<Note> note = Resources::Load<Note>(path);
        return note ? note->text : "none";
    }
};

}  // namespace

TEST_F(ResourcesTest, AreFoundByManyPaths) {
    Put("Contents/Bedroom/Bed.note", "bed");
    Put("Contents/Bedroom/Bed.txt", "bytes of the bed");
    Put("Contents/Bedroom/Lamp.memo", "lamp");
    Put("Contents/Shelf.cfg.note", "shelf");
    Put("Contents/v1.2/Box.note", "box");
    ASSERT_TRUE(Resources::Open(package.path));

    // Case does not matter, and an ending may be wrong or left out. But a dot is no proof of an
    // ending: "Contents/Shelf.cfg" means Shelf.cfg.note, and "Contents/v1" finds nothing although
    // there is a folder v1.2.
    struct {
        const char *path, *text;
    } cases[] = {
        {"Contents/Bedroom/Bed.note", "bed"},
        {"contents/bedroom/BED", "bed"},
        {"Contents/Bedroom/Bed.dyn", "bed"},
        {"Contents/Bedroom/Bed.txt", "bed"},
        {"Contents/Bedroom/Lamp", "lamp"},
        {"Contents/Bedroom/Lamp.note", "lamp"},
        {"Contents/Shelf.cfg", "shelf"},
        {"Contents/v1.2/Box", "box"},
        {"Contents/v1", "none"},
        {"Contents/Bedroom", "none"},
        {"Contents/Bedroom/Be", "none"},
        {"", "none"},
    };
    for (const auto& [path, text] : cases) EXPECT_EQ(TextOf(path), text) << path;

    EXPECT_EQ(Resources::Load<Note>("contents/bedroom/bed"),
              Resources::Load<Note>("Contents/Bedroom/Bed.note"));
    EXPECT_EQ(Resources::Load<Note>("contents/bedroom/bed")->path, "Contents/Bedroom/Bed.note");
    // The type asked for decides between Bed.note and Bed.txt.
    EXPECT_EQ(Resources::Load<DataFile>("Contents/Bedroom/Bed")->bytes, "bytes of the bed");
    EXPECT_THAT(Resources::PathsBelow<Note>("contents/bedroom"),
                ElementsAre("Contents/Bedroom/Bed.note", "Contents/Bedroom/Lamp.memo"));
    EXPECT_EQ(Resources::PathsBelow<Note>("").size(), 4);
}

TEST_F(ResourcesTest, DamageIsToldOnceAndAMissNever) {
    Put("Torn.note", "damaged");
    Put("Loop.note", "loop>Loop");
    Resources::Open(package.path);
    std::vector<std::string> lines;
    // The listener writes into a local vector, so it has to be removed before that vector goes
    // away.
    const ListenerToken token =
        OnLog().Add([&](LogKind, std::string_view text) { lines.emplace_back(text); });
    for (int i = 0; i < 3; i++) {
        EXPECT_EQ(TextOf("Torn"), "none");
        EXPECT_EQ(TextOf("Missing"), "none");
    }
    OnLog().Remove(token);
    EXPECT_THAT(lines, ElementsAre("Torn.note is damaged: a blot on line 1"));

    EXPECT_EQ(Resources::Load<Note>("Loop")->next, nullptr) << "a file can't hold itself";
}

TEST_F(ResourcesTest, AreReleasedWhenNothingRemembersThem) {
    Put("First.note", "first>Second");
    Put("Second.note", "second");
    Put("Kept.note", "kept");
    Resources::Open(package.path);

    const Ref<Note> kept = Resources::Load<Note>("Kept");
    EXPECT_EQ(TextOf("First"), "first");
    new Note;  // made at run time, and forgotten

    Resources::ReleaseUnused();
    // First holds Second, so Second loses its last reference only when First is destroyed, which
    // takes a second emptying. Of the four notes made by then, Kept alone is left.
    EmptyGraveyard();
    EmptyGraveyard();  // what only the first remembered
    EXPECT_EQ(Note::living, 1);
    EXPECT_EQ(Resources::Load<Note>("Kept"), kept);
    EXPECT_EQ(TextOf("First"), "first") << "it can't be read again";
}
