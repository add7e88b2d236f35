/*
 * Keeps component singletons under one object, "Boot", that outlives scene changes, and clears
 * away surplus copies. Make gives a new singleton a child object of its own there. A surplus copy
 * takes its parent object along only when nothing else is known to share that parent.
 */
#include "game/foundation/singletons.h"

#include <algorithm>
#include <vector>

#include "engine/base/log.h"

namespace game {

// "Weather" for "Sky.Weather".
static std::string ShortName(const ComponentType& type) { return type.name.substr(type.name.rfind('.') + 1); }

SceneObject* AnyMonoSingleton::Boot() {
    static Ref<SceneObject> boot;
    if (!boot) boot = Scenes::Find("Boot");
    if (!boot) boot = SceneObject::Create("Boot");
    // Done on every call, so a "Boot" that came with a scene is kept as well.
    if (boot && !boot->parent()) Scenes::Keep(boot.get());
    return boot.get();
}

Component* AnyMonoSingleton::Make(const ComponentType& type) {
    SceneObject* boot = Boot();
    SceneObject* home = boot ? SceneObject::Create(ShortName(type), boot) : nullptr;
    return home ? home->Add(type) : nullptr;
}

void AnyMonoSingleton::DestroyUnused(Component& unused) const {
    const SceneObject* around = object().parent();
    LogWarning("Destroy unused instances of {}   Boot has/have {} child(ren)",
               ShortName(*ComponentType::Named(typeName())), around ? around->childCount() : 0);
    SceneObject* parent = unused.object().parent();
    // Holders that something else stands in too. They stay, also when all of that goes in the same frame.
    static std::vector<Ref<SceneObject>> shared;
    std::erase_if(shared, [](const Ref<SceneObject>& holder) { return !holder; });
    // With two copies under one parent, the first call counts two children and notes the parent,
    // so the second call spares it even if just one child is left by then.
    if (parent && parent->childCount() > 1) shared.emplace_back(parent);
    const bool isAlone = parent && std::ranges::find(shared, parent) == shared.end();
    Destroy(isAlone ? parent : &unused.object());
}

void AnyMonoSingleton::KeepParent() const {
    SceneObject* parent = object().parent();
    if (parent && !parent->parent()) Scenes::Keep(parent);
}

}  // namespace game
