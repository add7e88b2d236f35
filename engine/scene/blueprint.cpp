#include "engine/scene/blueprint.h"

#include <algorithm>
#include <filesystem>
#include <span>

#include <fmt/core.h>

#include "engine/base/fail.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"

namespace engine {

// Knows which object and component is being read, and what paths mean in the copy that is being made.
class Blueprint::Reader final : public FieldReader {
 public:
    explicit Reader(const Blueprint& blueprint, size_t itsObject = none,
                    std::span<SceneObject* const> made = {})
        : FieldReader(blueprint.file_), object(itsObject), blueprint_(blueprint), made_(made) {}

    size_t object;
    const ComponentType* component = nullptr;
    size_t start = none;

    void Unknown(std::string_view member) override { Fault(fmt::format("\"{}\" is unknown here", member)); }

    SceneObject* FindObject(std::string_view path) override {
        if (start != none) return path.empty() || path == "." ? made_[start] : made_[start]->FindPath(path);

        std::string_view rootName = path.substr(0, path.find('/'));
        for (size_t i = 0; i < made_.size(); i++) {
            const PlannedObject& planned = blueprint_.objects_[i];
            if (planned.parent != none || planned.name != rootName) continue;
            return rootName == path ? made_[i] : made_[i]->FindPath(path.substr(rootName.size() + 1));
        }
        return nullptr;
    }

 private:
    std::string Where() const override {
        std::string path;
        for (size_t at = object; at != none; at = blueprint_.objects_[at].parent) {
            path = blueprint_.objects_[at].name + (path.empty() ? "" : "/") + path;
        }
        std::string where = blueprint_.file_ + ", " + path;
        return component ? where + ", " + component->name : where;
    }

    const Blueprint& blueprint_;
    std::span<SceneObject* const> made_;
};

// --- Reading the file

Blueprint Blueprint::OfTemplate(const Value& root, std::string file) {
    if (!root.isRecord()) Fail("a template is a record");
    Blueprint blueprint(std::move(file));
    blueprint.Add(root, none, 0);
    return blueprint;
}

Blueprint Blueprint::OfScene(const Value& roots, std::string file) {
    if (!roots.isList()) Fail("a scene is a list of its roots");
    Blueprint blueprint(std::move(file));
    for (const Value& root : roots.asList()) blueprint.Add(root, none, none);
    return blueprint;
}

void Blueprint::Add(const Value& entry, size_t parent, size_t start) {
    const size_t object = objects_.size();
    const std::string& path = entry["template"].asText();
    const Ref<Template> origin = path.empty() ? nullptr : Resources::Load<Template>(path);
    if (origin) {
        AddCopy(origin->blueprint(), parent);
    } else {
        objects_.push_back({.parent = parent});
    }
    // A template's own object is called like its file, unless it says otherwise.
    if (object == start) {
        objects_[object].name = std::filesystem::path(file_).stem();
        objects_[object].madeFrom = file_;
    }
    Change(object, entry, start);
    if (!path.empty() && !origin) {
        Reader(*this, object).Fault(fmt::format("there is no template \"{}\", or it contains itself", path));
    }
}

void Blueprint::AddCopy(const Blueprint& origin, size_t parent) {
    const size_t first = objects_.size();
    for (PlannedObject object : origin.objects_) {
        object.parent = object.parent == none ? parent : object.parent + first;
        for (PlannedComponent& component : object.components)
            for (PlannedField& field : component.fields) field.start += first;
        objects_.push_back(std::move(object));
    }
}

void Blueprint::Change(size_t object, const Value& entry, size_t start) {
    Reader reader(*this, object);
    if (!entry.isRecord()) return reader.Fault("an object is a record");
    for (const auto& [name, value] : entry.asRecord()) {
        if (name == "template") {
            if (!value.isText()) reader.Fault("template: a path is needed here");
        } else if (name == "components") {
            if (!value.isRecord()) reader.Fault("components: a record is needed here");
        } else if (name == "children") {
            if (!value.isList()) reader.Fault("children: a list is needed here");
        } else if (const Field* field = RecordType<PlannedObject>::fields().Find(name)) {
            field->Read(&objects_[object], value, reader);
        } else {
            reader.Unknown(name);
        }
    }
    if (static_cast<int>(objects_[object].layer) >= layerCount) {
        reader.Fault(fmt::format("layer: there are only {}", layerCount));
        objects_[object].layer = Layer::Default;
    }

    for (const auto& [typeName, value] : entry["components"].asRecord()) {
        ChangeComponents(object, typeName, value, start);
    }
    ChangeChildren(object, entry["children"], start);
}

void Blueprint::ChangeComponents(size_t object, const std::string& typeName, const Value& value,
                                 size_t start) {
    Reader reader(*this, object);
    const ComponentType* type = ComponentType::Named(typeName);
    if (!type) return reader.Fault(fmt::format("there is no component \"{}\"", typeName));
    reader.component = type;

    const size_t count = value.isList() ? value.asList().size() : 1;
    std::vector<PlannedComponent>& components = objects_[object].components;
    for (size_t next = 0, i = 0; i < count; i++, next++) {
        while (next < components.size() && components[next].type != type) next++;
        if (next == components.size()) components.push_back({type});
        ChangeComponent(components[next], value.isList() ? value.asList()[i] : value, start, reader);
    }
}

void Blueprint::ChangeComponent(PlannedComponent& component, const Value& fields, size_t start,
                                Reader& reader) {
    if (!fields.isRecord()) reader.Fault("a record of fields is needed here");
    for (const auto& [name, value] : fields.asRecord()) {
        if (const Field* field = component.type->fields.Find(name)) {
            auto place = std::ranges::upper_bound(component.fields, field, {}, &PlannedField::field);
            component.fields.insert(place, {field, value, start});
        } else if (name == "enabled") {
            FieldTypeOf<bool>().Read(&component.enabled, value, reader);
        } else {
            reader.Unknown(name);
        }
    }
}

void Blueprint::ChangeChildren(size_t object, const Value& children, size_t start) {
    // What came with the template. Each is changed at most once: children may bear the same name.
    std::vector<size_t> inherited;
    for (size_t i = object + 1; i < objects_.size(); i++)
        if (objects_[i].parent == object) inherited.push_back(i);

    for (const Value& child : children.asList()) {
        auto same = std::ranges::find_if(
            inherited, [&](size_t i) { return objects_[i].name == child["name"].asText(); });
        if (same == inherited.end() || !child["template"].isNothing()) {
            Add(child, object, start);
        } else {
            Change(*same, child, start);
            inherited.erase(same);
        }
    }
}

// --- Making copies

std::vector<SceneObject*> Blueprint::Build(const MakeRoot& makeRoot) const {
    std::vector<SceneObject*> made, roots;
    std::vector<Component*> components;
    for (const PlannedObject& planned : objects_) {
        const bool isRoot = planned.parent == none;
        SceneObject* object =
            isRoot ? makeRoot(planned.name) : SceneObject::Create(planned.name, made[planned.parent]);
        if (!object) return {};
        made.push_back(object);
        if (isRoot) roots.push_back(object);

        object->active(planned.active);
        object->layer(static_cast<int>(planned.layer));
        object->tag = planned.tag;
        object->madeFrom = planned.madeFrom;
        object->localPosition(planned.position);
        object->localRotation(planned.rotation);
        object->localScale(planned.scale);
        for (const PlannedComponent& component : planned.components) {
            components.push_back(object->Add(*component.type));
            components.back()->enabled(component.enabled);
        }
    }

    Reader reader(*this, 0, made);
    auto component = components.begin();
    for (reader.object = 0; reader.object < made.size(); reader.object++) {
        for (const PlannedComponent& planned : objects_[reader.object].components) {
            reader.component = planned.type;
            for (const PlannedField& field : planned.fields) {
                reader.start = field.start;
                field.field->Read(*component, field.value, reader);
            }
            ++component;
        }
    }
    return roots;
}

}  // namespace engine
