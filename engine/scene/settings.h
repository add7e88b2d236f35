// Settings: assets whose fields stand in a file of their own, which has the name of their class.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/fields.h"
#include "engine/storage/resources.h"

namespace engine {

// "SandboxSettings" for that class, in whatever namespace; empty when it has no SETTINGS line.
template <class T>
inline std::string_view settingsName;

// Used by SETTINGS.
template <class T>
bool RegisterSettings(std::string_view name) {
    settingsName<T> = name;
    const auto read = [](std::string_view bytes, const std::string& path) -> Ref<Asset> {
        const Ref<T> settings = new T;
        ReadRecord(*settings, ReadJson(bytes), path);
        return settings;
    };
    return Resources::Register(typeid(T), read, {".settings"});
}

// Lets a class of assets with FIELDS be read from .settings files. Stands once, in the class's .cpp file.
#define SETTINGS(Class) \
    [[maybe_unused]] static const bool settings##Class = ::engine::RegisterSettings<Class>(#Class)

}  // namespace engine
