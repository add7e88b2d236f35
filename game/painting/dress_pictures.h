// The pictures of a painted dress, which lie in a folder of their own: "Skirt.png" is the painting,
// "Skirt_mask.png" tells where it sparkles, and "Skirt_icon.png" is what people wear.
#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/screen/picture.h"

namespace game {

using namespace engine;

// By file name.
using DressPictures = std::map<std::string, Picture>;

// Puts pictures in the place of all that a folder held, while the game goes on:
//
//     const DressSaving saving(folder, std::move(pictures), writeRecord);
//     co_await saving;
//     if (!saving.succeeded()) ...
//
// A failure is logged and leaves the folder as it was, and so does an end of the game in the middle. The
// record that names the pictures is written after them, on the same thread.
class DressSaving {
 public:
    DressSaving(
        std::string folder, DressPictures pictures, std::function<bool()> writeRecord = [] { return true; });

    bool done() const { return *state_ != State::Running; }
    bool succeeded() const { return *state_ == State::Succeeded; }
    // Keeps everybody waiting until it is done: no frame follows the end of the game.
    void Finish() const { state_->wait(State::Running); }

 private:
    enum class State { Running, Succeeded, Failed };
    std::shared_ptr<std::atomic<State>> state_ = std::make_shared<std::atomic<State>>(State::Running);
};

}  // namespace game
