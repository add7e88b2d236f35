// Keeps what the child has made of the world: which things there are, where they lie, and how they were left.
// It alone writes the files; see SandboxScene for when.
#pragma once

#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "game/foundation/page_number.h"
#include "game/sandbox/records/sandbox_object_data.h"

namespace engine {
class SceneObject;
}

namespace game::Sandbox {

class SandboxObject;

class SandboxObjectManager {
 public:
    // Which page is built or played.
    static PageNumber currentScene();
    static void currentScene(PageNumber page);
    // Its name, which ids and files carry: "P003".
    static const std::string& currentSceneID();

    // --- The living things of the page, in the order in which they were made

    static void AddObject(SandboxObject& obj);
    static void RemoveObject(const SandboxObject& obj);
    static std::vector<SandboxObject*> objects();
    // When the page goes.
    static void ClearObjects();
    static SandboxObject* FindObject(std::string_view objID);
    // Makes one from its template. Null when there is none, or it makes no such thing.
    static SandboxObject* CreateObject(std::string_view path, SceneObject* parent);
    // Gives one that was made while the child played (New), or for the world that the game comes with
    // (Preset), its name for good. It is saved from now on.
    static void MarkObjectCreatedType(SandboxObject& obj, CreatedType createdType);

    // --- Saving

    // What everybody calls who has changed a thing. updateObjectBelongData: it was moved, or lies in another
    // slot. forcePlaceToBirth: it is sent home.
    static void SerializeObjectAndBehaviour(SandboxObject& obj, bool updateObjectBelongData,
                                            bool forcePlaceToBirth);
    // What records are dated with, in milliseconds since 1970. Within a run it never goes back.
    static int64_t Timestamp();
    // What has changed goes to the files soon.
    static void SetObjectDirty(SandboxObject& obj);
    static void SetDirty(const SandboxObjectDataPtr& objInfo);
    // Writes all that has changed.
    static void CheckDirtyObjectsAndWriteFile(bool copyToProject = false);
    // Waits until all that was handed over is on the disk.
    static void FinishWriting();

    // --- Reading

    // The record as the files have it, or as the packaged world has it; null when there is none. Who changes
    // it calls SetDirty.
    static SandboxObjectDataPtr DownloadData(std::string_view objID, bool isLoadFromProject);
    static std::vector<SandboxObjectDataPtr> LoadSceneObjectSerializeDatas(std::string_view sceneID,
                                                                           bool isProjectDatas);
    // All people and all pets, wherever they are.
    static std::vector<SandboxObjectDataPtr> LoadHumanSerializeDatas();
    static std::vector<SandboxObjectDataPtr> LoadPetSerializeDatas();
    // What holds all that holds it.
    static SandboxObjectDataPtr GetRootObjectSerializeData(std::string_view objID);
    // A thing, what holds it, what holds that, and so on, as far as it is known.
    static std::vector<SandboxObjectDataPtr> WithOwners(SandboxObjectDataPtr thing);
    // Does a person hold it, or something in which it lies?
    static bool IsInNpcHand(std::string_view objID);
    // The things that are on another page than the one where they were made.
    static const std::vector<std::string>& GetForeignObjectList();

    // --- Making things again

    using Restored = std::unordered_set<std::string>;
    // One thing, back in its owner's slot or free in the world. Null when it can't be made, or is under way.
    static SandboxObject* DeserializeObjectAndBehaviour(std::string_view objID, SandboxObject* belongObj);
    // What holds it first, then itself.
    static void DeserializeObjectAndBehaviourFromChildToParent(std::string_view objID,
                                                               Restored& deserialized);
    // Itself first, then all that it holds.
    static SandboxObject* DeserializeObjectAndBehaviourFromParentToChild(std::string_view objID,
                                                                         SandboxObject* belongObj,
                                                                         Restored& deserialized);

    // --- Forgetting

    // It was used up: made during play, it goes for good; else it goes back to how the game came.
    static void ResetObjectData(SandboxObject& obj, bool resetToProjectData, bool immediate);
    static void ResetData(const SandboxObjectDataPtr& objInfo, bool resetToProjectData);
    // Once it is gone, it comes back to its owner some seconds later, when there is room and both are here.
    static void RecoverInOwner(const SandboxObjectDataT& objInfo);
    // Those that were not immediate.
    static void CheckResetObjectDatas();
    // Puts everything back to where it was at the first start, and erases the designs.
    static void ResetAllData();
    // Reads the files anew, as the next start does. What was not yet handed over to them is lost.
    static void Reload();
};

}  // namespace game::Sandbox
