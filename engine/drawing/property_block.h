// Values for shaders, by name.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"

namespace engine {

class Texture;

class PropertyBlock {
 public:
    // Names that the shader does not know are kept all the same. Whole numbers are floats, too. An empty list
    // or no texture takes away what was set.
    void Set(std::string_view name, float value) { Put(name, std::vector{value}); }
    void Set(std::string_view name, Vec4 value) {
        Put(name, std::vector{value.x, value.y, value.z, value.w});
    }
    void Set(std::string_view name, Color color) { Set(name, Vec4(color.r, color.g, color.b, color.a)); }
    void Set(std::string_view name, std::vector<float> values) { Put(name, std::move(values)); }
    void Set(std::string_view name, Ref<Texture> texture);

    // What was set: std::vector<float> or Ref<Texture>. Null when there is none of that name and kind.
    template <class T>
    const T* Get(std::string_view name) const {
        const Property* property = properties_ ? Find(name) : nullptr;
        return property ? std::get_if<T>(property) : nullptr;
    }

    bool empty() const { return !properties_ || properties_->empty(); }
    bool operator==(const PropertyBlock& other) const;
    // The same but for the picture itself ("_MainTex")?
    bool SameBesidePicture(const PropertyBlock& other) const;

 private:
    using Property = std::variant<std::vector<float>, Ref<Texture>>;
    using Properties = std::vector<std::pair<std::string, Property>>;

    const Property* Find(std::string_view name) const;
    void Put(std::string_view name, Property value);

    // Shared by all copies, until one of them changes.
    std::shared_ptr<const Properties> properties_;
};

// Blocks that stand one before the other: the first that has something of a name counts.
struct PropertyStack {
    PropertyBlock overrides, material, defaults;

    // Things with different pictures can still be drawn at once.
    bool operator==(const PropertyStack& other) const {
        return overrides.SameBesidePicture(other.overrides) && material.SameBesidePicture(other.material) &&
               defaults.SameBesidePicture(other.defaults);
    }

    template <class T>
    const T* Get(std::string_view name) const {
        for (const PropertyBlock* block : {&overrides, &material, &defaults})
            if (const T* found = block->Get<T>(name)) return found;
        return nullptr;
    }
};

}  // namespace engine
