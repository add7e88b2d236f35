/*
 * Two ways for a controller to get its view: one makes it from a template and destroys it, the
 * other takes an existing object and leaves it alone. Load and Unload each wait a frame, with
 * isWorking_ set meanwhile.
 */
#include "game/frame/views/loaders.h"

#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "game/frame/helpers/utilities.h"

namespace game::Framework {

ResourcesLoader::ResourcesLoader(std::string itsPath, Ref<SceneObject> parent)
    : path(std::move(itsPath)), parent_(std::move(parent)) {}

ResourcesLoader::ResourcesLoader(std::string itsPath, Getter getter)
    : path(std::move(itsPath)), parentGetter(std::move(getter)) {}

Ref<SceneObject> ResourcesLoader::parent() {
    if (!parent_ && parentGetter) parent_ = parentGetter();
    return parent_;
}

Routine ResourcesLoader::Load() {
    isWorking_ = true;
    const auto found = Utilities::LoadByRelativePath<Template>(path);
    if (!found) LogError("ResourcesLoader Load Faild:{}", path);
    co_await NextFrame();
    // The parent is asked for only after the wait, and a target that is still there is not made
    // twice.
    if (found && !target_) target_ = found->Make(parent().get());
    isLoaded_ = bool(target_);
    isWorking_ = false;
}

Routine ResourcesLoader::Unload() {
    isWorking_ = true;
    Destroy(target_);
    target_ = nullptr;
    co_await NextFrame();
    isLoaded_ = isWorking_ = false;
}

Routine ReferenceLoader::Load() {
    isWorking_ = true;
    co_await NextFrame();
    if (!target_ && targetGetter) target_ = targetGetter();
    // Set even when no target was found, unlike in ResourcesLoader, so check target() as well.
    isLoaded_ = true;
    isWorking_ = false;
}

Routine ReferenceLoader::Unload() {
    isWorking_ = true;
    co_await NextFrame();
    isLoaded_ = isWorking_ = false;
}

}  // namespace game::Framework
