#include "game/foundation/singletons.h"

#include "engine/base/log.h"

namespace game {

// "Weather" for "Sky.Weather".
static std::string ShortName(const ComponentType& type) { return type.name.substr(type.name.rfind('.') + 1); }

SceneObject* AnyMonoSingleton::Boot() {
    static Ref<SceneObject> boot;
    if (!boot) boot = Scenes::Find("Boot");
    if (!boot) boot = SceneObject::Create("Boot");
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
    Destroy(parent && parent->childCount() == 1 ? parent : &unused.object());
}

void AnyMonoSingleton::KeepParent() const {
    SceneObject* parent = object().parent();
    if (parent && !parent->parent()) Scenes::Keep(parent);
}

}  // namespace game
