#include "engine/animation/state_behaviour.h"

#include <map>
#include <string>

namespace engine {

namespace {

// Made at first use: classes register themselves before main begins.
std::map<std::string, StateBehaviour::Make, std::less<>>& makers() {
    static std::map<std::string, StateBehaviour::Make, std::less<>> makers;
    return makers;
}

}  // namespace

bool StateBehaviour::Register(std::string_view name, Make make) {
    return makers().emplace(name, make).second;
}

StateBehaviour::Maker StateBehaviour::MakerOf(std::string_view name, const Value& fields,
                                              FieldReader& reader) {
    const auto found = makers().find(name);
    if (found == makers().end()) return nullptr;
    const Make make = found->second;
    // Read once now, so that what is wrong is told once, and for the file.
    make(fields, reader);
    return [make, fields] {
        FieldReader again("a controller");
        return make(fields, again);
    };
}

}  // namespace engine
