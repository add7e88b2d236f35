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

bool PropertyBlock::SameBesidePicture(const PropertyBlock& other) const {
    if (properties_ == other.properties_) return true;
    static const Properties none;
    const Properties &ours = properties_ ? *properties_ : none,
                     &theirs = other.properties_ ? *other.properties_ : none;
    const auto isPicture = [](const auto& property) { return property.first == "_MainTex"; };
    auto our = ours.begin(), their = theirs.begin();
    while (true) {
        our = std::find_if_not(our, ours.end(), isPicture);
        their = std::find_if_not(their, theirs.end(), isPicture);
        if (our == ours.end() || their == theirs.end()) return our == ours.end() && their == theirs.end();
        if (*our++ != *their++) return false;
    }
}

}  // namespace engine
