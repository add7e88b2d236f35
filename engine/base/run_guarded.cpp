#include "engine/base/run_guarded.h"

#include <exception>
#include <string>

#include "engine/base/log.h"
#include "engine/base/object.h"

namespace engine {

void LogCaught(const Object* owner, std::string_view what) {
    std::string reason = "something unknown was thrown";
    try {
        throw;
    } catch (const std::exception& error) {
        reason = error.what();
    } catch (...) {
    }
    LogError("{}{}{} failed: {}", owner ? owner->Describe() : "", owner ? ": " : "", what, reason);
}

}  // namespace engine
