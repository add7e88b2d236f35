#include "engine/base/type_name.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace engine {

std::string ShortTypeName(std::type_index type) {
    const std::unique_ptr<char, decltype(&std::free)> text(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
    const std::string name = text ? text.get() : type.name();
    const size_t colon = name.rfind(':');
    return colon == name.npos ? name : name.substr(colon + 1);
}

}  // namespace engine
