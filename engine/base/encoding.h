// How a file's bytes stand for text.
#pragma once

#include <string>

namespace engine {

// Unicode has two bytes for each unit, the lower one first.
enum class Encoding { UTF8, Unicode };

// The text without the mark that some programs write before it.
std::string Decode(const std::string& bytes, Encoding encoding);

}  // namespace engine
