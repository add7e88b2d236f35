/*
 * Turns a list like [0.3, "Callback", "opened"] into a ClipEvent, for clips and controllers alike.
 */
#include "engine/animation/clip_event.h"

#include "engine/base/fail.h"

namespace engine {

ClipEvent ReadClipEvent(const Value& value) {
    const Value::List& parts = value.asList();
    if (parts.size() < 2 || !parts[0].isNumber() || !parts[1].isText())
        Fail("an event is a list of its time, what it calls, and perhaps a constant");
    // Without a third part the constant is an empty Value.
    return {static_cast<float>(parts[0].asNumber()), parts[1].asText(),
            parts.size() > 2 ? parts[2] : Value()};
}

}  // namespace engine
