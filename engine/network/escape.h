// Texts that stand in an address: what would mean something else there is written as "%20" and the like.
#pragma once

#include <string>
#include <string_view>

namespace engine {

std::string EscapeForLink(std::string_view text);
// The same for a file's path: its "/" stay.
std::string EscapePath(std::string_view path);

// "a%20b" means "a b". What is no such sign stays.
std::string Unescape(std::string_view text);

}  // namespace engine
