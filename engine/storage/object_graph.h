// Object graphs in the published binary format MS-NRBF, in which tables and saved objects are stored.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/value.h"

namespace engine {

// The member that names a record's class, as in {"$class": "StringsByte+Strings", "key": "Hello"}. It stands
// first; a record without one has a class without a name.
inline constexpr std::string_view classMember = "$class";

// Reads a whole graph as a tree: what several objects share, each of them has. Throws std::runtime_error with
// the reason when the bytes are damaged, or stand for far more than they could hold.
Value ReadObjectGraph(std::string_view bytes);

// Whole numbers are stored in 32 bits where they fit, and fractions as floats where that loses nothing.
std::string WriteObjectGraph(const Value& root);

}  // namespace engine
