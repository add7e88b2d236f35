/*
 * Loads, repairs and packs the tables of records, one table for each place and each of its two
 * versions, the saved one and the one that the game comes with. A table is found by its file's
 * path, read on first use and then kept in memory, where callers change it in place. The first
 * access of all runs PutRight, which loads the places, makes their records agree on what lies
 * where, and works out what is away from home. What has to reach the disk is handed to
 * DirtyRecords or returned as a Part. Forget drops all of this, so that the next access begins
 * from the files again.
 */
#include "game/sandbox/records/saved_tables.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <optional>
#include <set>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/storage/data_file.h"
#include "engine/storage/data_folder.h"
#include "game/data/resources_manager.h"
#include "game/foundation/page_number.h"
#include "game/sandbox/records/dirty_records.h"
#include "game/sandbox/records/extensions.h"

namespace game::Sandbox {

namespace {

using PVLibraryTarnAssetBundle::ResourcesManager;

// Goes into the file's path and is also the key under which the table is packed and read, so both
// directions must use the same one.
constexpr std::string_view objectSerializeDatasDictKey = "ObjectSerializeDatasDict";

// By their files' paths.
std::map<std::string, std::unique_ptr<RecordTable>, std::less<>> tables;
std::vector<std::string> foreignObjects;
// Set before PutRight runs, not after it: PutRight itself comes back through
// CheckOrCacheSerializeDatas and would otherwise call itself without end.
bool isPutRight = false;

std::string PathOf(std::string_view sceneID, bool isProjectDatas) {
    return FlatBufferHelper::GetFilePath(
        "ObjectSerializeDatas/", isProjectDatas ? "ProjectObjectSerializeDatas_" : "ObjectSerializeDatas_",
        sceneID, objectSerializeDatasDictKey);
}

// Does an id name what stands in the scene's own file? Those things count down from -1.
bool IsOfScene(std::string_view objectId) {
    // Looks at what follows the last underscore: "P003_-12" gives "-12" and is of the scene,
    // "P003_12" is not. Without an underscore rfind gives npos, which wraps to 0 when 1 is added,
    // so the whole id is looked at.
    return objectId.substr(objectId.rfind('_') + 1).starts_with('-');
}

// --- The world that the game comes with

Ref<DataFile> Packaged(std::string_view sceneID) {
    if (Resources::folder().empty()) return nullptr;
    return ResourcesManager::TryLoad<DataFile>(PathOf(sceneID, true));
}

// Begins a place's file with it. Null when the game comes with none.
std::unique_ptr<RecordTable> CopyObjectSerializeDatas(std::string_view sceneID, bool isProjectDatas) {
    const Ref<DataFile> packaged = Packaged(sceneID);
    if (!packaged) {
        LogWarning("拷贝物品序列化数据失败：{}", sceneID);
        return nullptr;
    }
    // The packaged bytes are handed over unchanged under the project path too, so that the state
    // the game came with stays at hand after the saved file has moved on.
    DirtyRecords::AddFile({.path = PathOf(sceneID, true), .bytes = packaged->bytes});
    if (!isProjectDatas) DirtyRecords::AddFile({.path = PathOf(sceneID, false), .bytes = packaged->bytes});
    try {
        return FlatBufferHelper::Read(objectSerializeDatasDictKey, packaged->bytes);
    } catch (const std::exception& reason) {
        LogError("{}: {}", packaged->path, reason.what());
        // Load takes null as "no world here" and goes on with an empty table.
        return nullptr;
    }
}

// Tries the saved file, then the packaged world, then an empty table, so the result is never null.
std::unique_ptr<RecordTable> Load(std::string_view sceneID, bool isProjectDatas) {
    const std::string path = PathOf(sceneID, isProjectDatas);
    std::unique_ptr<RecordTable> table;
    if (FlatBufferHelper::Exists(path)) {
        // The same path may just have been handed over for writing, so that is finished before the
        // file is read.
        DirtyRecords::Finish();
        try {
            table = FlatBufferHelper::Load<RecordTable>(objectSerializeDatasDictKey, path);
            // A file of another kind took its place, so the one before it counts.
            if (!table && SetAside(DataFolder::path() / path))
                table = FlatBufferHelper::Load<RecordTable>(objectSerializeDatasDictKey, path);
        } catch (const std::exception& reason) {
            LogError("{} begins anew: {}", path, reason.what());
        }
    }
    // Reached without a table when there is no file, when it could not be read, or when it was of
    // another kind and nothing usable had been set aside.
    if (!table) table = CopyObjectSerializeDatas(sceneID, isProjectDatas);
    return table ? std::move(table) : std::make_unique<RecordTable>();
}

// --- Making the files agree

// Files are written one after the other, and the game may end in between. Then they contradict each other
// about what lies where. What a thing says of itself counts, and the rest is put right after it.
class Agreement {
 public:
    // Copies the pointers, not the records, so what is put right here is put right in the cached
    // tables as well. An id that occurs in two places counts as the later one has it.
    Agreement() {
        for (const EnumName& place : NamesOf(PageNumber::None)) {
            if (!FlatBufferHelper::IsPlace(place.name)) continue;
            // A place with neither a file nor a packaged world has nothing to compare, and loading
            // it would only log a warning and cache an empty table.
            if (!FlatBufferHelper::Exists(PathOf(place.name, false)) && !Packaged(place.name)) continue;
            for (const auto& [id, record] : *SavedTables::CheckOrCacheSerializeDatas(place.name))
                things_[id] = record;
        }
    }

    // The order matters. The first pass breaks up rings and clears lost owners, the second takes
    // things out of slots where they no longer are, and the third relies on a root being there.
    // Changed ids are gathered in a set, so each record is handed over once.
    void Reach() {
        for (const auto& [id, thing] : things_) PutOnFloorWhatFellOut(*thing);
        for (const auto& [id, thing] : things_) ForgetWhatLiesElsewhere(*thing);
        for (const auto& [id, thing] : things_) BeWithOwner(*thing);
        for (const std::string& id : changed_) DirtyRecords::Add(things_.at(id));
    }

    // Those first that the list has already.
    std::vector<std::string> ThingsAway(const std::vector<std::string>& list) const {
        // Keeps the order of the old list and drops what is home again. With the list b, a and the
        // things a, b, c now away, the result is b, a, c.
        std::vector<std::string> away;
        const auto add = [&](const std::string& id) {
            const SandboxObjectDataT* thing = Find(id);
            if (thing && thing->CurrentPlace != thing->BirthPlace &&
                std::ranges::find(away, id) == away.end())
                away.push_back(id);
        };
        for (const std::string& id : list) add(id);
        for (const auto& [id, thing] : things_) add(id);
        return away;
    }

 private:
    SandboxObjectDataT* Find(const std::string& id) const {
        const auto found = things_.find(id);
        return found == things_.end() ? nullptr : found->second.get();
    }
    SandboxObjectDataT* OwnerOf(const SandboxObjectDataT& thing) const {
        return Extensions::IsEmptyBelongSlotInfo(thing) ? nullptr : Find(thing.BelongSlotInfo.ObjId);
    }
    // What holds all that holds it; null when it is a ring of things that hold each other.
    const SandboxObjectDataT* RootOf(const SandboxObjectDataT& thing) const {
        const SandboxObjectDataT* at = &thing;
        // With n things, a chain without a ring reaches its root within n rounds. Two things that
        // hold each other use up all three rounds and end at null.
        for (size_t steps = 0; steps <= things_.size(); steps++) {
            const SandboxObjectDataT* owner = OwnerOf(*at);
            if (!owner) return at;
            at = owner;
        }
        return nullptr;
    }

    // Its owner is unknown, or lies in it. Floors and furniture are made with their room, known or not.
    void PutOnFloorWhatFellOut(SandboxObjectDataT& thing) {
        if (Extensions::IsEmptyBelongSlotInfo(thing)) return;
        // A known owner is kept unless the chain is a ring; an unknown one is kept only if its id
        // is of the scene. When A and B hold each other, A comes first and is put on the floor; B
        // then has A as its root and stays in it.
        if (OwnerOf(thing) ? RootOf(thing) != nullptr : IsOfScene(thing.BelongSlotInfo.ObjId)) return;
        constexpr Vec2 middleOfFloor{0, 0.5f};
        // Logged before the slot is cleared, as the owner's id is read from it.
        LogWarning("{} is found on the floor: {} is gone", thing.ObjectId, thing.BelongSlotInfo.ObjId);
        Extensions::ClearBelongSlotInfo(thing);
        thing.LocalPosition = middleOfFloor;
        changed_.insert(thing.ObjectId);
    }

    void ForgetWhatLiesElsewhere(SandboxObjectDataT& thing) {
        const size_t left = std::erase_if(thing.SlotObjects, [&](const std::string& id) {
            const SandboxObjectDataT* held = Find(id);
            // Comparing addresses is enough, since things_ has one record for an id and OwnerOf
            // looks it up there.
            return !held || OwnerOf(*held) != &thing;
        });
        if (left > 0) changed_.insert(thing.ObjectId);
    }

    void BeWithOwner(SandboxObjectDataT& thing) {
        SandboxObjectDataT* owner = OwnerOf(thing);
        if (!owner) return;
        // The thing's own word counts, so an owner that doesn't list it gets it added.
        if (std::ranges::find(owner->SlotObjects, thing.ObjectId) == owner->SlotObjects.end()) {
            owner->SlotObjects.push_back(thing.ObjectId);
            changed_.insert(owner->ObjectId);
        }
        // RootOf can't be null here, because the first pass has broken the rings. If a cup says
        // "P003" but lies in a bag that is in "P004", the cup is moved to "P004". The root has no
        // known owner, so its own place is left as it is.
        const std::string& place = RootOf(thing)->CurrentPlace;
        if (thing.CurrentPlace == place) return;
        thing.CurrentPlace = place;
        changed_.insert(thing.ObjectId);
    }

    std::map<std::string, SandboxObjectDataPtr> things_;
    std::set<std::string> changed_;
};

std::string ForeignObjectsPath() { return PathOf("Global", false); }

void PutRight() {
    Agreement agreement;
    agreement.Reach();
    std::vector<std::string> saved;
    if (FlatBufferHelper::Exists(ForeignObjectsPath())) {
        try {
            saved = *FlatBufferHelper::Load<std::vector<std::string>>(FlatBufferHelper::foreignObjectListKey,
                                                                      ForeignObjectsPath());
        } catch (const std::exception& reason) {
            // No reason to stop: with an empty list ThingsAway still finds everything from the
            // records, and only the old order is lost.
            LogError("What is away from home is found by its records: {}", reason.what());
        }
    }
    // Comes after Reach, which may have changed the CurrentPlace that decides what is away.
    foreignObjects = agreement.ThingsAway(saved);
}

}  // namespace

// The table stays owned here, and the pointer is good until Forget. Unknown names are turned away
// first, so that they leave no entry in the map.
RecordTable* SavedTables::CheckOrCacheSerializeDatas(std::string_view sceneID, bool isProjectDatas) {
    if (!FlatBufferHelper::IsPlace(sceneID)) return nullptr;
    if (!std::exchange(isPutRight, true)) PutRight();
    std::unique_ptr<RecordTable>& table = tables[PathOf(sceneID, isProjectDatas)];
    if (!table) table = Load(sceneID, isProjectDatas);
    return table.get();
}

std::vector<std::string>& SavedTables::GetForeignObjectList() {
    if (!std::exchange(isPutRight, true)) PutRight();
    return foreignObjects;
}

FlatBufferHelper::Part SavedTables::Pack(std::string_view sceneID, const RecordTable& table) {
    return FlatBufferHelper::Pack(objectSerializeDatasDictKey, table, PathOf(sceneID, false));
}

// Takes the list as it stands. It is filled by PutRight, which runs on the first call of
// GetForeignObjectList or CheckOrCacheSerializeDatas.
FlatBufferHelper::Part SavedTables::PackForeignObjectList() {
    return FlatBufferHelper::Pack(FlatBufferHelper::foreignObjectListKey, foreignObjects,
                                  ForeignObjectsPath());
}

// Asks for the file alone: a table in memory or a packaged world doesn't count.
bool SavedTables::ExistObjectSerializeDatas(std::string_view sceneID, bool isProjectDatas) {
    return FlatBufferHelper::Exists(PathOf(sceneID, isProjectDatas));
}

// Copies the file from the disk, not the table in memory, so changes that are not written yet are
// not in it. Without a saved file the packaged one stays untouched.
void SavedTables::CopyObjectSerializeDatasToProject(std::string_view sceneID) {
    const std::filesystem::path from = DataFolder::path() / PathOf(sceneID, false),
                                to = Resources::folder() / PathOf(sceneID, true);
    Log("TempDataPath:{}\nSaveDataPath:{}", from.string(), to.string());
    std::error_code error;
    std::filesystem::create_directories(to.parent_path(), error);
    if (const std::optional<std::string> bytes = ReadFile(from)) WriteFile(to, *bytes);
}

// Pointers to tables that were given out before dangle after this. Clearing isPutRight makes the
// next access compare the files anew.
void SavedTables::Forget() {
    tables.clear();
    foreignObjects.clear();
    isPutRight = false;
}

}  // namespace game::Sandbox
