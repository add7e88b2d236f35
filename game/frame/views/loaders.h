// What makes the view of a controller, and takes it away.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/ref.h"
#include "engine/motion/routine.h"

namespace engine {
class SceneObject;
}

namespace game::Framework {

using namespace engine;

class ILoader : public std::enable_shared_from_this<ILoader> {
 public:
    virtual ~ILoader() = default;

    const Ref<SceneObject>& target() const { return target_; }
    // From the end of Load to the end of Unload.
    bool isLoaded() const { return isLoaded_; }
    // Is one of the two under way?
    bool isWorking() const { return isWorking_; }

    virtual Routine Load() = 0;
    virtual Routine Unload() = 0;

 protected:
    using Getter = std::function<SceneObject*()>;

    Ref<SceneObject> target_;
    bool isLoaded_ = false, isWorking_ = false;
};

// Makes a new view from a template each time.
class ResourcesLoader final : public ILoader {
 public:
    // Without a parent, the view becomes a root of the active scene.
    explicit ResourcesLoader(std::string path = {}, Ref<SceneObject> parent = {});
    // Asks for the parent when the view is made, so that its page need not be there before.
    ResourcesLoader(std::string path, Getter parentGetter);

    std::string path;
    Getter parentGetter;

    // Asks anew when the one before has gone.
    Ref<SceneObject> parent();
    void parent(Ref<SceneObject> parent) { parent_ = std::move(parent); }

    // Stays unloaded, with a log line, when there is no such template.
    Routine Load() override;
    Routine Unload() override;

 private:
    Ref<SceneObject> parent_;
};

// Takes what stands in the scene, and leaves it there.
class ReferenceLoader final : public ILoader {
 public:
    explicit ReferenceLoader(Ref<SceneObject> target) { target_ = std::move(target); }
    explicit ReferenceLoader(Getter getter) : targetGetter(std::move(getter)) {}

    // Asked when there is no target, or no longer.
    Getter targetGetter;

    Routine Load() override;
    Routine Unload() override;
};

}  // namespace game::Framework
