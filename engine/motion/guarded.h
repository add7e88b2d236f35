// A step of a routine that may fail without ending the routine: co_await Guarded(this, "Preload", Preload());
#pragma once

#include <string>

#include "engine/base/ref.h"
#include "engine/motion/routine.h"

namespace engine {

// Runs it as a part of this routine. What it throws ends only the step, and is logged with whose step it was.
Routine Guarded(Ref<Object> owner, std::string what, Routine step);

}  // namespace engine
