/*
 * Registers the thing and its slot as components, and answers whether a thing lies, at any depth,
 * in one of a given kind.
 */
#include "game/sandbox/sandbox_object.h"

#include "game/frame/function.h"

namespace game {

using Sandbox::SandboxObject;
using Sandbox::SandboxSlot;

COMPONENT(SandboxObject, "Sandbox.SandboxObject");
COMPONENT(SandboxSlot, "Sandbox.SandboxSlot");

bool Function::CheckIsBelongToTargetObj(const SandboxObject& obj, std::string_view targetObjVariety) {
    // Begins with the owner, so the thing's own variety doesn't count. For a cup in a bag that an
    // "Adult" holds, "Adult" gives true.
    for (const SandboxObject* at = &obj; at->belongSlot;) {
        at = &*at->belongSlot->sandboxObject;
        if (at->variety == targetObjVariety) return true;
    }
    return false;
}

}  // namespace game
