#include "game/props/common/custom_action_play_particle.h"

#include <algorithm>
#include <filesystem>

#include "game/sandbox/touch/track_interact.h"

namespace game::Sandbox {

COMPONENT(CustomActionPlayParticle, "Sandbox.CustomActionPlayParticle");

namespace {

std::string NameOf(const Template& effect) { return std::filesystem::path(effect.path).stem().string(); }

void Play(const Ref<Template>& effect, const SandboxObject& on, const SandboxSlot& touched,
          std::string_view point) {
    if (!effect) return;
    const SceneObject* place = touched.sandboxObject()->object().FindBelow(point);
    PlayEffect(*effect, on.object(), NameOf(*effect),
               Vec2((place ? *place : on.mainSlot()->object()).worldPosition()));
}
void Stop(const Ref<Template>& effect, const SandboxObject& on, float delay) {
    if (effect) EndEffect(on.object(), NameOf(*effect), delay);
}

}  // namespace

// --- Carried

void CustomActionPlayParticle::StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    Restart(showing_, ShowEffectLater(draggingParticle, draggingPlayDelay));
}
void CustomActionPlayParticle::EndCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    showing_.Stop();
    HideEffect(draggingParticle.get());
    touched_.clear();
}

// --- Touching somebody

const CustomActionPlayParticle::ContactNode* CustomActionPlayParticle::NodeFor(
    const SandboxSlot& receiver) const {
    const auto found =
        std::ranges::find_if(contactNodeList, [&](const auto& node) { return node.Matches(receiver); });
    return found == contactNodeList.end() ? nullptr : &*found;
}

void CustomActionPlayParticle::EnterCustomActionContact(SandboxSlot& receiver, SandboxObject& giver,
                                                        SandboxBehaviour&) {
    const ContactNode* node = NodeFor(receiver);
    if (!node) return;
    const SandboxObject& who = *receiver.sandboxObject();
    Stop(node->receiverParticle, who, 0);
    Stop(node->giverParticle, giver, 0);
    Play(node->receiverParticle, who, receiver, node->receiverParticlePoint);
    Play(node->giverParticle, giver, receiver, node->giverParticlePoint);

    const std::string& name = who.object().name();
    if (std::ranges::find(touched_, name) != touched_.end()) return;
    touched_.push_back(name);
    TrackInteract(giver, who.path);
}

void CustomActionPlayParticle::EndCustomActionContact(SandboxSlot& receiver, SandboxObject& giver,
                                                      SandboxBehaviour&) {
    const ContactNode* node = NodeFor(receiver);
    if (!node) return;
    Stop(node->receiverParticle, *receiver.sandboxObject(), node->receiverDelayDestroy);
    Stop(node->giverParticle, giver, node->giverDelayDestroy);
}

}  // namespace game::Sandbox
