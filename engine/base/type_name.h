// What a C++ type is called, for people.
#pragma once

#include <string>
#include <typeindex>

namespace engine {

// "Texture" for engine::Texture.
std::string ShortTypeName(std::type_index type);

}  // namespace engine
