// Small questions to texts, for tools that edit the bank.
#pragma once

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <string>
#include <string_view>

#include "engine/base/text_parts.h"
#include "engine/base/utf8.h"

namespace game::PVLibraryTarnSound {

class StringExtension {
 public:
    static bool IsDirectory(const std::filesystem::path& path) { return std::filesystem::is_directory(path); }
    // With "/" between folders, and one of them only.
    static std::string Format(std::string_view path) {
        return engine::ReplaceAll(engine::ReplaceAll(std::string(path), "\\", "/"), "//", "/");
    }
    static bool LowerIsEqual(std::string_view a, std::string_view b) {
        return engine::Lower(a) == engine::Lower(b);
    }
    static bool IsNullOrEmptyStr(std::string_view text) { return text.empty(); }
    // The text when it is a single word, else nothing. Letters of all languages make words.
    static std::string FormatSearchStr(std::string_view text) {
        const auto isOfWord = [](unsigned char c) { return c == '_' || c >= 0x80 || std::isalnum(c); };
        return std::ranges::all_of(text, isOfWord) ? std::string(text) : "";
    }
};

}  // namespace game::PVLibraryTarnSound
