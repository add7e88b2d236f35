// What a thing does to those whom it touches while it is carried: scent in the hair, warm air.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/motion/routine.h"
#include "engine/scene/template.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// Where it works: on slots of that name, of things of that kind.
struct FilterNode {
    std::string variety, responseSlot;

    FIELDS(variety, responseSlot)

    bool Matches(const SandboxSlot& receiver) const;
};

// --- Effects that are made for it. Their names tell them apart

// Makes one below an object. Without a place in the world it stands where its template says, as large as it
// was drawn.
void PlayEffect(const Template& effect, SceneObject& below, const std::string& name,
                std::optional<Vec2> place);
// No more comes out of it, and after so many seconds it is gone.
void EndEffect(const SceneObject& below, std::string_view name, float afterSeconds);

// --- Effects that the thing has already. Null does nothing

void ShowEffect(SceneObject* effect);
Routine ShowEffectLater(Ref<SceneObject> effect, float afterSeconds);
void HideEffect(SceneObject* effect);

}  // namespace game::Sandbox
