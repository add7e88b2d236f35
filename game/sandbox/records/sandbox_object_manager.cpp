#include "game/sandbox/records/sandbox_object_manager.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <filesystem>
#include <limits>
#include <utility>

#include <glm/geometric.hpp>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/template.h"
#include "engine/storage/data_folder.h"
#include "game/frame/helpers/utilities.h"
#include "game/painting/doodling_data.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/behaviours/sight.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/dirty_records.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/saved_tables.h"

namespace game::Sandbox {

namespace {

PageNumber scene = PageNumber::None;
std::vector<Ref<SandboxObject>> living;
// Those that are reset when the page goes, and whether they go back to how the game came.
std::vector<std::pair<SandboxObjectDataPtr, bool>> pendingResets;

const std::string& OwnerIdOf(const SandboxObjectDataT& record) { return record.BelongSlotInfo.ObjId; }

// As the thing has it that lives, or else as the files do. Null when there is none.
SandboxObjectDataPtr NewestRecord(std::string_view objID) {
    const SandboxObject* live = SandboxObjectManager::FindObject(objID);
    return live ? live->sharedRecord() : SandboxObjectManager::DownloadData(objID, false);
}

bool Holds(const SandboxObjectDataT& owner, const std::string& id) {
    return std::ranges::find(owner.SlotObjects, id) != owner.SlotObjects.end();
}

// What a thing holds, and what lies in that, is where the thing is.
void HandOnPlace(const SandboxObjectDataT& owner, int depth = 0) {
    constexpr int deepest = 20;
    if (depth > deepest) return;
    for (const std::string& id : owner.SlotObjects) {
        const SandboxObjectDataPtr held = NewestRecord(id);
        if (!held) continue;
        if (held->CurrentPlace != owner.CurrentPlace) {
            held->CurrentPlace = owner.CurrentPlace;
            SandboxObjectManager::SetDirty(held);
        }
        HandOnPlace(*held, depth + 1);
    }
}

void UpdateObjectBelongData(SandboxObject& obj, bool forcePlaceToBirth) {
    SandboxObjectDataT& record = obj.objectSerializeInfo();
    const SandboxSlot* slot = obj.belongSlot.get();
    const SandboxObject* owner = slot ? slot->sandboxObject() : nullptr;
    const int64_t before = record.BelongSlotInfo.Timestamp;
    Extensions::ClearBelongSlotInfo(record);
    if (!forcePlaceToBirth && owner && owner != &obj && owner->serializable) {
        SandboxObjectDataT& ownerRecord = owner->objectSerializeInfo();
        if (ownerRecord.Path.empty()) LogError("所属物品Path为空：\n{}", owner->object().path());
        record.BelongSlotInfo = {.ObjId = Extensions::UpdateObjectId(ownerRecord),
                                 .SlotId = slot->object().name()};
        if (obj.currentBehaviour) record.BelongSlotInfo.BehaviourType = obj.currentBehaviour->type().name;
    }
    // Nobody has put down who only stepped aside.
    record.BelongSlotInfo.Timestamp = obj.hasSteppedAside() ? before : SandboxObjectManager::Timestamp();

    if (forcePlaceToBirth) {
        record.LocalPosition = Vec2(0, 0);
        record.CurrentPlace = record.BirthPlace;
    } else {
        record.LocalPosition = obj.localPosition();
        record.CurrentPlace =
            owner ? owner->objectSerializeInfo().CurrentPlace : SandboxObjectManager::currentSceneID();
    }
    Log("UpdateObjectBelongData CurrentPlace:{}", record.CurrentPlace);
}

// People, pets, and what they wore on the first day stay where they are when they are reset.
bool CameWithSomebody(const SandboxObjectDataT& record) {
    return record.BirthPlace == "Human" || record.BirthPlace == "Pet";
}

bool LiesOnFloor(const SandboxObjectDataT& record) {
    return Extensions::IsEmptyBelongSlotInfo(record) ||
           record.BelongSlotInfo.BehaviourType == "Sandbox.SandboxBehaviourGround";
}

// Where a thing is found when what held it can't be made: on the floor where that stood.
Vec2 PlaceOnFloor(const SandboxObjectDataPtr& thing) {
    constexpr Vec2 middle{0, 0.5f};
    for (const SandboxObjectDataPtr& each : SandboxObjectManager::WithOwners(thing)) {
        const Vec2 place = each->LocalPosition.value_or(middle);
        // Furniture may have hung on a wall.
        if (each->CreatedType == CreatedType::Scene) return {place.x, std::min(place.y, middle.y)};
        if (LiesOnFloor(*each)) return place;
    }
    return middle;
}

// The same, but beside all that lies there already: nobody looks for a thing below another one.
Vec2 FreePlaceOnFloor(const SandboxObjectDataPtr& thing) {
    Vec2 place = PlaceOnFloor(thing);
    auto others = SandboxObjectManager::LoadSceneObjectSerializeDatas(thing->CurrentPlace, false);
    for (const std::string& guest : SandboxObjectManager::GetForeignObjectList())
        others.push_back(SandboxObjectManager::DownloadData(guest, false));
    std::vector<Vec2> taken;
    for (const SandboxObjectDataPtr& each : others)
        if (each && each != thing && each->CurrentPlace == thing->CurrentPlace && each->LocalPosition &&
            each->CreatedType != CreatedType::Scene && LiesOnFloor(*each))
            taken.push_back(*each->LocalPosition);
    // Towards the middle of the room, and beyond.
    constexpr float width = 0.9f;
    const float step = place.x > 0 ? -width : width;
    while (std::ranges::any_of(taken, [&](Vec2 there) { return glm::distance(there, place) < width * 0.9f; }))
        place.x += step;
    return place;
}

void SaveOwner(const SandboxObjectDataPtr& owner) {
    if (SandboxObject* live = SandboxObjectManager::FindObject(Extensions::UpdateObjectId(*owner))) {
        SandboxObjectManager::SetObjectDirty(*live);
    } else {
        SandboxObjectManager::SetDirty(owner);
    }
}

// Moves a thing from the list of what the one holds to that of the other.
void CheckAndUpdateBelongObjectData(SandboxObjectDataT& objInfo, const std::string& oldBelongObjID,
                                    const std::string& newBelongObjID) {
    const std::string& id = Extensions::UpdateObjectId(objInfo);
    if (oldBelongObjID == newBelongObjID) return;
    Log("BelongObjChanged:{}\nOldBelongObjID:{}\nNewBelongObjID:{}", id, oldBelongObjID, newBelongObjID);
    const SandboxObjectDataPtr before = oldBelongObjID.empty() ? nullptr : NewestRecord(oldBelongObjID),
                               now = newBelongObjID.empty() ? nullptr : NewestRecord(newBelongObjID);
    if (before && std::erase(before->SlotObjects, id) > 0) SaveOwner(before);
    if (now && !Holds(*now, id)) {
        now->SlotObjects.push_back(id);
        SaveOwner(now);
    }
}

// Brings the table of its birth place up to date, and answers the record there. Null when it is gone from
// there, or has no place in any.
SandboxObjectDataPtr UploadData(const SandboxObjectDataT& objInfo) {
    RecordTable* table = SavedTables::CheckOrCacheSerializeDatas(objInfo.BirthPlace);
    if (objInfo.Path.empty() || !table) {
        LogError("物品Path为空：\n{}", objInfo.ObjectId);
        return nullptr;
    }
    if (objInfo.IsDestroyed) {
        if (table->ContainsKey(objInfo.ObjectId)) table->Remove(objInfo.ObjectId);
        Log("DeleteObjectSerializeData:{}", objInfo.ObjectId);
        return nullptr;
    }
    if (!table->ContainsKey(objInfo.ObjectId))
        table->Add(objInfo.ObjectId, std::make_shared<SandboxObjectDataT>());
    const SandboxObjectDataPtr& cached = *table->TryGetValue(objInfo.ObjectId);
    Extensions::CopyFrom(*cached, objInfo, true);
    return cached;
}

std::vector<SandboxObjectDataPtr> RecordsOfVariety(std::string_view sceneID, std::string_view variety) {
    std::vector<SandboxObjectDataPtr> records =
        SandboxObjectManager::LoadSceneObjectSerializeDatas(sceneID, false);
    std::erase_if(records, [&](const SandboxObjectDataPtr& each) { return each->Variety != variety; });
    return records;
}

void EmptyFolder(std::string_view name) {
    if (DataFolder::path().empty()) return;
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(DataFolder::path() / name, error)) {
        std::filesystem::remove_all(entry.path(), error);
        if (error) LogError("{} can't be deleted: {}", entry.path().string(), error.message());
    }
}

}  // namespace

PageNumber SandboxObjectManager::currentScene() { return scene; }
void SandboxObjectManager::currentScene(PageNumber page) { scene = page; }
const std::string& SandboxObjectManager::currentSceneID() {
    static std::string id;
    return id = NameOf(scene);
}

// --- The living things

void SandboxObjectManager::AddObject(SandboxObject& obj) { living.emplace_back(obj); }
void SandboxObjectManager::RemoveObject(const SandboxObject& obj) { std::erase(living, &obj); }
std::vector<SandboxObject*> SandboxObjectManager::objects() {
    std::vector<SandboxObject*> all;
    for (const Ref<SandboxObject>& each : living)
        if (each) all.push_back(each.get());
    return all;
}
void SandboxObjectManager::ClearObjects() { living.clear(); }

SandboxObject* SandboxObjectManager::FindObject(std::string_view objID) {
    // It may be the outdated id of one of them.
    const std::string wanted(objID);
    for (const Ref<SandboxObject>& each : living) {
        // One that goes may already have a successor.
        if (!each || each->object().leaving()) continue;
        SandboxObjectDataT& record = each->objectSerializeInfo();
        if (wanted.starts_with(record.Path) && Extensions::UpdateObjectId(record) == wanted)
            return each.get();
    }
    return nullptr;
}

SandboxObject* SandboxObjectManager::CreateObject(std::string_view path, SceneObject* parent) {
    const auto made = Utilities::LoadByRelativePath<Template>(path);
    SceneObject* object = made ? made->Make(parent) : nullptr;
    return object ? object->Get<SandboxObject>() : nullptr;
}

void SandboxObjectManager::MarkObjectCreatedType(SandboxObject& obj, CreatedType createdType) {
    if (createdType != CreatedType::Preset && createdType != CreatedType::New)
        return LogError("物品不能被标记为:{}", NameOf(createdType));
    SandboxObjectDataT& record = obj.objectSerializeInfo();
    if (record.CreatedType != CreatedType::None) return LogError("物品已经被标记过");
    record.CreatedType = createdType;
    record.BirthPlace = record.CurrentPlace = currentSceneID();
    int highest = -1;
    for (const SandboxObjectDataPtr& each : LoadSceneObjectSerializeDatas(currentSceneID(), false))
        if (each->Path == record.Path) highest = std::max(highest, each->Number);
    record.Number = highest + 1;
    SetObjectDirty(obj);
}

// --- Saving

int64_t SandboxObjectManager::Timestamp() {
    using namespace std::chrono;
    static const duration<double> start = Clock::Date().time_since_epoch() - duration<double>(Clock::Now());
    return std::llrint((start.count() + Clock::Now()) * 1000);
}

void SandboxObjectManager::SerializeObjectAndBehaviour(SandboxObject& obj, bool updateObjectBelongData,
                                                       bool forcePlaceToBirth) {
    obj.Serialize();
    if (updateObjectBelongData) {
        SandboxObjectDataT& record = obj.objectSerializeInfo();
        const std::string before = OwnerIdOf(record);
        UpdateObjectBelongData(obj, forcePlaceToBirth);
        CheckAndUpdateBelongObjectData(record, before, OwnerIdOf(record));
        HandOnPlace(record);
    }
    SetObjectDirty(obj);
}

void SandboxObjectManager::SetObjectDirty(SandboxObject& obj) {
    const SandboxObject* owner = obj.belongSlot ? obj.belongSlot->sandboxObject() : nullptr;
    if (owner && owner->objectSerializeInfo().CreatedType == CreatedType::None) {
        return LogWarning("物品不能保存：所属物品CreatedType为None\n{}",
                          Extensions::UpdateObjectId(obj.objectSerializeInfo()));
    }
    SetDirty(obj.sharedRecord());
}

void SandboxObjectManager::SetDirty(const SandboxObjectDataPtr& objInfo) {
    const std::string& id = Extensions::UpdateObjectId(*objInfo);
    if (!objInfo->Serializable) return Log("物品不能保存：False\n{}", id);
    if (objInfo->CreatedType == CreatedType::None)
        return LogWarning("物品不能保存：所属物品CreatedType为None\n{}", id);
    if (!FlatBufferHelper::IsPlace(objInfo->CurrentPlace))
        return LogWarning("物品不能保存,currentPlace为空：True\n{}", id);
    const SandboxObjectDataPtr cached = UploadData(*objInfo);
    DirtyRecords::Add(cached ? cached : objInfo);
}

void SandboxObjectManager::CheckDirtyObjectsAndWriteFile(bool copyToProject) {
    DirtyRecords::Write();
    if (!copyToProject) return;
    FinishWriting();
    for (const EnumName& place : NamesOf(PageNumber::None))
        if (SavedTables::ExistObjectSerializeDatas(place.name, false))
            SavedTables::CopyObjectSerializeDatasToProject(place.name);
}

void SandboxObjectManager::FinishWriting() { DirtyRecords::Finish(); }

// --- Reading

SandboxObjectDataPtr SandboxObjectManager::DownloadData(std::string_view objID, bool isLoadFromProject) {
    Log("DownloadData:{}\nIsLoadFromProject:{}", objID, isLoadFromProject ? "True" : "False");
    RecordTable* table =
        SavedTables::CheckOrCacheSerializeDatas(Extensions::BirthPlaceOf(objID), isLoadFromProject);
    const SandboxObjectDataPtr* record = table ? table->TryGetValue(std::string(objID)) : nullptr;
    return record ? *record : nullptr;
}

std::vector<SandboxObjectDataPtr> SandboxObjectManager::LoadSceneObjectSerializeDatas(
    std::string_view sceneID, bool isProjectDatas) {
    std::vector<SandboxObjectDataPtr> records;
    if (const RecordTable* table = SavedTables::CheckOrCacheSerializeDatas(sceneID, isProjectDatas)) {
        for (const auto& [id, record] : *table) records.push_back(record);
    } else {
        LogError("加载初始场景数据失败:{}", sceneID);
    }
    return records;
}

std::vector<SandboxObjectDataPtr> SandboxObjectManager::LoadHumanSerializeDatas() {
    return RecordsOfVariety("Human", "Adult");
}
std::vector<SandboxObjectDataPtr> SandboxObjectManager::LoadPetSerializeDatas() {
    return RecordsOfVariety("Pet", "Pet");
}

SandboxObjectDataPtr SandboxObjectManager::GetRootObjectSerializeData(std::string_view objID) {
    SandboxObjectDataPtr root;
    Restored met;
    for (std::string id(objID); met.insert(id).second;) {
        const SandboxObjectDataPtr record = DownloadData(id, false);
        if (!record) return root;
        root = record;
        if (Extensions::IsEmptyBelongSlotInfo(*record) || OwnerIdOf(*record) == id) return root;
        id = OwnerIdOf(*record);
    }
    LogError("GetRootObjectSerializeData循环引用:{}", objID);
    return root;
}

std::vector<SandboxObjectDataPtr> SandboxObjectManager::WithOwners(SandboxObjectDataPtr thing) {
    std::vector<SandboxObjectDataPtr> all;
    while (thing && std::ranges::find(all, thing) == all.end()) {
        all.push_back(thing);
        const bool isFree = Extensions::IsEmptyBelongSlotInfo(*thing);
        thing = isFree ? nullptr : DownloadData(OwnerIdOf(*thing), false);
    }
    return all;
}

bool SandboxObjectManager::IsInNpcHand(std::string_view objID) {
    Restored met;
    for (std::string id(objID); met.insert(id).second;) {
        const SandboxObjectDataPtr record = DownloadData(id, false);
        if (!record || Extensions::IsEmptyBelongSlotInfo(*record)) return false;
        id = OwnerIdOf(*record);
        const SandboxObjectDataPtr owner = DownloadData(id, false);
        if (owner && owner->Variety == "Adult") return true;
    }
    return false;
}

const std::vector<std::string>& SandboxObjectManager::GetForeignObjectList() {
    return SavedTables::GetForeignObjectList();
}

// --- Making things again

namespace {

// What a record names can be carried. Furniture relies on the room in which it stands; when a damaged record
// names some, it must not even wake up.
SandboxObject* CreateCarried(const std::string& path) {
    SandboxWorld* world = SandboxWorld::instance();
    SceneObject* cradle = world ? SceneObject::Create("Cradle", &world->object()) : nullptr;
    if (!cradle) return nullptr;
    cradle->active(false);
    SandboxObject* obj = SandboxObjectManager::CreateObject(path, cradle);
    const bool canBeCarried = obj && obj->configs.drag.isGiver;
    if (canBeCarried) obj->object().parent(&world->object(), Keep::Local);
    Destroy(cradle);
    return canBeCarried ? obj : nullptr;
}

// It was used up, and comes back after all that lies there: that keeps its place.
constexpr int64_t afterAllOthers = std::numeric_limits<int64_t>::max();
bool ComesBack(const SandboxObjectDataT& record) { return record.BelongSlotInfo.Timestamp == afterAllOthers; }

// Is there room for what comes back to a hand or a plate? Others may not be there again yet.
bool HasRoom(const SandboxObject& owner, const SandboxObjectDataT& thing) {
    const std::string& place = thing.BelongSlotInfo.SlotId;
    const SandboxSlot* slot = owner.FindSlot(place);
    if (!slot || slot->maxObjectCount < 0) return true;
    const auto isTaken = [&](const std::string& id) {
        const SandboxObjectDataPtr other = NewestRecord(id);
        return other && !ComesBack(*other) && other->BelongSlotInfo.SlotId == place;
    };
    return !slot->isFull() &&
           std::ranges::count_if(owner.objectSerializeInfo().SlotObjects, isTaken) < slot->maxObjectCount;
}

// What came back lies where it was, unless something hides it now. Then it is seen near by.
void Settle(SandboxObject& thing) {
    constexpr float much = 0.4f;
    const SandboxSlot* slot = thing.belongSlot.get();
    const auto* way = dynamic_cast<const LastingBehaviour*>(thing.currentBehaviour.get());
    if (way && slot && slot->slotType != SandboxSlot::SlotType::Point && Sight(thing).Now().ofThing > much) {
        const Vec2 place = Landing::FindPlace(*way, {0, 0});
        thing.localPosition(InFullSteps(thing.InverseTransformPoint(place)));
        thing.order(static_cast<int>(way->RankAt(place)));
    }
    SandboxObjectManager::SerializeObjectAndBehaviour(thing, true, false);
    if (slot) slot->SaveRow();
}

// Whoever brings its owner back into the room brings it along.
Routine BringBack(std::string id, double seconds) {
    for (;; seconds = 1) {
        co_await Seconds(seconds);
        const SandboxObjectDataPtr record = SandboxObjectManager::DownloadData(id, false);
        if (!record || !ComesBack(*record) || SandboxObjectManager::FindObject(id)) co_return;
        SandboxObject* owner = SandboxObjectManager::FindObject(OwnerIdOf(*record));
        if (!owner) co_return;
        if (!HasRoom(*owner, *record)) continue;
        SandboxObjectManager::Restored restored;
        const SandboxObject* thing =
            SandboxObjectManager::DeserializeObjectAndBehaviourFromParentToChild(id, owner, restored);
        if (thing) PunchScale(thing->object(), thing->initialLocalScale() * 0.1f, 0.2f, 10, 1);
        co_return;
    }
}

void LieFree(SandboxObject& obj, Vec2 place) {
    obj.localPosition(place);
    obj.order(OrderAtHeight(place.y));
}

// Says whether it lies in the slot again that its record tells.
bool PutBack(SandboxObject& obj, const SandboxSlotDataT& place, SandboxObject& owner) {
    BehaviourType* type = BehaviourType::Named(place.BehaviourType);
    SandboxSlot* slot = owner.FindSlot(place.SlotId);
    if (!type)
        LogError("BehaviourType为空：{}\n{}\n{}", place.ObjId, obj.objectSerializeInfo().ObjectId,
                 place.SlotId);
    if (!slot)
        LogError("所属Slot为空：{}\n{}\n{}", place.ObjId, obj.objectSerializeInfo().ObjectId, place.SlotId);
    if (!type || !slot) return false;
    bool isBack = false;
    RunGuarded(&obj, place.BehaviourType, [&] {
        SandboxBehaviour* behaviour = SandboxBehaviourManager::GetBehaviour(*type, *slot, obj);
        if (!behaviour) return;
        behaviour->DeserializeStart();
        isBack = true;
    });
    return isBack;
}

}  // namespace

SandboxObject* SandboxObjectManager::DeserializeObjectAndBehaviour(std::string_view objID,
                                                                   SandboxObject* belongObj) {
    const SandboxObjectDataPtr saved = DownloadData(objID, false);
    if (!saved) {
        LogWarning("下载物品序列化数据失败：{}", objID);
        return nullptr;
    }
    SandboxObject* obj = FindObject(objID);
    // While it is in a hand, or on its way, its record still tells where it was before.
    if (obj && (SandboxBehaviourDrag::Of(*obj) || obj->destination)) return nullptr;
    const bool isOfScene = saved->CreatedType == CreatedType::Scene,
               comesBack = !obj && !isOfScene && ComesBack(*saved);
    if (comesBack && belongObj && !HasRoom(*belongObj, *saved)) {
        SandboxWorld::instance()->Start(BringBack(std::string(objID), 1));
        return nullptr;
    }
    if (!obj && !isOfScene) {
        obj = CreateCarried(saved->Path);
        if (!obj) {
            LogWarning("反序列化物品失败：\n{}", objID);
            return nullptr;
        }
        constexpr Vec2 outOfSight{-1000, 0};
        Extensions::CopyFrom(obj->objectSerializeInfo(), *saved, false);
        obj->localPosition(outOfSight);
    }
    if (!obj) return nullptr;

    RunGuarded(obj, "what it kept", [&] { obj->Deserialize(); });
    if (belongObj) {
        // What no longer fits is found beside its owner.
        if (!PutBack(*obj, saved->BelongSlotInfo, *belongObj) && !isOfScene)
            LieFree(*obj, obj->InverseTransformPoint(belongObj->object().worldPosition()));
    } else if (!isOfScene) {
        LieFree(*obj, comesBack ? FreePlaceOnFloor(saved) : PlaceOnFloor(saved));
    }
    // What held it may only be missing in this version of the game.
    if (comesBack && (obj->belongSlot || Extensions::IsEmptyBelongSlotInfo(*saved))) Settle(*obj);
    return obj;
}

void SandboxObjectManager::DeserializeObjectAndBehaviourFromChildToParent(std::string_view objID,
                                                                          Restored& deserialized) {
    if (!deserialized.emplace(objID).second) return;
    const SandboxObjectDataPtr saved = DownloadData(objID, false);
    if (!saved) return LogError("下载物品序列化数据失败：{}", objID);
    if (!saved->Deserializable) return Log("物品不可反序列化：\n{}", objID);
    if (!std::ranges::all_of(WithOwners(saved), [](const auto& each) { return each->Deserializable; }))
        return Log("所属物品不可反序列化：\n{}", objID);
    SandboxObject* owner = nullptr;
    if (!Extensions::IsEmptyBelongSlotInfo(*saved)) {
        const std::string& ownerId = OwnerIdOf(*saved);
        owner = FindObject(ownerId);
        if (!owner) {
            DeserializeObjectAndBehaviourFromChildToParent(ownerId, deserialized);
            owner = FindObject(ownerId);
        }
    }
    DeserializeObjectAndBehaviour(objID, owner);
}

SandboxObject* SandboxObjectManager::DeserializeObjectAndBehaviourFromParentToChild(std::string_view objID,
                                                                                    SandboxObject* belongObj,
                                                                                    Restored& deserialized) {
    if (!deserialized.emplace(objID).second) {
        LogWarning("循环引用：{}\n{}", objID,
                   belongObj ? Extensions::UpdateObjectId(belongObj->objectSerializeInfo()) : "");
        return nullptr;
    }
    SandboxObject* obj = DeserializeObjectAndBehaviour(objID, belongObj);
    if (!obj) return nullptr;
    const std::vector<std::string> held = DownloadData(objID, false)->SlotObjects;
    for (const std::string& id : held) DeserializeObjectAndBehaviourFromParentToChild(id, obj, deserialized);
    return obj;
}

// --- Forgetting

void SandboxObjectManager::ResetObjectData(SandboxObject& obj, bool resetToProjectData, bool immediate) {
    obj.isReset = true;
    if (immediate) return ResetData(obj.sharedRecord(), resetToProjectData);
    std::erase_if(pendingResets, [&](const auto& each) { return each.first == obj.sharedRecord(); });
    pendingResets.emplace_back(obj.sharedRecord(), resetToProjectData);
}

void SandboxObjectManager::ResetData(const SandboxObjectDataPtr& objInfo, bool resetToProjectData) {
    const std::string owner = OwnerIdOf(*objInfo), id = Extensions::UpdateObjectId(*objInfo);
    const auto lieElsewhere = [&](const std::string& each) {
        const SandboxObjectDataPtr held = DownloadData(each, false);
        return !held || OwnerIdOf(*held) != id;
    };
    if (objInfo->CreatedType == CreatedType::None) {
        // It was never saved, but its owner may remember it.
        Extensions::ClearBelongSlotInfo(*objInfo);
        return CheckAndUpdateBelongObjectData(*objInfo, owner, "");
    }
    if (resetToProjectData && objInfo->CreatedType != CreatedType::New) {
        // What has no place of its own in any room comes back to where it lay last.
        const bool stays = CameWithSomebody(*objInfo);
        if (const SandboxObjectDataPtr project = stays ? nullptr : DownloadData(id, true)) {
            // What it holds stays in it, and nothing comes back by itself.
            std::vector<std::string> held = objInfo->SlotObjects;
            Extensions::CopyFrom(*objInfo, *project, true);
            std::erase_if(held, lieElsewhere);
            objInfo->SlotObjects = std::move(held);
            if (const SandboxObjectDataPtr holder = NewestRecord(OwnerIdOf(*objInfo)))
                objInfo->CurrentPlace = holder->CurrentPlace;
            HandOnPlace(*objInfo);
        } else if (!stays) {
            LogError("恢复项目数据失败，项目数据为空");
        }
        objInfo->BelongSlotInfo.Timestamp = afterAllOthers;
    } else {
        std::vector<std::string> held = objInfo->SlotObjects;
        std::erase_if(held, lieElsewhere);
        for (const std::string& each : held) {
            const SandboxObjectDataPtr thing = DownloadData(each, false);
            if (objInfo->CreatedType != CreatedType::Scene && !CameWithSomebody(*thing)) {
                ResetData(thing, resetToProjectData);
                continue;
            }
            // Furniture may go with a new version of the game; what a child put on it is found on the floor.
            // So is what has no place of its own to go back to.
            thing->LocalPosition = FreePlaceOnFloor(thing);
            Extensions::ClearBelongSlotInfo(*thing);
            SetDirty(thing);
        }
        objInfo->IsDestroyed = true;
        Extensions::ClearBelongSlotInfo(*objInfo);
    }
    CheckAndUpdateBelongObjectData(*objInfo, owner, OwnerIdOf(*objInfo));
    // It comes back to its first place in the row, and behind all that came since.
    const SandboxObjectDataPtr holder = NewestRecord(OwnerIdOf(*objInfo)),
                               first = DownloadData(OwnerIdOf(*objInfo), true);
    if (holder && std::erase(holder->SlotObjects, id) > 0) {
        const std::vector<std::string> row = first ? first->SlotObjects : std::vector<std::string>();
        const auto place = std::ranges::find(row, id);
        const auto next = std::ranges::find_if(holder->SlotObjects, [&](const std::string& each) {
            return std::ranges::find(row, each) >= place;
        });
        holder->SlotObjects.insert(next, id);
        SaveOwner(holder);
    }
    SetDirty(objInfo);
}

void SandboxObjectManager::RecoverInOwner(const SandboxObjectDataT& objInfo) {
    SandboxWorld* world = SandboxWorld::instance();
    if (!world || Extensions::IsEmptyBelongSlotInfo(objInfo)) return;
    world->Start(BringBack(objInfo.ObjectId, 5 + Random::Float(-0.5f, 0.5f)));
}

void SandboxObjectManager::CheckResetObjectDatas() {
    for (const auto& [record, resetToProjectData] : std::exchange(pendingResets, {}))
        ResetData(record, resetToProjectData);
}

void SandboxObjectManager::ResetAllData() {
    FinishWriting();
    EmptyFolder("ObjectSerializeDatas");
    EmptyFolder("P008_Doodling");
    DoodlingData::Release();
    Reload();
}

void SandboxObjectManager::Reload() {
    FinishWriting();
    DirtyRecords::Clear();
    SavedTables::Forget();
    pendingResets.clear();
}

}  // namespace game::Sandbox
