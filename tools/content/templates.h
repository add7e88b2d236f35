// Templates and scenes as the game makes them: with everything that they take over from other templates.
#pragma once

#include <filesystem>
#include <map>
#include <string>

#include "engine/base/value.h"

class Templates {
 public:
    explicit Templates(std::filesystem::path content) : content_(std::move(content)) {}

    // A template's own object, by its path: "Contents/Common/Ball". Throws std::runtime_error when there is
    // none. The member "madeFrom" of an object that a template stands for is that template's path in the
    // package.
    const engine::Value& Read(const std::string& path);
    // An object as a file describes it, completed likewise.
    engine::Value Complete(const engine::Value& entry);

 private:
    void Change(engine::Value& object, const engine::Value& entry);

    std::filesystem::path content_;
    std::map<std::string, engine::Value> known_;
};
