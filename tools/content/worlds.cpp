/*
 * Turns a list of things, as people write it, into the records of a saved game. World.Add makes a
 * record for each thing, from a template or from furniture in the page's scene, and calls itself
 * for what its slots hold. Room gives furniture its numbers, CollectSlots finds the slots with the
 * scale they are shown at, and CheckFits refuses what a slot couldn't take. Holders are recorded
 * before what they hold, which needs their id and place.
 */
#include "tools/content/worlds.h"

#include <algorithm>
#include <map>
#include <optional>
#include <vector>

#include "engine/base/fail.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/root_data.h"
#include "tools/content/fitting.h"
#include "tools/content/templates.h"
#include "tools/files.h"

namespace fs = std::filesystem;
using namespace game::Sandbox;

namespace {

constexpr std::string_view ending = ".world.json";

std::string PageOf(const fs::path& source) {
    std::string name = source.filename().string();
    return name.substr(0, name.size() - ending.size());
}

// How a thing lies in a slot, by the slot's tag.
std::string BehaviourFor(const std::string& tag, const std::string& slot) {
    static const std::map<std::string, std::string> names = {
        {"Hand", "Hold"},     {"Seat", "Sit"},      {"Bed", "Sleep"},
        {"Wearable", "Wear"}, {"Floor", "Place"},   {"Platform", "Place"},
        {"Pool", "Swimming"}, {"Ground", "Ground"}, {"ScrollList", "ScrollList"}};
    // The name goes before the tag: such slots are for wear, whatever their tag says.
    if (slot.starts_with("Pet_")) return "Sandbox.SandboxBehaviourPetWear";
    const auto found = names.find(tag);
    if (found == names.end()) engine::Fail("nothing can lie in the slot \"{}\"", slot);
    return "Sandbox.SandboxBehaviour" + found->second;
}

// Keeps a copy of the slot's object, so it doesn't depend on the tree that it was found in.
struct Slot {
    Value object;
    // How large it is shown.
    Vec2 scale{1, 1};

    const Value& about(const char* member) const {
        return object["components"]["Sandbox.SandboxSlot"][member];
    }
};
using Slots = std::map<std::string, Slot>;

// The slots of a thing, but not those of other things below it.
void CollectSlots(const Value& object, Vec2 scale, Slots& slots) {
    // The object's own scale is included here, so the caller passes that of what it stands in.
    scale = scale * PairOf(object["scale"], {1, 1});
    if (!object["components"]["Sandbox.SandboxSlot"].isNothing())
        slots[object["name"].asText()] = {object, scale};
    for (const Value& child : object["children"].asList())
        if (child["components"]["Sandbox.SandboxObject"].isNothing()) CollectSlots(child, scale, slots);
}

// What stands in the scene of a page, and can't be carried.
class Room {
 public:
    struct Furniture {
        Value object;
        Vec2 place;
        // That of what it stands in.
        Vec2 scale;
        // Negative for furniture, -1 being the first of its template. Things from templates count
        // from 0 upwards, so the two never share a number.
        int number = 0;
    };

    Room(const std::string& page, const fs::path& content, Templates& templates) : templates_(templates) {
        // Takes the error when there is no such folder; the room is then empty.
        std::error_code noScenes;
        for (const auto& entry : fs::directory_iterator(content / "Scenes", noScenes))
            if (entry.path().filename().string().starts_with(page)) ReadScene(entry.path());
    }

    const Furniture& Named(const std::string& name) const {
        const Furniture* found = nullptr;
        for (const Furniture& each : furniture_) {
            if (each.object["name"].asText() != name) continue;
            // An error and not a choice, for the thing would otherwise depend on the order of the
            // furniture.
            if (found) engine::Fail("the scene has several things called \"{}\"", name);
            found = &each;
        }
        if (!found) engine::Fail("the scene has no furniture called \"{}\"", name);
        return *found;
    }

 private:
    void ReadScene(const fs::path& file) {
        const Value scene = engine::ReadJson(ReadBytes(file));
        for (const Value& root : scene.asList()) Find(templates_.Complete(root), {0, 0}, {1, 1});
        // The game counts those of one template from left to right, and from the bottom up.
        std::ranges::stable_sort(furniture_, [](const Furniture& a, const Furniture& b) {
            constexpr float same = 1e-4f;
            return std::abs(a.place.x - b.place.x) < same ? a.place.y < b.place.y : a.place.x < b.place.x;
        });
        std::map<std::string, int> counts;
        // Sorting has to come first. Two chairs of one template at x = 0 and x = 3 get -1 and -2,
        // and a table between them starts again at -1.
        for (Furniture& each : furniture_) each.number = -++counts[each.object["madeFrom"].asText()];
    }

    void Find(const Value& object, Vec2 origin, Vec2 scale) {
        // Leaves out everything below it as well.
        if (!object["active"].asBool(true)) return;
        // The position is measured in the scale of the parents: under one at 1, 0 with a scale of
        // 2, a child at 3, 0 stands at 1 + 3 * 2 = 7.
        origin = origin + PairOf(object["position"], {0, 0}) * scale;
        if (!object["components"]["Sandbox.SandboxObject"].isNothing())
            furniture_.push_back({object, origin, scale});
        // Only after the furniture was noted, because CollectSlots multiplies its own scale in
        // again.
        scale = scale * PairOf(object["scale"], {1, 1});
        for (const Value& child : object["children"].asList()) Find(child, origin, scale);
    }

    Templates& templates_;
    std::vector<Furniture> furniture_;
};

class World {
 public:
    World(std::string page, fs::path content, fs::path package)
        : page_(std::move(page)),
          content_(std::move(content)),
          package_(std::move(package)),
          templates_(content_) {}

    void Add(const Value& things) {
        if (!things.isList()) engine::Fail("a world is a list of things");
        for (const Value& each : things.asList()) Add(each, nullptr, nullptr);
    }

    std::string Pack() const {
        SandboxObjectDataListT list{.Key = "ObjectSerializeDatasDict", .SandboxObjects = records_};
        return RootDataT{.SandboxObjectDataList = {std::move(list)}}.SerializeToBinary();
    }

 private:
    // Scenes are read once for each page. The map doesn't move its rooms, so the references stay
    // good while others are added.
    const Room& RoomOf(const std::string& page) {
        return rooms_.try_emplace(page, page, content_, templates_).first->second;
    }

    // --- What lies about

    void Add(const Value& thing, const SandboxObjectDataT* owner, const Slot* slot) {
        // Without this, a slip such as "hold" for "holds" would lose things silently.
        for (const auto& [member, value] : thing.asRecord())
            if (std::ranges::find(members, member) == std::end(members))
                engine::Fail("\"{}\" is unknown here", member);

        const auto record = std::make_shared<SandboxObjectDataT>();
        const std::string& furniture = thing["furniture"].asText();
        Value object;
        Vec2 scale{1, 1};
        if (!furniture.empty()) {
            const Room::Furniture& standing = RoomOf(page_).Named(furniture);
            object = standing.object;
            scale = standing.scale;
            record->CreatedType = CreatedType::Scene;
            record->Number = standing.number;
        } else {
            object = templates_.Read(thing["template"].asText());
            record->CreatedType = CreatedType::Preset;
            // Counts through the whole world, held things included, so two balls anywhere in it
            // are 0 and 1.
            record->Number = counts_[object["madeFrom"].asText()]++;
            record->LocalPosition = PairOf(thing["place"], {0, 0});
        }
        const Value& body = object["components"]["Sandbox.SandboxObject"];
        if (body.isNothing()) engine::Fail("{} is no thing to play with", object["name"].asText());
        record->Path = object["madeFrom"].asText();
        record->Variety = body["variety"].asText();
        if (record->Variety.empty()) record->Variety = object["name"].asText();
        record->BirthPlace = page_;
        record->Serializable = true;
        // Path, Number and BirthPlace have to be set by now; they are what PlaceOn fills in, too,
        // before it asks for an id.
        Extensions::UpdateObjectId(*record);

        const std::string& elsewhere = thing["page"].asText();
        // What is held is always where its holder is.
        record->CurrentPlace = owner ? owner->CurrentPlace : elsewhere.empty() ? page_ : elsewhere;
        // All who live in the cart have their place there, also while they are somewhere else.
        const bool livesInList = !owner && (page_ == "Human" || page_ == "Pet");
        // False just for those on the list who are at home: somebody of "Human" without a "page"
        // gets false, and with "page": "Home" true.
        record->Deserializable = !livesInList || record->CurrentPlace != page_;
        if (livesInList) record->ListPriority = nextInList_++;
        if (owner) {
            const std::string& name = slot->object["name"].asText();
            std::string behaviour = thing["behaviour"].asText();
            if (behaviour.empty()) behaviour = BehaviourFor(slot->about("slotTag").asText(), name);
            // Reached by the tags "Floor" and "Platform", or by a behaviour written in the world.
            // Other behaviours are not measured.
            if (behaviour.ends_with("Place")) CheckFits(object, slot->object, slot->scale, package_);
            record->BelongSlotInfo = {owner->ObjectId, name, std::move(behaviour)};
        }
        if (const Value& on = thing["on"]; !on.isNothing())
            record->BelongSlotInfo = PlaceOn(on["furniture"].asText(), on["slot"].asText(), elsewhere);
        // Before the slots are filled, so that the place in this list is known and what is held
        // follows behind.
        records_.push_back(record);

        Slots slots;
        CollectSlots(object, scale, slots);
        for (const auto& [name, things] : thing["holds"].asRecord()) {
            const auto itsSlot = slots.find(name);
            if (itsSlot == slots.end()) engine::Fail("{} has no slot \"{}\"", object["name"].asText(), name);
            // A slot that names no maximum has room for one.
            const auto room = static_cast<size_t>(itsSlot->second.about("maxObjectCount").asWhole(1));
            if (things.asList().size() > room)
                engine::Fail("the slot \"{}\" has only room for {}", name, room);
            for (const Value& held : things.asList()) {
                record->SlotObjects.push_back({});
                // Where the record of the held thing will be. The last record won't do: for a cup
                // that holds a straw, the cup is at `next` and the straw behind it.
                const size_t next = records_.size();
                Add(held, record.get(), &itsSlot->second);
                // The id exists only after Add, so an empty one kept its place until now.
                record->SlotObjects.back() = records_[next]->ObjectId;
            }
        }
    }

    // Somebody from the cart lies on the furniture of a page.
    SandboxSlotDataT PlaceOn(const std::string& furniture, const std::string& slot, const std::string& page) {
        const Room::Furniture& standing = RoomOf(page).Named(furniture);
        Slots slots;
        CollectSlots(standing.object, standing.scale, slots);
        if (!slots.contains(slot)) engine::Fail("{} has no slot \"{}\"", furniture, slot);
        SandboxObjectDataT record;
        record.Path = standing.object["madeFrom"].asText();
        record.BirthPlace = page;
        record.Number = standing.number;
        return {Extensions::UpdateObjectId(record), slot,
                BehaviourFor(slots[slot].about("slotTag").asText(), slot)};
    }

    // Add refuses every other member, so a new one has to be listed here before it can be read.
    static constexpr std::string_view members[] = {"template", "furniture", "place", "page",
                                                   "on",       "behaviour", "holds"};

    const std::string page_;
    // Has to stay above `templates_`, which is made from `content_`: members are set up in the
    // order in which they are declared.
    const fs::path content_, package_;
    Templates templates_;
    std::map<std::string, Room> rooms_;
    std::map<std::string, int> counts_;
    std::vector<SandboxObjectDataPtr> records_;
    double nextInList_ = 0;
};

}  // namespace

bool IsWorld(const fs::path& source) { return source.filename().string().ends_with(ending); }

fs::path WorldProduct(const fs::path& source) {
    // The source's folder is dropped, as worlds share one: "Human.world.json" ends up as
    // "ObjectSerializeDatas/ProjectObjectSerializeDatas_Human.bytes" wherever it was.
    return "ObjectSerializeDatas/ProjectObjectSerializeDatas_" + PageOf(source) + ".bytes";
}

std::string PackWorld(const Value& world, const fs::path& source, const fs::path& content,
                      const fs::path& package) {
    // A new one for each call, with its own templates, rooms and counts, so worlds can be packed
    // on several threads at once.
    World packed(PageOf(source), content, package);
    packed.Add(world);
    return packed.Pack();
}
