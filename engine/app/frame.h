// One frame of the game, and the order of all that happens in it.
#pragma once

#include "engine/base/event.h"

namespace engine {

// Runs a whole frame. Without a screen nothing is drawn and no real finger arrives; all else is the same, so
// tests use it too. In the background nothing is drawn either.
void RunFrame();

// Told first in each frame: what came from outside since the last one is handed out then.
Event<>& OnFrameBegin();

}  // namespace engine
