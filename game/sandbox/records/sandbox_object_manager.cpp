#include "game/sandbox/records/sandbox_object_manager.h"

#include <algorithm>

#include "engine/scene/template.h"
#include "game/frame/helpers/utilities.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/records/extensions.h"

namespace game::Sandbox {

namespace {

PageNumber scene = PageNumber::None;
std::vector<SandboxObject*> living;

}  // namespace

PageNumber SandboxObjectManager::currentScene() { return scene; }
void SandboxObjectManager::currentScene(PageNumber page) { scene = page; }
const std::string& SandboxObjectManager::currentSceneID() {
    static std::string id;
    return id = NameOf(scene);
}

void SandboxObjectManager::AddObject(SandboxObject& obj) { living.push_back(&obj); }
void SandboxObjectManager::RemoveObject(const SandboxObject& obj) { std::erase(living, &obj); }
std::vector<SandboxObject*> SandboxObjectManager::objects() { return living; }
void SandboxObjectManager::ClearObjects() { living.clear(); }

SandboxObject* SandboxObjectManager::FindObject(std::string_view objID) {
    for (SandboxObject* each : living)
        if (Extensions::UpdateObjectId(each->objectSerializeInfo()) == objID) return each;
    return nullptr;
}

SandboxObject* SandboxObjectManager::CreateObject(std::string_view path, SceneObject* parent) {
    const auto made = Utilities::LoadByRelativePath<Template>(path);
    SceneObject* object = made ? made->Make(parent) : nullptr;
    return object ? object->Get<SandboxObject>() : nullptr;
}

void SandboxObjectManager::MarkObjectCreatedType(SandboxObject&, CreatedType) {}
void SandboxObjectManager::SerializeObjectAndBehaviour(SandboxObject&, bool, bool) {}
void SandboxObjectManager::SetObjectDirty(SandboxObject&) {}
void SandboxObjectManager::SetDirty(const SandboxObjectDataPtr&) {}
void SandboxObjectManager::CheckDirtyObjectsAndWriteFile(bool) {}
void SandboxObjectManager::FinishWriting() {}

SandboxObjectDataPtr SandboxObjectManager::DownloadData(std::string_view, bool) { return {}; }
std::vector<SandboxObjectDataPtr> SandboxObjectManager::LoadSceneObjectSerializeDatas(std::string_view,
                                                                                      bool) {
    return {};
}
std::vector<SandboxObjectDataPtr> SandboxObjectManager::LoadHumanSerializeDatas() { return {}; }
std::vector<SandboxObjectDataPtr> SandboxObjectManager::LoadPetSerializeDatas() { return {}; }
SandboxObjectDataPtr SandboxObjectManager::GetRootObjectSerializeData(std::string_view) { return {}; }
bool SandboxObjectManager::IsInNpcHand(std::string_view) { return false; }
const std::vector<std::string>& SandboxObjectManager::GetForeignObjectList() {
    static const std::vector<std::string> none;
    return none;
}

SandboxObject* SandboxObjectManager::DeserializeObjectAndBehaviour(std::string_view, SandboxObject*) {
    return nullptr;
}
void SandboxObjectManager::DeserializeObjectAndBehaviourFromChildToParent(std::string_view, Restored&) {}
SandboxObject* SandboxObjectManager::DeserializeObjectAndBehaviourFromParentToChild(std::string_view,
                                                                                    SandboxObject*,
                                                                                    Restored&) {
    return nullptr;
}

void SandboxObjectManager::ResetObjectData(SandboxObject&, bool, bool) {}
void SandboxObjectManager::ResetData(const SandboxObjectDataPtr&, bool) {}
void SandboxObjectManager::CheckResetObjectDatas() {}
void SandboxObjectManager::ResetAllData() {}

}  // namespace game::Sandbox
