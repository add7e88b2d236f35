// A thing in a scene: a name, a place, children, and components that make it do something.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/object.h"
#include "engine/base/ref.h"
#include "engine/base/type_name.h"
#include "engine/scene/component.h"

namespace engine {

class Scene;

// Which objects a search looks at.
enum class Search { ActiveOnly, InactiveToo };

// What a new parent leaves as it was: where the object stands in the world, or its own numbers.
enum class Keep { World, Local };

class SceneObject final : public Object {
 public:
    // Makes an empty object under a parent, or as a root of the active scene. Null, with a log line, while
    // its scene is being unloaded or the program quits.
    static SceneObject* Create(std::string name, SceneObject* parent = nullptr);

    // --- Name and flags

    const std::string& name() const { return name_; }
    void name(std::string name) { name_ = std::move(name); }

    // Its own switch. Nothing of an inactive object runs except its tweens.
    bool active() const { return active_; }
    void active(bool on);
    // Is it active, and all above it?
    bool activeInScene() const { return activeInScene_; }
    // Was it destroyed, or something above it? It still answers until the end of the frame, but no search
    // finds it.
    bool leaving() const;

    // Which cameras and which pointer see it.
    int layer() const { return layer_; }
    void layer(int layer) { layer_ = layer; }
    std::string tag;
    // The template of which it is a copy, as the package spells it; empty when it is none.
    std::string madeFrom;

    // The scene it is in; null for what is kept across scenes.
    Scene* scene() const;

    // --- The tree

    SceneObject* parent() const { return parent_; }
    // Null makes it a root of the active scene.
    void parent(SceneObject* parent, Keep keep = Keep::World);

    // The children as they stand now; whatever happens to them, walking over the list is safe.
    std::vector<SceneObject*> children() const;
    int childCount() const;
    SceneObject* child(int index) const;
    // Its place among its siblings.
    int index() const;
    void index(int index);
    // Is it the other one, or somewhere below it?
    bool IsWithin(const SceneObject& other) const;

    // A direct child.
    SceneObject* FindChild(std::string_view name) const;
    // "Popup/Close": from child to child.
    SceneObject* FindPath(std::string_view path) const;
    // The first below it, depth first, inactive ones included.
    SceneObject* FindBelow(std::string_view name) const;
    // The nearest above it.
    SceneObject* FindAbove(std::string_view name) const;

    // What must be there: like FindPath and FindBelow, but these throw when it is missing.
    SceneObject& NeedPath(std::string_view path) const;
    SceneObject& NeedBelow(std::string_view name) const;

    // --- Components: any class, or an interface that some of them fill in

    // Adds a component; its creation hook runs within the call when the object is active.
    template <class T>
    T* Add() {
        return static_cast<T*>(Add(ComponentType::Of<T>()));
    }
    Component* Add(const ComponentType& type);

    // The first on this object, or null.
    template <class T>
    T* Get() const {
        for (Component* component : components_)
            if (T* found = component->As<T>()) return found;
        return nullptr;
    }
    template <class T>
    T* GetOrAdd() {
        T* found = Get<T>();
        return found ? found : Add<T>();
    }
    // All on this object, in the order in which they were added.
    template <class T = Component>
    std::vector<T*> GetAll() const {
        std::vector<T*> all;
        Collect(all);
        return all;
    }
    // The nearest on this object or above it.
    template <class T>
    T* GetAbove() const {
        for (const SceneObject* at = this; at; at = at->parent_)
            if (T* found = at->Get<T>()) return found;
        return nullptr;
    }
    // The first on this object or below it.
    template <class T>
    T* GetBelow(Search search = Search::ActiveOnly) const {
        T* found = nullptr;
        Walk(search, [&](const SceneObject& at) { return (found = at.Get<T>()) != nullptr; });
        return found;
    }
    // All on this object and below it.
    template <class T>
    std::vector<T*> GetAllBelow(Search search = Search::ActiveOnly) const {
        std::vector<T*> all;
        CollectBelow(search, all);
        return all;
    }

    // What must be there: like Get, GetAbove and GetBelow, but these throw when it is missing.
    template <class T>
    T& Need() const {
        return Found(Get<T>());
    }
    template <class T>
    T& NeedAbove() const {
        return Found(GetAbove<T>(), " on it or above it");
    }
    template <class T>
    T& NeedBelow(Search search = Search::ActiveOnly) const {
        return Found(GetBelow<T>(search), " on it or below it");
    }

    // --- Place, in the coordinates of the parent ("local") or of the world

    // z tells what is nearer: smaller is. It adds up along the parents, and no scale touches it.
    Vec3 localPosition() const { return position_; }
    void localPosition(Vec3 position);
    void localPosition(Vec2 position) { localPosition(Vec3(position, position_.z)); }
    float localRotation() const { return rotation_; }
    void localRotation(float degrees);
    Vec2 localScale() const { return scale_; }
    void localScale(Vec2 scale);

    Vec3 worldPosition() const;
    void worldPosition(Vec3 position);
    void worldPosition(Vec2 position);
    // The sum of all rotations; mirrored scales do not enter it.
    float worldRotation() const;
    void worldRotation(float degrees);
    // The product of all scales.
    Vec2 worldScale() const;

    // How its own coordinates lie in the world.
    const Affine& placement() const {
        if (stale_) Place();
        return world_;
    }
    Vec2 ToWorld(Vec2 local) const { return placement().Apply(local); }
    Vec2 ToLocal(Vec2 world) const { return placement().Inverse().Apply(world); }

    // "Bed/Pillow", from the root.
    std::string path() const;
    std::string Describe() const override { return path(); }

 private:
    friend class Stage;
    friend class Scene;
    friend class Scenes;
    friend void Destroy(SceneObject* object, float delay);

    SceneObject(std::string name, SceneObject* parent, Scene* home);

    // Where its root is listed: in a scene, or with what is kept across scenes. Null when it is gone.
    Scene* home() const;
    std::vector<SceneObject*>& siblings() const;
    void MoveTo(SceneObject* parent, Scene* home);

    // Brings activeInScene() up to date here and below.
    void UpdateActive();
    // Calls the life hooks that are missing here and below.
    void Settle();
    // UpdateActive, and the hooks that follow from it.
    void Refresh();
    // Calls the destruction hooks here and below, and adds all that it reached.
    void TellEnd(std::vector<SceneObject*>& reached);

    // Its rotation or scale has changed.
    void Turn();
    // Its placement, or one above it, has changed.
    void MarkMoved();
    void Place() const;

    template <class T>
    T& Found(T* component, std::string_view where = "") const {
        if (!component) ThrowMissing(ShortTypeName(typeid(T)), where);
        return *component;
    }
    [[noreturn]] void ThrowMissing(std::string_view what, std::string_view where) const;

    template <class T>
    void Collect(std::vector<T*>& all) const {
        for (Component* component : components_)
            if (T* found = component->As<T>()) all.push_back(found);
    }
    template <class T>
    void CollectBelow(Search search, std::vector<T*>& all) const {
        Walk(search, [&](const SceneObject& at) { return at.Collect(all), false; });
    }
    // Shows this object and all below it, parents first, until `visit` says that it is enough.
    template <class Visit>
    bool Walk(Search search, const Visit& visit) const {
        if (search == Search::ActiveOnly && !activeInScene_) return false;
        if (visit(*this)) return true;
        for (const SceneObject* child : children_)
            if (!child->marked_ && child->Walk(search, visit)) return true;
        return false;
    }

    SceneObject* parent_ = nullptr;
    // Those marked to be destroyed stay in here until they go: what happens to their parent still reaches
    // them.
    std::vector<SceneObject*> children_;

    // Worked out when it is asked for. What stands below a stale one is stale too.
    mutable bool stale_ = true;
    mutable float worldZ_ = 0;
    mutable Affine world_;

    Vec3 position_{0, 0, 0};
    float rotation_ = 0;
    Vec2 scale_{1, 1};
    // Where its axes point in the parent: rotation and scale together.
    Vec2 xAxis_{1, 0}, yAxis_{0, 1};

    bool active_ = true, activeInScene_ = false;
    // Was it destroyed? Then it only waits for its end.
    bool marked_ = false;
    // Is it being built, or taken away? It counts as inactive then, whatever the flags say.
    bool asleep_ = false;
    int layer_ = 0;

    std::vector<Component*> components_;
    // Only roots have one.
    Scene* home_ = nullptr;
    std::string name_;
};

template <class T>
T& Component::Need() const {
    return object_->Need<T>();
}

// Marks an object or component to go at the end of the frame, or after some seconds. Nothing finds it from
// then on; asked itself, it still answers. Doing it twice is harmless.
void Destroy(SceneObject* object, float delay = 0);
void Destroy(Component* component, float delay = 0);
template <class T>
void Destroy(const Ref<T>& target, float delay = 0) {
    Destroy(target.get(), delay);
}

}  // namespace engine
