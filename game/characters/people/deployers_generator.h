// Brings a person to life, or something to wear. It stands on the main slot of a thing and makes the
// Deployers that belong to the thing's variety.
//
// A person is put together like this:
//
//     Npc001                 SandboxObject "Adult", CustomActionAdult
//       Main                 the main slot, and all of the body: SkeletonBody, Animator, this,
//                            SpineAttachmentSwitchEx, NpcManager, NpcTFMgr, the ragdolls
//         SpineLayers        draws the skeleton in parts, so that what is worn lies between them
//       AllItems             what the person wears, in slots ("Suit", "HeadWear") that follow the bones
//       HandL, HandR         what the person holds
//       Sounds               where the voice comes from
//
//     Who wants to change                       asks
//     clothes, shoes, hair and its colour       generator.clothDeployer()       ClothDeployer
//     the face, lips, skin; actions, dances     generator.animatorDeployer()    AnimatorDeployer
//     the body: a child, a mermaid              NpcManager::sc
//     the picture of a single slot              SpineAttachmentSwitchEx
//
// How somebody looks at first stands in Config/DressOutfit. Suit and shoes are things that the person wears,
// like hats. Set-up takes some frames, during which nobody is seen: who restores or dresses a person waits
// until animatorDeployer()->isAniInitCompleted().
//
// A new kind of Deployer registers itself for its variety, in its .cpp file:
//
//     DEPLOYER(SuitDeployer, "Suit", AtCreation);
#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "game/characters/people/deployer.h"
#include "game/sound/audio_manager.h"

namespace game::Sandbox {
class SandboxObject;
}

namespace game::Characters {

class AnimatorDeployer;
class ClothDeployer;

class DeployersGenerator final : public Component, public IVoice {
 public:
    // The number of a person's row in DressOutfit; below 1 it is taken from the name: 12 for "Npc012".
    int npcIndex = -1;
    // Where the sounds come from.
    Ref<SceneObject> soundsTF;

    // --- Of somebody

    // Grown up, or a child?
    bool isAdult = false;
    // Has the person just come out of the list, without a word yet?
    bool isFromList = false;

    // --- Of something to wear

    // Which one it is; of a person, what the outfit has.
    int SuitIndex = -1, ShoesIndex = -1;
    // Does somebody else dress the suit later?
    bool Wait4Init = false;
    // Was the suit painted by the child?
    bool diyDress = false;
    // When it is taken off: how far beside its wearer it lands, on the side that has room, and how large it
    // is.
    Vec2 offset{0, 0}, scale{1, 1};
    // How else it lies on its wearer.
    Vec2 extraOffset{0, 0};

    FIELDS(npcIndex, soundsTF, SuitIndex, ShoesIndex, Wait4Init, diyDress, offset, scale, extraOffset)

    // That of a person, or of something to wear; null when the thing has none.
    static DeployersGenerator* Of(const Sandbox::SandboxObject& thing);

    // The thing that it belongs to; null when it stands by itself.
    Sandbox::SandboxObject* sandboxObject() const;
    // Are all of its deployers made?
    bool isInited() const { return isInited_; }
    // Does the person stand in the list of people?
    bool InList() const;
    // "Npc012"
    std::string outfitKey() const;

    std::string RoleAudio() const override;
    bool TakeIsFromList() override { return std::exchange(isFromList, false); }

    // --- What it made, in the order of making

    const std::vector<Deployer*>& deployers() const { return deployers_; }
    // The one of that class: Get<SuitDeployer>(). Null when there is none, or not yet.
    template <class T>
    T* Get() const {
        for (Deployer* each : deployers())
            if (T* found = dynamic_cast<T*>(each)) return found;
        return nullptr;
    }
    // Those of a person.
    ClothDeployer* clothDeployer() const;
    AnimatorDeployer* animatorDeployer() const;

    // Also when the whole world goes, without a word to anybody.
    ~DeployersGenerator() override { DropAll(); }

    void OnCreate() override;
    void OnEnable() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisable() override;
    void OnDestroy() override;

    // --- Kinds of deployers

    // What others ask right after the thing was made has to be there at once.
    enum Moment { AtCreation, AtFirstFrame };
    // Used by DEPLOYER.
    template <class T>
    static bool Register(std::string_view variety, Moment moment) {
        return Add(
            {variety, moment, [](DeployersGenerator& generator) -> Deployer* { return new T(generator); }});
    }

 private:
    struct Kind {
        std::string_view variety;
        Moment moment;
        Deployer* (*make)(DeployersGenerator&);
    };
    static std::vector<Kind>& kinds();
    static bool Add(Kind kind);

    // Makes the deployer of that moment, if there is one.
    void Make(Moment moment);
    void NpcInit();
    void DropAll();

    std::vector<Deployer*> deployers_;
    bool isInited_ = false;
};

// Makes a class known for a variety. Stands once, in the class's .cpp file.
#define DEPLOYER(Class, variety, moment)                   \
    [[maybe_unused]] static const bool registered##Class = \
        DeployersGenerator::Register<Class>(variety, DeployersGenerator::moment)

}  // namespace game::Characters
