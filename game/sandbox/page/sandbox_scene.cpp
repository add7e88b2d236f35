#include "game/sandbox/page/sandbox_scene.h"

#include <algorithm>
#include <map>
#include <unordered_map>
#include <utility>

#include "engine/base/log.h"
#include "engine/input/fingers.h"
#include "engine/input/keys.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "game/data/config_table.h"
#include "game/data/resources_manager.h"
#include "game/foundation/data_page.h"
#include "game/frame/buttons/homebtn.h"
#include "game/frame/helpers/lifecycle.h"
#include "game/frame/helpers/memory_watch_dog.h"
#include "game/frame/pages/transtion.h"
#include "game/sandbox/behaviours/people_limit.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/objects/renderer_clipper_manager.h"
#include "game/sandbox/objects/rough_sort.h"
#include "game/sandbox/objects/sandbox_settings.h"
#include "game/sandbox/page/game_popups.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sandbox/touch/sandbox_drag_trigger.h"

namespace game::Sandbox {

COMPONENT(SandboxScene, "Sandbox.SandboxScene");

namespace {

SceneObject* Make(std::string_view name, SceneObject* parent) {
    const auto found = PVLibraryTarnAssetBundle::ResourcesManager::Load<Template>(
        "Contents/Common/Prefabs/" + std::string(name) + ".prefab", false);
    return found ? found->Make(parent) : nullptr;
}

// Gives the curtain a frame now and then.
bool isBusy() { return Lifecycle::instance()->isBusy(); }

void Progress(float part) { DataPage::instance().progress(part); }

// Goes on in equal steps up to a part of the way.
class Steps {
 public:
    Steps(size_t count, float upTo)
        : step_((upTo - DataPage::instance().progress()) / static_cast<float>(std::max<size_t>(count, 1))) {}
    void Next() const { Progress(DataPage::instance().progress() + step_); }

 private:
    float step_;
};

}  // namespace

void SandboxScene::Initialize() {
    PBase::Initialize();
    MemoryWatchDog::CreateIfNotExist();
    MemoryWatchDog::onLowMemory = OnTrimMemory;
    SandboxObjectManager::currentScene(_currentScene);
    DataPage::instance().onWillGotoPage.Add(this, [this](PageNumber) { OnWillGotoPage(); });
    Fingers::several(true);
}

void SandboxScene::Deinitialize() {
    PBase::Deinitialize();
    DataPage::instance().onWillGotoPage.Remove(this);
}

void SandboxScene::StartGame() {
    const PageNumber page = DataPage::instance().currentPage();
    if (page == PageNumber::P003 || page == PageNumber::P004 || page == PageNumber::P005)
        onCheckDiyIsComplete();
}

// --- Building the world

Routine SandboxScene::Preload() {
    co_await PBase::Preload();
    Progress(0.05f);
    co_await MakeInterface();
    Progress(0.1f);
    co_await NameSceneObjects();
    Progress(0.15f);
    if (IPeopleCart::instance) IPeopleCart::instance->InitHumanAndPetList();
    co_await NextFrame();
    co_await RestoreObjects();
    Progress(1);
    if (RendererClipperManager* clippers = RendererClipperManager::instance()) clippers->valid = true;
}

Routine SandboxScene::MakeInterface() {
    const bool isMap = _currentScene == PageNumber::P001;
    const SceneObject* tools = Make("UI/SandboxGameUIGroup", gameUITrans());
    if (tools && isMap)
        for (const char* name : {"FacialExpressionFrame", "NpcListButton"}) Destroy(tools->FindBelow(name));
    const SceneObject* rim = Make("UI/SandboxAnchorUIGroup", anchorUITrans());
    if (rim && isMap) rim->NeedBelow<Homebtn>().SetStyle(false);
    co_await NextFrame();
}

Routine SandboxScene::NameSceneObjects() {
    if (_currentScene != PageNumber::P001 && gameTrans())
        Make("SandboxScrollListNpc", gameTrans()->FindChild("AnchorWorld"));
    // Who is switched off would never be ready.
    co_await Until([] {
        return std::ranges::all_of(SandboxObjectManager::objects(), [](const SandboxObject* each) {
            return each->isLoaded() || !each->object().activeInScene();
        });
    });

    // From left to right, so that everything has the same number tomorrow.
    std::vector<SandboxObject*> sorted = SandboxObjectManager::objects();
    RoughSort(sorted, [](const SandboxObject* a, const SandboxObject* b) {
        const Vec2 one = a->object().worldPosition(), other = b->object().worldPosition();
        const int right = RoughDifference(one.x, other.x);
        return (right != 0 ? right : RoughDifference(one.y, other.y)) < 0;
    });
    std::unordered_map<std::string, int> objCountDict;
    const std::vector<Ref<SandboxObject>> things(sorted.begin(), sorted.end());
    for (const Ref<SandboxObject>& each : things) {
        if (isBusy()) co_await NextFrame();
        if (!each) continue;
        const std::string name = each->object().name();
        if (each->configs.drag.isGiver) LogError("初始场景中有可拖拽的物品：\n{}", name);
        if (each->configs.hold.isGiver) LogError("初始场景中有可手持的物品：\n{}", name);

        SandboxObjectDataT& record = each->objectSerializeInfo();
        record.CreatedType = CreatedType::Scene;
        record.BirthPlace = currentSceneID();
        const int count = ++objCountDict[record.Path];
        if (count > 1) Log("同种物品:{}\n{}", name, record.Path);
        record.Number = -count;

        const std::string id = Extensions::UpdateObjectId(record);
        if (const SandboxObjectDataPtr saved = SandboxObjectManager::DownloadData(id, false)) {
            Extensions::CopyFrom(record, *saved, false);
        } else {
            Log("从项目数据中下载序列化数据失败,上传当前数据:{}", id);
            SandboxObjectManager::SerializeObjectAndBehaviour(*each, true, false);
        }
    }
}

Routine SandboxScene::RestoreObjects() {
    SandboxObjectManager::Restored restored;
    auto records = SandboxObjectManager::LoadSceneObjectSerializeDatas(currentSceneID(), false);
    // Those that no longer stand in the scene's file go first, and leave what lay on them.
    for (const SandboxObjectDataPtr& record : records)
        if (record->CreatedType == CreatedType::Scene &&
            !SandboxObjectManager::FindObject(Extensions::UpdateObjectId(*record)))
            SandboxObjectManager::ResetData(record, false);

    std::erase_if(records, [&](const SandboxObjectDataPtr& each) {
        return each->CurrentPlace != currentSceneID() || each->IsDestroyed;
    });
    for (const std::string& id : GuestIds())
        if (const SandboxObjectDataPtr guest = SandboxObjectManager::DownloadData(id, false))
            records.push_back(guest);
    // Furniture, then what lies on it, then what that holds, which would bring it back too early: what was
    // put there last is in front again, wherever it was born.
    std::multimap<std::pair<size_t, int64_t>, SandboxObjectDataPtr> sorted;
    for (const SandboxObjectDataPtr& each : records) {
        const bool isFurniture = each->CreatedType == CreatedType::Scene;
        const size_t depth = isFurniture ? 0 : SandboxObjectManager::WithOwners(each).size();
        sorted.emplace(std::pair(depth, isFurniture ? 0 : each->BelongSlotInfo.Timestamp), each);
    }
    const Steps steps(sorted.size(), 1);
    for (const auto& [when, record] : sorted) {
        if (isBusy()) co_await NextFrame();
        if (!record->IsDestroyed)
            SandboxObjectManager::DeserializeObjectAndBehaviourFromChildToParent(
                Extensions::UpdateObjectId(*record), restored);
        steps.Next();
    }
}

namespace {

void AddWithContents(const std::string& id, std::vector<std::string>& ids) {
    if (std::ranges::find(ids, id) != ids.end())
        return Log("初始化从其它场景转移过来的物品 重复数据：{}", id);
    ids.push_back(id);
    if (const SandboxObjectDataPtr record = SandboxObjectManager::DownloadData(id, false))
        for (const std::string& held : record->SlotObjects) AddWithContents(held, ids);
}

}  // namespace

std::vector<std::string> SandboxScene::GuestIds() const {
    std::vector<std::string> guests;
    for (const std::string& id : SandboxObjectManager::GetForeignObjectList()) {
        const SandboxObjectDataPtr record = SandboxObjectManager::DownloadData(id, false);
        if (record && record->CurrentPlace == currentSceneID()) AddWithContents(id, guests);
    }
    return guests;
}

// --- Writing it down

void SandboxScene::OnWillGotoPage() {
    LeaveWorld();
    SandboxBehaviourManager::Clear();
    SandboxObjectManager::ClearObjects();
}

void SandboxScene::OnQuit() { LeaveWorld(); }

void SandboxScene::LeaveWorld() {
    for (SandboxDragTrigger* trigger : Scenes::FindAll<SandboxDragTrigger>()) trigger->LetGo();
    onLeave();
    for (SandboxObject* thing : SandboxObjectManager::objects()) {
        if (!thing->destination) continue;
        thing->fall.Kill();
        thing->localPosition(*std::exchange(thing->destination, {}));
        // Where it goes may be in a row with others.
        if (auto* way = dynamic_cast<IBehaviourSerializable*>(thing->currentBehaviour.get())) {
            way->Serialize();
        } else {
            SandboxObjectManager::SerializeObjectAndBehaviour(*thing, true, false);
        }
    }
    SandboxObjectManager::CheckResetObjectDatas();
    SandboxObjectManager::CheckDirtyObjectsAndWriteFile(false);
    SandboxObjectManager::FinishWriting();
}

void SandboxScene::OnWillQuitApplication() { SandboxObjectManager::CheckDirtyObjectsAndWriteFile(false); }

void SandboxScene::OnFocusChanged(bool isFocus) {
    if (!isFocus) SandboxObjectManager::CheckDirtyObjectsAndWriteFile(false);
}

// --- Low memory

void SandboxScene::OnTrimMemory() {
    LogError("Use over {}% Memory. Current: {}MB. Total: {}MB", MemoryWatchDog::overLimit * 100,
             MemoryWatchDog::curUsedMemory, MemoryWatchDog::systemMemory);
    Resources::ReleaseUnused();
    SandboxSettings::isLowMemoryMode = true;
    if (!Fingers::all().empty() || Keys::AnyHeld()) return;
    // Not before a page was left for the first time, and not twice at once.
    const auto& popup = UIPopupLowMemory::instance();
    const auto request = popup->operation();
    if (request && request->operationType != Framework::OperationType::Present)
        popup->Present(Transtion::UIPopupScaleIn);
}

// --- For those who make the world

namespace {

bool MayEdit() {
    const bool isEdited = SandboxSettings::isEditSandboxDataMode();
    if (!isEdited) LogError("不是数据编辑模式");
    return isEdited;
}

// Gives all records whose path names a row its place in the list.
template <class Table>
void TakeOrderFrom(const std::vector<SandboxObjectDataPtr>& records, std::string_view prefix) {
    for (const auto& row : Table::Instance()->Lis())
        for (const SandboxObjectDataPtr& record : records) {
            const auto place = static_cast<double>(row->Sort);
            if (record->Path.find(std::string(prefix) + row->key) == std::string::npos ||
                record->ListPriority == place)
                continue;
            record->ListPriority = place;
            Log("UpdateHumanAndPetListPriority:{}\n{}", Extensions::UpdateObjectId(*record), place);
            SandboxObjectManager::SetDirty(record);
        }
}

}  // namespace

void SandboxScene::UpdateHumanAndPetListPriority() {
    if (!MayEdit()) return;
    TakeOrderFrom<DressOutfitByte>(SandboxObjectManager::LoadHumanSerializeDatas(), "");
    TakeOrderFrom<PetInfoTemplateByte>(SandboxObjectManager::LoadPetSerializeDatas(), "Pet/");
}

void SandboxScene::CopyObjectSerializeDatasToProject() {
    if (MayEdit()) SandboxObjectManager::CheckDirtyObjectsAndWriteFile(true);
}

}  // namespace game::Sandbox
