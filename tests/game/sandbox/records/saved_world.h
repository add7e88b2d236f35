// A world of cups, boxes and bags that can be left, and found again the next day.
#pragma once

#include <map>

#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/resources.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/root_data.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "tests/engine/temporary_folder.h"

namespace game::Sandbox {

namespace fs = std::filesystem;

// It lies in a box.
class LieInBox final : public SandboxBehaviour, public IBehaviourSerializable {
 public:
    bool Filt() const override { return true; }
    void OnStart(const BehaviourArgs*) override { receiver().AddObject(giver()); }
    void OnEnd() override { receiver().RemoveObject(giver(), &SandboxWorld::instance()->object()); }
    void Serialize() override {}
    void Deserialize() override {
        receiver().AddObject(giver());
        giver().localPosition(*giver().objectSerializeInfo().LocalPosition);
    }
};

class SavedWorld : public testing::Test {
 protected:
    using Manager = SandboxObjectManager;

    SavedWorld() {
        constexpr std::string_view thing = R"({
            "components": {"Engine.SortingGroup": {}, "Sandbox.SandboxObject": {"configs": {"drag": {"isGiver": true}}}},
            "children": [{"name": "Main", "components": {"Engine.BoxCollider": {}, "Sandbox.SandboxSlot": {"isMain": true}}},
                         {"name": "Inside", "components": {"Sandbox.SandboxSlot": {"maxObjectCount": -1}}}]})";
        for (const char* name : {"Cup", "Box", "Bag"})
            folder.Put("package/" + std::string(name) + ".prefab", thing);
        // For one thing only.
        std::string plate(thing);
        plate.replace(plate.find("-1"), 2, "1");
        folder.Put("package/Plate.prefab", plate);
        folder.Put("package/SettingAsset.settings", R"({"GameName": "KiteTale"})");
        Resources::Open(folder.path / "package");
        DataFolder::Open(folder.path / "data");
        // Other tests may have left theirs.
        Wake(PageNumber::P003);
    }
    ~SavedWorld() override {
        Manager::Reload();
        Manager::currentScene(PageNumber::None);
        world::Reset();
    }

    // Leaves the page as it is, and builds another one with all that is there.
    void Visit(PageNumber page) {
        Manager::CheckResetObjectDatas();
        Manager::CheckDirtyObjectsAndWriteFile();
        SandboxBehaviourManager::Clear();
        Manager::ClearObjects();
        world::Reset();
        Scenes::CreateEmpty("Page");
        SceneObject::Create("World")->Add<SandboxWorld>();
        Manager::currentScene(page);

        Manager::Restored restored;
        for (const auto& each : Manager::LoadSceneObjectSerializeDatas(Manager::currentSceneID(), false))
            if (each->CurrentPlace == Manager::currentSceneID())
                Manager::DeserializeObjectAndBehaviourFromChildToParent(each->ObjectId, restored);
        const std::vector<std::string> foreign = Manager::GetForeignObjectList();
        for (const std::string& id : foreign)
            if (Manager::DownloadData(id, false)->CurrentPlace == Manager::currentSceneID())
                Manager::DeserializeObjectAndBehaviourFromChildToParent(id, restored);
    }
    // The same on the next day.
    void Restart(PageNumber page) {
        Manager::CheckResetObjectDatas();
        Manager::CheckDirtyObjectsAndWriteFile();
        Manager::Reload();
        Visit(page);
    }

    // The same after the game was killed.
    void Wake(PageNumber page) {
        Manager::Reload();
        Visit(page);
    }

    // All save files by their names, and as they were.
    using Files = std::map<std::string, std::string>;
    fs::path saves() const { return folder.path / "data/ObjectSerializeDatas"; }
    Files Saved() const {
        Files files;
        for (const auto& entry : fs::directory_iterator(saves()))
            if (entry.is_regular_file()) files[entry.path().filename()] = ReadFile(entry.path()).value();
        return files;
    }
    void Save(const Files& files) const {
        Manager::FinishWriting();
        fs::remove_all(saves());
        for (const auto& [name, bytes] : files) folder.Put("data/ObjectSerializeDatas/" + name, bytes);
    }

    // From now on, the game comes with all that lies in the bedroom. It is the first day there.
    void BeginWithAllThatIsThere() {
        Manager::CheckDirtyObjectsAndWriteFile();
        Manager::FinishWriting();
        RootDataT packaged =
            RootDataT::DeserializeFromBinary(ReadFile(saves() / "ObjectSerializeDatas_P003.bytes").value());
        for (const SandboxObjectDataPtr& each : packaged.SandboxObjectDataList[0].SandboxObjects)
            each->CreatedType = CreatedType::Preset;
        folder.Put("package/ObjectSerializeDatas/ProjectObjectSerializeDatas_P003.bytes",
                   packaged.SerializeToBinary());
        Resources::Open(folder.path / "package");
        Manager::ResetAllData();
        Visit(PageNumber::P003);
    }
    static void UseUp(SandboxObject& thing) {
        thing.recoverOnReset = true;
        Manager::ResetObjectData(thing, true, true);
        Destroy(&thing.object());
    }

    static SandboxObject& Make(const std::string& name, Vec2 place) {
        SandboxObject& made = *Manager::CreateObject(name, &SandboxWorld::instance()->object());
        made.localPosition(place);
        Manager::MarkObjectCreatedType(made, CreatedType::New);
        Manager::SerializeObjectAndBehaviour(made, true, false);
        return made;
    }
    static void Put(SandboxObject& thing, SandboxObject& owner) {
        if (thing.currentBehaviour) thing.currentBehaviour->End();
        SandboxBehaviourManager::GetBehaviour<LieInBox>(*owner.FindSlot("Inside"), thing)->Start();
        Manager::SerializeObjectAndBehaviour(thing, true, false);
    }

    // What there is, and where: "Bag(Box(Cup)) Cup".
    static std::string Seen() {
        std::vector<std::string> free;
        for (const SandboxObject* each : Manager::objects())
            if (!each->belongSlot) free.push_back(Describe(*each));
        return Joined(free, " ");
    }

    TemporaryFolder folder;

 private:
    static std::string Describe(const SandboxObject& thing) {
        std::vector<std::string> held;
        for (const SandboxObject* each : thing.FindSlot("Inside")->objects()) held.push_back(Describe(*each));
        return thing.object().name() + (held.empty() ? "" : "(" + Joined(held, " ") + ")");
    }
    static std::string Joined(std::vector<std::string> parts, const std::string& between) {
        std::ranges::sort(parts);
        std::string all;
        for (const std::string& each : parts) all += (all.empty() ? "" : between) + each;
        return all;
    }
};

}  // namespace game::Sandbox
