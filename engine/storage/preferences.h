// Small things to remember between runs, by name. Read from memory; written soon after a change, on pause and
// at the end, as a whole.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace engine {

class Preferences {
 public:
    // Keeps them in that file from now on. One that can't be understood is set aside, and all start anew; one
    // that can't be read is left alone, and nothing is kept in this run.
    static void Open(const std::filesystem::path& file);

    // What is stored under the name, or the fallback when there is nothing, or something of another kind.
    [[nodiscard]] static int Int(std::string_view name, int fallback = 0);
    [[nodiscard]] static float Float(std::string_view name, float fallback = 0);
    [[nodiscard]] static std::string Text(std::string_view name, std::string_view fallback = "");

    static void Set(std::string_view name, int value);
    static void Set(std::string_view name, float value);
    static void Set(std::string_view name, std::string_view value);
    static bool Has(std::string_view name);
    static void Remove(std::string_view name);
    static void RemoveAll();

    // Writes what has changed now, instead of within half a second. Says whether everything is on the disk.
    static bool Save();
    // Writes what has changed, at most every half second. Called each frame.
    static void SaveIfDue();
};

}  // namespace engine
