#include "game/characters/hair/hair_machine_deployer.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/drawing/particle_system.h"
#include "engine/drawing/sprite_renderer.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/face/animator_extend.h"
#include "game/characters/hair/hairdo.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/foundation/data_page.h"
#include "game/foundation/pointer_triggers.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/memory.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/services/ktasc_helper.h"
#include "game/sound/sound_manager.h"

namespace game::Characters {

using namespace Sandbox;

DEPLOYER(HairMachineDeployer, "HairMachine", AtFirstFrame);

namespace {

int Last(std::span<const int> styles) { return static_cast<int>(styles.size()) - 1; }

}  // namespace

HairMachineDeployer::HairMachineDeployer(DeployersGenerator& generator)
    : Deployer(generator),
      iconBgIndex_(Random::Int(1, backgrounds)),
      isReverse_(std::exchange(ClothManager::IsNextHairMachineReverseIndex,
                               !ClothManager::IsNextHairMachineReverseIndex)) {
    if (isReverse_) hairSlotsArrayIndex_ = Last(ClothManager::faIndexSlots());
}

HairMachineDeployer::~HairMachineDeployer() {
    // On the next visit, the buttons work the same way again.
    ClothManager::IsNextHairMachineReverseIndex = true;
}

SandboxObject& HairMachineDeployer::machine() const { return *generator().sandboxObject(); }

SceneObject& HairMachineDeployer::Part(std::string_view name) const {
    return generator().object().NeedBelow(name);
}

SandboxObject* HairMachineDeployer::guest() const {
    const auto& seat = generator().object().Need<HairMachineSerialization>().humanContainer;
    SandboxObject* first = seat && seat->objectCount() > 0 ? seat->objects().front() : nullptr;
    return first && first->variety == "Adult" ? first : nullptr;
}

void HairMachineDeployer::Begin() {
    Part("Left").Need<SandboxSlot>().onClick().Add(this, [this] { Step(-1); });
    Part("Right").Need<SandboxSlot>().onClick().Add(this, [this] { Step(1); });
    Part("Execute").Need<SandboxSlot>().onClick().Add(this, [this] { Execute(); });
    // Children pull it down by its star, too.
    for (const char* part : {"DragCol", "Execute"})
        Part(part).GetOrAdd<DragTrigger>()->onDrag.Add(this, [this](const PointerEvent& finger) {
            if (finger.movement.y < 0 && !machine().dragPredicate) Execute();
        });
    LoadHairIcon();
}

// --- The screen

int HairMachineDeployer::hairIndex() const { return ClothManager::faIndexSlots()[hairSlotsArrayIndex_]; }

void HairMachineDeployer::Choose(int hairSlotsArrayIndex, int iconBgIndex) {
    if (hairSlotsArrayIndex >= 0 && hairSlotsArrayIndex <= Last(ClothManager::faIndexSlots()))
        hairSlotsArrayIndex_ = hairSlotsArrayIndex;
    if (iconBgIndex >= 0 && iconBgIndex < backgrounds) iconBgIndex_ = iconBgIndex;
    LoadHairIcon();
}

void HairMachineDeployer::Step(int direction) {
    if (isExecuting_) return;
    Part("Parts").Need<Animator>().Play(direction < 0 ? "aniLeft" : "aniRight");
    SoundManager::PlaySound("Common_Button", generator().soundsTF.get());

    const int step = isReverse_ ? -direction : direction;
    const int styles = static_cast<int>(ClothManager::faIndexSlots().size());
    Choose((hairSlotsArrayIndex_ + styles + step) % styles,
           (iconBgIndex_ + backgrounds + step) % backgrounds);
    Log("[HairMachine] hairIndex : {}", hairIndex());
    machine().Save();
    KTASCHelper::Track("interact", {NameOf(DataPage::instance().currentPage()), 1, machine().path});
}

void HairMachineDeployer::LoadHairIcon() {
    const SceneObject& dummy = Part("Hair");
    const std::string style = "cloth" + ClothManager::NNN(hairIndex());
    for (const std::string_view slot : ClothManager::faSlots) {
        const auto picture = ClothManager::FindPicture(
            fmt::format("{}hair/{}/{}_{}.dyn", ClothManager::partsRoot, slot, style, slot));
        dummy.NeedPath(slot).Need<SpriteRenderer>().sprite = picture;
    }
    Part("Screen").Need<SpriteRenderer>().sprite = ClothManager::FindPicture(
        fmt::format("Spines/Hairdressing/images/Bu_P003_Hair{}.dyn", ClothManager::NNN(iconBgIndex_ + 1)));
}

// --- Doing somebody's hair

// Keeps the guest in the seat until the machine is done, also when the page goes in the middle of it.
struct HairMachineDeployer::Shift {
    HairMachineDeployer& machine;
    const Ref<SandboxObject> guest;

    explicit Shift(HairMachineDeployer& at) : machine(at), guest(at.guest()) {
        machine.isExecuting_ = true;
        if (!guest) return;
        guest->interactiveLockers.insert(&machine);
        // A finger may have rested on the guest before.
        guest->dragPredicate = [] { return false; };
        guest->mainSlot()->eventCollider()->enabled(false);
    }
    Shift(const Shift&) = delete;
    ~Shift() {
        machine.isExecuting_ = false;
        if (!guest) return;
        guest->interactiveLockers.erase(&machine);
        guest->dragPredicate = nullptr;
        guest->mainSlot()->eventCollider()->enabled(true);
    }
};

void HairMachineDeployer::Execute() {
    if (!isExecuting_) generator().Start(Style());
}

Routine HairMachineDeployer::Style() {
    const Shift shift(*this);
    const Ref<SandboxObject> person = shift.guest;
    const Ref<SceneObject> hood = &machine().object();
    const Ref<Animator> parts = Part("Parts").Get<Animator>();
    const float startPosY = machine().initialLocalPosition().y;
    float endPosY = startPosY + hood->NeedPath("EndPos").localPosition().y;

    SoundManager::PlaySound(person ? "P003BedRoom_Hair_01" : "P003BedRoom_Hair_02",
                            generator().soundsTF.get());
    std::vector<Value> told{NameOf(DataPage::instance().currentPage()), 1, machine().path};
    if (person) told.emplace_back(person->path);
    KTASCHelper::Track("interact", told);

    co_await AnimatorExtend::Play(parts, "aniStart");
    const int behindGuest = machine().order();
    if (person) {
        machine().order(person->rootBelongObj()->order() + 1);
        // Children are smaller.
        if (!DeployersGenerator::Of(*person)->isAdult) endPosY -= 0.7f;
        co_await MoveYTo(hood, endPosY, 0.3f);
        ParticleSystem& sparkles = *Part("Particle System").Get<ParticleSystem>();
        sparkles.Play();
        co_await AnimatorExtend::Play(parts, "aniIdle");
        sparkles.Stop();
        if (person) ChangeHair(*person);
        co_await Seconds(0.1);
    } else {
        co_await MoveYTo(hood, endPosY, 0.3f);
        co_await Seconds(0.5);
    }
    co_await AnimatorExtend::Play(parts, "aniEnd");
    // Nothing hides the new hair, however high it is.
    machine().order(behindGuest);
    co_await MoveYTo(hood, startPosY, 0.3f);
}

void HairMachineDeployer::ChangeHair(const SandboxObject& person) {
    Hairdo::TakeOffCurlers(person);
    DeployersGenerator& look = *DeployersGenerator::Of(person);
    if (look.clothDeployer()->hairIndex() == hairIndex()) return;
    const SandboxSlot& seat = *generator().object().Need<HairMachineSerialization>().humanContainer;
    Hairdo::Change(person, hairIndex(), "NpcHair", Vec2(seat.object().NeedPath("Hair").worldPosition()));
    look.animatorDeployer()->standbyTime = 0;
    AudioManager::PlayVO(look, person.object().FindChild("Sounds"), false);
    KTASCHelper::Track("dressup", {Extensions::TemplateName(person.objectSerializeInfo()), "1",
                                   "hairdressing_" + ClothManager::NNN(hairIndex())});
}

// --- What the screen showed yesterday

COMPONENT(HairMachineSerialization, "HairMachineSerialization");

// It is there from the first frame on, and so before it is asked: the machine is furniture.
static Ref<HairMachineDeployer> MachineOf(const HairMachineSerialization& part) {
    return part.Need<DeployersGenerator>().Get<HairMachineDeployer>();
}

void HairMachineSerialization::Serialize() {
    const auto machine = MachineOf(*this);
    Remember(*this, machine->HairSlotsArrayIndex(), "_Hair");
    Remember(*this, machine->IconBgIndex(), "_IconBg");
}

void HairMachineSerialization::Deserialize() {
    MachineOf(*this)->Choose(Recall<int>(*this, "_Hair").value_or(-1),
                             Recall<int>(*this, "_IconBg").value_or(-1));
}

}  // namespace game::Characters
