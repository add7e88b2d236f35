// Takes texts apart, and puts other parts into them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Cuts off and answers what stands before the mark, which goes, too; all of the text when there is none.
std::string_view TakeUntil(std::string_view& text, std::string_view mark);

// What stands between the marks, empty parts included.
std::vector<std::string> Split(std::string_view text, std::string_view mark);

// With another part wherever this one stood. What comes in is not looked through again, and an empty part
// stands nowhere.
std::string ReplaceAll(std::string text, std::string_view part, std::string_view by);

}  // namespace engine
