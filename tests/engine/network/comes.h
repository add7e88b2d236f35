// For what doesn't follow the game's clock: answers from the web, and work on other threads.
#pragma once

#include <chrono>
#include <thread>

#include "engine/app/frame.h"

// Runs frames until it has happened; false when it does not within some seconds.
template <class Question>
bool Comes(const Question& question) {
    for (int i = 0; i < 3000 && !question(); i++) {
        engine::RunFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return question();
}
