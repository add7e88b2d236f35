// A cup. It fills under a tap or a bottle, where colours mix on the way, and keeps what is in it.
#pragma once

#include <string>
#include <vector>

#include "engine/drawing/sprite_renderer.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/behaviours/i_cup.h"
#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game {

using namespace engine;

// Stands on the cup's root.
class CustomActionAfterContactDrinkMachine final : public Component,
                                                   public Sandbox::ICup,
                                                   public Sandbox::ICustomActionContact,
                                                   public Sandbox::IObjectSerializable {
 public:
    // The liquid, and how high it stands in a full cup.
    Ref<SpriteRenderer> sp;
    float maxProgress = 0.8f;
    // Seconds until it is full, and until it has the new colour.
    float addtime = 2, ColorMixtime = 1.5f;
    std::string startSoundEventName, stopSoundEventName;
    // The kinds of things that pour into it.
    std::vector<std::string> BottlesVariety;
    // What is in it until a child has changed that: how much, its colour and that of its surface.
    float currentP = 0;
    Color currentC1, currentC0;

    MORE_FIELDS(Component, sp, maxProgress, addtime, ColorMixtime, startSoundEventName, stopSoundEventName,
                BottlesVariety, currentP, currentC1, currentC0)

    float liquidprogress() const override;
    float maxprogress() const override { return maxProgress; }
    void ChangeMatData(std::string_view name, float value, const std::string& tweenid,
                       float seconds) override;
    void ChangeMatColor(std::string_view name, Color color, const std::string& tweenid, float seconds);

    void OnFirstFrame() override;
    void OnFrame() override;

    HEARS(EnterCustomActionContact)
    HEARS(StartCustomActionContact)
    HEARS(EndCustomActionContact)

    void Serialize() override;
    void Deserialize() override;

 private:
    // Fills it with currentP of these colours.
    void Show();
    Sandbox::SandboxObject& cup() const { return Need<Sandbox::SandboxObject>(); }
    // Where it keeps a value in the cup's record.
    std::string KeyOf(std::string_view value) const;
    // Names the tweens of what flows into it.
    std::string FlowOf(std::string_view property) const;
    // Does it get anything when these two meet?
    bool IsFilledBy(const Sandbox::SandboxSlot& receiver, const Sandbox::SandboxObject& giver) const;
    Routine Pour(Ref<Sandbox::SandboxBehaviour> bottle);
    void FillFrom(const SceneObject& source);
    void StopSound(bool forceStop);

    // Does somebody hear it flow?
    bool sounds_ = false;
};

}  // namespace game
