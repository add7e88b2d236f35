// A tree of objects as a file describes it. All names are looked up when it is read, so that copies are made
// quickly.
//
//     {
//       "name": "Bed", "position": [1.5, -2], "rotation": 30, "scale": [1, 1], "layer": "UI", "tag": "Soft",
//       "components": {"Bedroom.Quilt": {"speed": 2, "covers": ["Pillow", "Pillow/Lace"], "enabled": false}},
//       "children": [
//         {"name": "Pillow", "active": false},
//         {"template": "Contents/Common/Ball", "name": "RedBall",
//          "components": {"Engine.SpriteRenderer": {"color": "#ff0000"}}, "children": [{"name": "Shadow"}]}
//       ]
//     }
//
// What is left out has its default. Several components of a type are a list of records. With "template" the
// object starts as that one: components and children that it has are changed, others added; element i of a
// list changes the i-th component of that type. A template's own object is called like its file. References
// to objects, and to components on them, are paths from the file's own object, which itself is "."; in a
// scene they start with a root's name. References to assets are their paths in the package.
#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/value.h"
#include "engine/scene/fields.h"
#include "engine/scene/layers.h"

namespace engine {

struct ComponentType;
class SceneObject;

class Blueprint {
 public:
    // Reads a template's one object, or a scene's list of roots. What is wrong in it is logged with `file`,
    // its path in the package, and left out. Throws std::runtime_error when it holds something else.
    static Blueprint OfTemplate(const Value& root, std::string file);
    static Blueprint OfScene(const Value& roots, std::string file);

    // Makes a root that sleeps, or null where nothing can be created.
    using MakeRoot = std::function<SceneObject*(const std::string& name)>;
    // Makes the whole tree with all fields set, and answers its roots. They still sleep.
    std::vector<SceneObject*> Build(const MakeRoot& makeRoot) const;

 private:
    class Reader;

    // Instead of an object's number.
    static constexpr size_t none = SIZE_MAX;

    struct PlannedField {
        const Field* field;
        Value value;
        // The object where paths in the value start; none in a scene's file, where they start with a root's
        // name.
        size_t start;
    };

    struct PlannedComponent {
        const ComponentType* type;
        bool enabled = true;
        // In the order in which the type lists them.
        std::vector<PlannedField> fields = {};
    };

    struct PlannedObject {
        // None for a root.
        size_t parent = none;
        std::vector<PlannedComponent> components = {};

        std::string name = {};
        bool active = true;
        Layer layer = Layer::Default;
        std::string tag = {};
        // The file whose own object it is.
        std::string madeFrom = {};
        Vec3 position{0, 0, 0};
        float rotation = 0;
        Vec2 scale{1, 1};
        FIELDS(name, active, layer, tag, position, rotation, scale)
    };

    explicit Blueprint(std::string file) : file_(std::move(file)) {}

    void Add(const Value& entry, size_t parent, size_t start);
    void AddCopy(const Blueprint& origin, size_t parent);
    void Change(size_t object, const Value& entry, size_t start);
    void ChangeComponents(size_t object, const std::string& typeName, const Value& value, size_t start);
    static void ChangeComponent(PlannedComponent& component, const Value& fields, size_t start,
                                Reader& reader);
    void ChangeChildren(size_t object, const Value& children, size_t start);

    std::string file_;
    // Parents before their children.
    std::vector<PlannedObject> objects_;
};

}  // namespace engine
