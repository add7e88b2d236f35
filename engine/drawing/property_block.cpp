#include "engine/drawing/property_block.h"

#include <algorithm>

#include "engine/drawing/texture.h"

namespace engine {

void PropertyBlock::Set(std::string_view name, Ref<Texture> texture) { Put(name, std::move(texture)); }

const PropertyBlock::Property* PropertyBlock::Find(std::string_view name) const {
    const auto found = std::ranges::find(*properties_, name, &Properties::value_type::first);
    return found == properties_->end() ? nullptr : &found->second;
}

void PropertyBlock::Put(std::string_view name, Property value) {
    auto changed = std::make_shared<Properties>(properties_ ? *properties_ : Properties());
    std::erase_if(*changed, [&](const auto& property) { return property.first == name; });
    if (value != Property() && value != Property(Ref<Texture>()))
        changed->emplace_back(name, std::move(value));
    properties_ = std::move(changed);
}

bool PropertyBlock::operator==(const PropertyBlock& other) const {
    return properties_ == other.properties_ ||
           (properties_ && other.properties_ && *properties_ == *other.properties_);
}

}  // namespace engine
