#include "engine/scene/scene_object.h"

#include <algorithm>
#include <numbers>

#include "engine/base/fail.h"
#include "engine/base/log.h"
#include "engine/motion/scheduler.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"

namespace engine {

namespace {

// Where a new parent is flat, or the old one was, nobody can tell how big a thing is: it keeps its own scale
// there.
float ScaleWithin(float parent, float world, float own) {
    return parent == 0 || world == 0 ? own : world / parent;
}

}  // namespace

// --- Coming and going

SceneObject::SceneObject(std::string name, SceneObject* parent, Scene* home) : name_(std::move(name)) {
    MoveTo(parent, home);
}

SceneObject* SceneObject::Create(std::string name, SceneObject* parent) {
    SceneObject* object = Stage::CreateAsleep(std::move(name), parent);
    if (object) Stage::Wake({&object, 1});
    return object;
}

void SceneObject::TellEnd(std::vector<SceneObject*>& reached) {
    asleep_ = true;
    reached.push_back(this);
    for (size_t i = 0; i < components_.size(); i++)
        if (components_[i]->created_) components_[i]->Call("OnDestroy", &Component::OnDestroy);
    for (size_t i = 0; i < children_.size(); i++)
        if (!children_[i]->asleep_) children_[i]->TellEnd(reached);
}

void SceneObject::active(bool on) {
    if (on == active_) return;
    active_ = on;
    Refresh();
}

void SceneObject::Refresh() {
    UpdateActive();
    // Also when nothing changed: a change further up may be under way, and its hooks not have come here yet.
    Settle();
}

void SceneObject::UpdateActive() {
    const bool now = active_ && !asleep_ && (!parent_ || parent_->activeInScene_);
    if (now == activeInScene_) return;
    activeInScene_ = now;
    for (SceneObject* child : children_) child->UpdateActive();
}

void SceneObject::Settle() {
    for (size_t i = 0; i < components_.size(); i++) {
        if (!activeInScene_) components_[i]->StopRoutines();
        components_[i]->Settle();
    }
    // An inactive child has nothing to settle: it did when it was switched off.
    for (SceneObject* child : std::vector(children_))
        if (child->active_) child->Settle();
}

bool SceneObject::leaving() const { return gone() || marked_ || (parent_ && parent_->leaving()); }

// --- The tree

Scene* SceneObject::home() const {
    const SceneObject* root = this;
    while (root->parent_) root = root->parent_;
    return root->home_;
}

Scene* SceneObject::scene() const {
    Scene* scene = home();
    return scene && !scene->keeps_ ? scene : nullptr;
}

std::vector<SceneObject*>& SceneObject::siblings() const {
    return parent_ ? parent_->children_ : home_->roots_;
}

void SceneObject::MoveTo(SceneObject* parent, Scene* home) {
    if (parent_ || home_) std::erase(siblings(), this);
    parent_ = parent;
    home_ = parent ? nullptr : home;
    siblings().push_back(this);
    Stage::arrangement++;
    MarkMoved();
    for (size_t i = 0; i < components_.size(); i++)
        components_[i]->Call("OnNewParent", &Component::OnNewParent);
}

void SceneObject::parent(SceneObject* parent, Keep keep) {
    if (parent == parent_ || gone()) return;
    if (parent && (parent->gone() || parent->IsWithin(*this))) {
        LogError("{} can't be put below {}", path(), parent->path());
        return;
    }
    const Vec3 position = worldPosition();
    const float rotation = worldRotation();
    const Vec2 scale = worldScale();
    MoveTo(parent, parent ? nullptr : Scenes::active());
    if (keep == Keep::World) {
        const Vec2 outer = parent ? parent->worldScale() : Vec2(1);
        localScale({ScaleWithin(outer.x, scale.x, scale_.x), ScaleWithin(outer.y, scale.y, scale_.y)});
        worldRotation(rotation);
        worldPosition(position);
    }
    Refresh();
}

std::vector<SceneObject*> SceneObject::children() const {
    std::vector<SceneObject*> shown;
    shown.reserve(children_.size());
    for (SceneObject* child : children_)
        if (!child->marked_) shown.push_back(child);
    return shown;
}

int SceneObject::childCount() const {
    return static_cast<int>(std::ranges::count(children_, false, &SceneObject::marked_));
}

SceneObject* SceneObject::child(int index) const {
    for (SceneObject* child : children_)
        if (!child->marked_ && index-- == 0) return child;
    return nullptr;
}

int SceneObject::index() const {
    if (gone()) return 0;
    int before = 0;
    for (const SceneObject* sibling : siblings()) {
        if (sibling == this) break;
        if (!sibling->marked_) before++;
    }
    return before;
}

void SceneObject::index(int index) {
    if (gone()) return;
    std::vector<SceneObject*>& all = siblings();
    std::erase(all, this);
    auto at = all.begin();
    while (at != all.end() && ((*at)->marked_ || index-- > 0)) ++at;
    all.insert(at, this);
    Stage::arrangement++;
}

bool SceneObject::IsWithin(const SceneObject& other) const {
    const SceneObject* at = this;
    while (at && at != &other) at = at->parent_;
    return at != nullptr;
}

SceneObject* SceneObject::FindChild(std::string_view name) const {
    for (SceneObject* child : children_)
        if (!child->marked_ && child->name_ == name) return child;
    return nullptr;
}

SceneObject* SceneObject::FindPath(std::string_view path) const {
    const size_t slash = path.find('/');
    SceneObject* first = FindChild(path.substr(0, slash));
    return first && slash != path.npos ? first->FindPath(path.substr(slash + 1)) : first;
}

SceneObject* SceneObject::FindBelow(std::string_view name) const {
    for (SceneObject* child : children_) {
        if (child->marked_) continue;
        if (child->name_ == name) return child;
        if (SceneObject* found = child->FindBelow(name)) return found;
    }
    return nullptr;
}

SceneObject* SceneObject::FindAbove(std::string_view name) const {
    SceneObject* at = parent_;
    while (at && at->name_ != name) at = at->parent_;
    return at;
}

SceneObject& SceneObject::NeedPath(std::string_view path) const {
    if (SceneObject* found = FindPath(path)) return *found;
    ThrowMissing(path, " below it");
}

SceneObject& SceneObject::NeedBelow(std::string_view name) const {
    if (SceneObject* found = FindBelow(name)) return *found;
    ThrowMissing(name, " below it");
}

std::string SceneObject::path() const { return parent_ ? parent_->path() + "/" + name_ : name_; }

// --- Components

void SceneObject::ThrowMissing(std::string_view what, std::string_view where) const {
    Fail("{} has no {}{}", path(), what, where);
}

Component* SceneObject::Add(const ComponentType& type) {
    if (gone()) {
        LogError("{} is destroyed and takes no {}", name_, type.name);
        return nullptr;
    }
    Component* component = type.make();
    component->object_ = this;
    component->type_ = &type;
    life().pins++;
    components_.push_back(component);
    component->Call("OnNewParent", &Component::OnNewParent);
    component->Settle();
    return component;
}

// --- Place

void SceneObject::localPosition(Vec3 position) {
    position_ = position;
    MarkMoved();
}

void SceneObject::localRotation(float degrees) {
    rotation_ = WrapAngle(degrees);
    Turn();
}

void SceneObject::localScale(Vec2 scale) {
    scale_ = scale;
    Turn();
}

void SceneObject::Turn() {
    const double angle = rotation_ * std::numbers::pi / 180;
    const Vec2 right(std::cos(angle), std::sin(angle));
    xAxis_ = right * scale_.x;
    yAxis_ = Vec2(-right.y, right.x) * scale_.y;
    MarkMoved();
}

Vec3 SceneObject::worldPosition() const { return {placement().origin, worldZ_}; }

void SceneObject::worldPosition(Vec3 position) {
    if (!parent_) return localPosition(position);
    localPosition(Vec3(parent_->ToLocal(position), position.z - parent_->worldPosition().z));
}

void SceneObject::worldPosition(Vec2 position) {
    localPosition(parent_ ? parent_->ToLocal(position) : position);
}

float SceneObject::worldRotation() const {
    float sum = 0;
    for (const SceneObject* at = this; at; at = at->parent_) sum += at->rotation_;
    return WrapAngle(sum);
}

void SceneObject::worldRotation(float degrees) {
    localRotation(parent_ ? degrees - parent_->worldRotation() : degrees);
}

Vec2 SceneObject::worldScale() const {
    Vec2 product(1);
    for (const SceneObject* at = this; at; at = at->parent_) product *= at->scale_;
    return product;
}

void SceneObject::MarkMoved() {
    if (stale_) return;
    stale_ = true;
    for (SceneObject* child : children_) child->MarkMoved();
}

void SceneObject::Place() const {
    const Affine own{xAxis_, yAxis_, position_};
    world_ = parent_ ? own.Inside(parent_->placement()) : own;
    worldZ_ = parent_ ? parent_->worldZ_ + position_.z : position_.z;
    stale_ = false;
}

}  // namespace engine
