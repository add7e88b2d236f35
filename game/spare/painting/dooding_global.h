// What the painting page remembers from one of its parts to another, while the game runs.
#pragma once

#include <any>
#include <map>
#include <string>
#include <string_view>
#include <utility>

#include "engine/base/log.h"

namespace game {

class DoodingGlobal {
 public:
    // Nothing when there is none.
    static std::any GetRecording(std::string_view key) {
        const auto found = recording.find(key);
        return found == recording.end() ? std::any() : found->second;
    }
    // One that is there already stays, unless it may be covered.
    static void AddRecording(const std::string& key, std::any value, bool cover = false) {
        if (!cover && recording.contains(key)) return engine::LogError("{}:DoodingGlobal Record False!", key);
        recording[key] = std::move(value);
    }
    static void RemoveRecording(const std::string& key) { recording.erase(key); }

 private:
    static inline std::map<std::string, std::any, std::less<>> recording;
};

}  // namespace game
