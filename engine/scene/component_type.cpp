#include "engine/scene/component_type.h"

#include <deque>
#include <stdexcept>
#include <unordered_map>

#include <fmt/core.h>

namespace engine {

namespace {

struct Registry {
    // Never moves what it holds.
    std::deque<ComponentType> types;
    std::unordered_map<std::string_view, const ComponentType*> byName;
};

// Made at first use: types register themselves before main begins.
Registry& registry() {
    static Registry registry;
    return registry;
}

}  // namespace

const ComponentType* ComponentType::Named(std::string_view name) {
    auto found = registry().byName.find(name);
    return found == registry().byName.end() ? nullptr : found->second;
}

void ComponentType::ThrowUnregistered(std::string_view where) {
    throw std::logic_error(fmt::format("a component class has no COMPONENT line: {}", where));
}

const ComponentType& ComponentType::Add(ComponentType type) {
    if (Named(type.name)) throw std::logic_error("two component classes are called " + type.name);
    type.number = registry().types.size();
    const ComponentType& added = registry().types.emplace_back(std::move(type));
    registry().byName[added.name] = &added;
    return added;
}

}  // namespace engine
