/*
 * Checks how described types are read from JSON, written back and called by method name. Plain
 * records go through ReadRecord and WriteRecord, and a fault becomes a log line that carries the
 * path to the bad value. A component instead goes through the FieldList of its registered type,
 * which starts from a Component pointer and still has to reach the members of its other bases.
 */
#include "engine/scene/fields.h"

#include <stdexcept>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "tests/engine/error_lines.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// The gap shows that values and places in the name list differ: 5 reads as "Right", while 6 has no
// name and stays a number.
enum class Side { Left, Right = 5 };
ENUM_NAMES(Side, Left, Right)

enum class Weather : uint8_t { Sun, Rain };

// The defaults show up in the results: a list element starts as a fresh Button, so {"size": 0.3}
// still gets the label "Go".
struct Button {
    std::string label = "Go";
    float size = 1;
    std::vector<Button> more;
    FIELDS(label, size, more)
};

struct Settings {
    bool on = false;
    int8_t tiny = 7;
    uint32_t big = 0;
    double exact = 0;
    Side side = Side::Left;
    Weather weather = Weather::Sun;
    Vec2 place{0, 0};
    Vec3 depth{0, 0, 0};
    Rect area;
    Color color;
    Button button;
    std::vector<bool> flags;
    std::optional<int> maybe;
    Value any;
    FIELDS(on, tiny, big, exact, side, weather, place, depth, area, color, button, flags, maybe, any)
};

// Reads the one field from JSON, and writes it again; what was wrong is the answer otherwise.
std::string ThroughField(const std::string& field, const std::string& json) {
    // Has to stand before the read, since its lines are looked at right after.
    ErrorLines errors;
    Settings settings;
    ReadRecord(settings, ReadJson("{\"" + field + "\": " + json + "}"), "Settings.json");
    if (!errors.lines.empty()) return errors.lines.front();
    return WriteJson(WriteRecord(settings)[field]);
}

TEST(Fields, EachTypeReadsAndWritesItsValues) {
    // The last text is either the JSON written back or the whole first fault line. Several rows
    // sit just inside or outside a limit: -128 fits tiny and 128 does not, 3.0 counts as whole and
    // 3.5 does not. One number is too few for place, but depth takes two and leaves z at 0.
    const struct {
        std::string field, json, written;
    } cases[] = {
        {"on", "true", "true"},
        {"on", "1", "Settings.json: on: true or false is needed here"},
        {"tiny", "-128", "-128"},
        {"tiny", "3.0", "3"},
        {"tiny", "3.5", "Settings.json: tiny: a whole number is needed here"},
        {"tiny", "128", "Settings.json: tiny: 128 is not between -128 and 127"},
        {"big", "4294967295", "4294967295"},
        {"big", "-1", "Settings.json: big: -1 is not between 0 and 4294967295"},
        {"exact", "0.1", "0.1"},
        {"side", "\"Right\"", "\"Right\""},
        {"side", "5", "\"Right\""},
        {"side", "6", "6"},
        {"side", "\"Up\"", "Settings.json: side: there is no \"Up\" to choose"},
        {"weather", "1", "1"},
        {"place", "[0.1, -2]", "[0.1,-2.0]"},
        {"place", "[1]", "Settings.json: place: a list of 2 numbers is needed here"},
        {"depth", "[1, 2]", "[1.0,2.0,0.0]"},
        {"area", "[0, 1, 2, 3]", "[0.0,1.0,2.0,3.0]"},
        {"color", "\"#ff8000\"", "\"#ff8000\""},
        {"color", "\"#ff800040\"", "\"#ff800040\""},
        {"color", "[1, 0.5, 0]", "[1.0,0.5,0.0,1.0]"},
        {"color", "\"#ff80\"", "Settings.json: color: \"#ff80\" is no colour"},
        {"button", R"({"more": [{"size": 0.3}]})",
         R"({"label":"Go","size":1.0,"more":[{"label":"Go","size":0.3,"more":[]}]})"},
        {"button", R"({"more": [{}, {"size": "x"}]})",
         "Settings.json: button.more[1].size: a number is needed here"},
        {"flags", "[true, false]", "[true,false]"},
        {"maybe", "3", "3"},
        {"maybe", "null", "null"},
        {"any", R"({"x":[1,"2"]})", R"({"x":[1,"2"]})"},
    };
    for (const auto& [field, json, written] : cases)
        EXPECT_EQ(ThroughField(field, json), written) << field << json;
}

TEST(Fields, MissingMembersLeaveTheirFieldAndFaultsOnlyTheirOwn) {
    Settings settings{.tiny = 3, .exact = 2, .button = {.label = "Old", .size = 4}};
    // A member that no field is listed for, like "newer", is no fault either.
    EXPECT_TRUE(ReadRecord(settings, ReadJson(R"({"button": {"size": 5}, "newer": 1})"), "reply"));
    EXPECT_EQ(settings.tiny, 3);
    EXPECT_EQ(settings.button.label, "Old");
    EXPECT_EQ(settings.button.size, 5);

    // The bad tiny makes the answer false, yet reading goes on and exact still becomes 9.
    EXPECT_FALSE(ReadRecord(settings, ReadJson(R"({"tiny": "x", "exact": 9})"), "reply"));
    EXPECT_EQ(settings.tiny, 3);
    EXPECT_EQ(settings.exact, 9);
}

// Hides the float size of Button behind an int, so that one object holds two members of that name.
struct BigButton : Button {
    int size = 3;
    MORE_FIELDS(Button, size)
};

TEST(Fields, ADerivedTypeReplacesWhatItsBaseListsUnderTheName) {
    BigButton button;
    EXPECT_TRUE(ReadRecord(button, ReadJson(R"({"size": 5})"), "reply"));
    EXPECT_EQ(button.size, 5);
    EXPECT_EQ(button.Button::size, 1);
    // The base's size has gone from its place between label and more; the new one comes last.
    EXPECT_EQ(WriteJson(WriteRecord(button)), R"({"label":"Go","more":[],"size":5})");
}

class Lamp {
 public:
    virtual ~Lamp() = default;
    int watts = 1;
    // Halves in whole numbers, and throws at 0 to give CallByName a failing method.
    void Dim() { watts > 0 ? watts /= 2 : throw std::runtime_error("dark"); }
    FIELDS(watts, Dim)
};

class Furniture : public Component {
 public:
    int legs() const { return legs_; }
    void legs(int count) { legs_ = count; }
    // Stands for the getter and setter here, as there is no data member of that name.
    FIELDS(legs)

 private:
    int legs_ = 4;
};

// Its Component part does not stand at its start.
class LampTable : public Lamp, public Furniture {
 public:
    void Turn(bool on) { on_ = on; }
    bool on() const { return on_; }

    // Lamp, as the named base, brings watts and Dim along; legs comes from Furniture and has to be
    // listed itself.
    MORE_FIELDS(Lamp, legs, on_, Turn)

 private:
    bool on_ = false;
};
COMPONENT(LampTable, "Room.LampTable");

TEST(Fields, ComponentsAreReachedThroughAllTheirBases) {
    LampTable& table = *SceneObject::Create("Table")->Add<LampTable>();
    const FieldList& fields = ComponentType::Of<LampTable>().fields;
    FieldReader reader("test");
    // The cast moves the address, and Read has to find watts from there.
    fields.Read(static_cast<Component*>(&table), ReadJson(R"({"watts": 60, "legs": 3, "on_": true})"),
                reader);
    EXPECT_EQ(table.watts, 60);
    EXPECT_EQ(table.legs(), 3);
    EXPECT_TRUE(table.on());

    EXPECT_TRUE(CallByName(table, "Dim"));
    EXPECT_EQ(table.watts, 30);
    EXPECT_TRUE(CallByName(table, "Turn", false));
    EXPECT_FALSE(table.on());
    EXPECT_FALSE(CallByName(table, "Turn", "on"));
    EXPECT_FALSE(CallByName(table, "Fly"));
    table.watts = 0;
    // The method was found and called, so the answer is true although it throws; the failure goes
    // to the log.
    EXPECT_TRUE(CallByName(table, "Dim"));
    EXPECT_TRUE(WasLogged("Table (Room.LampTable): Dim failed: dark"));
    world::Reset();
}

}  // namespace
