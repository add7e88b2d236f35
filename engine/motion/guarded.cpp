/*
 * Awaiting inside the try also catches what the step throws after its waits.
 */
#include "engine/motion/guarded.h"

#include "engine/base/run_guarded.h"

namespace engine {

Routine Guarded(Ref<Object> owner, std::string what, Routine step) {
    try {
        co_await std::move(step);
    } catch (...) {
        LogCaught(owner.get(), what);
    }
}

}  // namespace engine
