#include "engine/base/text_parts.h"

#include <algorithm>

namespace engine {

std::string_view TakeUntil(std::string_view& text, std::string_view mark) {
    const size_t end = std::min(text.find(mark), text.size());
    const std::string_view part = text.substr(0, end);
    text.remove_prefix(std::min(end + mark.size(), text.size()));
    return part;
}

std::vector<std::string> Split(std::string_view text, std::string_view mark) {
    std::vector<std::string> parts;
    for (size_t end; (end = text.find(mark)) != text.npos; text.remove_prefix(end + mark.size()))
        parts.emplace_back(text.substr(0, end));
    parts.emplace_back(text);
    return parts;
}

std::string ReplaceAll(std::string text, std::string_view part, std::string_view by) {
    if (part.empty()) return text;
    for (size_t at = 0; (at = text.find(part, at)) != text.npos; at += by.size())
        text.replace(at, part.size(), by);
    return text;
}

}  // namespace engine
