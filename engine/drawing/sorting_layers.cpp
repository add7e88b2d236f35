#include "engine/drawing/sorting_layers.h"

#include <algorithm>
#include <utility>

#include "engine/base/log.h"

namespace engine {

namespace {

std::vector<std::string> all{"Background", "Default", "Foreground", "Light", "UI"};

auto Default() { return std::ranges::find(all, "Default"); }

}  // namespace

const std::vector<std::string>& SortingLayers::names() { return all; }

void SortingLayers::names(std::vector<std::string> names) { all = std::move(names); }

int SortingLayers::Find(const std::string& name) {
    const auto found = std::ranges::find(all, name);
    if (found != all.end()) return static_cast<int>(found - Default());
    LogError("There is no sorting layer \"{}\"", name);
    return 0;
}

const std::string& SortingLayers::NameOf(int place) { return Default()[place]; }

}  // namespace engine
