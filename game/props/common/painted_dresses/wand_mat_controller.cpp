#include "game/props/common/painted_dresses/wand_mat_controller.h"

#include <algorithm>
#include <utility>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/motion/sequence.h"
#include "engine/ui/list_view.h"
#include "game/characters/people/deployers_generator.h"
#include "game/characters/wear/sandbox_behaviour_wear.h"
#include "game/characters/wear/suit_deployer.h"
#include "game/foundation/data_page.h"
#include "game/frame/pages/function.h"
#include "game/painting/doodling_data.h"
#include "game/painting/doodling_scene_info.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/lists/auto_scroll.h"
#include "game/sandbox/lists/sandbox_behaviour_scroll_list.h"
#include "game/sandbox/lists/sandbox_scroll_list_adaptor.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/page/sandbox_scene.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sandbox/touch/sandbox_camera_controller.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(WandMatController, "WandMatController");

namespace {

using View = SandboxCameraController;

constexpr const char* changeStyle = "Particles/Prefabs/Common/MagicPen/ChangeStyle.prefab";

// Frames that something which has to come may take.
constexpr int patience = 180;

// Where painted dresses go; null when the page has no cabinet.
SandboxObject* FindCabinet() {
    const auto find = [](const char* template_, std::string_view page) {
        return SandboxObjectManager::FindObject(fmt::format("{}.prefab_{}_-1", template_, page));
    };
    switch (DataPage::instance().currentPage()) {
        case PageNumber::P003:
            return find("Contents/P003BedRoom/Prefabs/SandboxScrollList_P003_P001", "P003");
        case PageNumber::P004:
            return find("Contents/P004Garden/Prefabs/Building/SandboxScrollList_P004_P001", "P004");
        case PageNumber::P005:
            return find("Contents/P005Party/Prefabs/Building/SandboxScrollList_P005_P001", "P005");
        default:
            return nullptr;
    }
}

void Play(std::string_view sound, const SandboxObject& at) {
    SoundManager::PlaySound(sound, &at.soundTransform());
}

}  // namespace

// --- The board

void WandMatController::OnCreate() {
    instance_ = this;
    SandboxScene::onCheckDiyIsComplete.Add(this, [this] { CheckDiyIsComplete(); });
}

void WandMatController::OnFirstFrame() {
    BigIcon->Need<SandboxSlot>().onClick().Add(this, [this] { Choose(); });
    for (SceneObject* icon : SmallIcon->children()) Hang(*icon);
}

void WandMatController::Hang(SceneObject& smallIcon) {
    SceneObject& pin = smallIcon.NeedPath("pin");
    const float rest = pin.localRotation();
    Sequence()
        .Append(RotateTo(pin, rest - angle, shaketime * 0.25f).Ease(Ease::Linear))
        .Append(RotateTo(pin, rest + 2 * angle, shaketime * 0.5f).Ease(Ease::Linear))
        .Append(RotateTo(pin, rest, shaketime * 0.25f).Ease(Ease::Linear))
        .Loop(Endless)
        .Id("PinShake" + smallIcon.name())
        .Owner(this);
    smallIcon.Need<SandboxSlot>().onClick().Add(this, [this, icon = Ref<SceneObject>(smallIcon)] {
        SceneObject* big = BigIcon->FindChild(icon->name());
        if (!big || isChosen_) return;
        for (SceneObject* each : BigIcon->children()) each->active(each == big);
        Choose();
    });
}

void WandMatController::BeginSwitch(bool on) {
    _beginswitch = on;
    gametime = 0;
}

void WandMatController::OnFrame() {
    if (!_beginswitch) return;
    gametime += Clock::Delta();
    if (gametime < SwitchTime) return;
    gametime = 0;
    m_switch->Switch();
}

const SceneObject* WandMatController::CurrentIcon() const {
    // Spells that play there come after all styles.
    for (const SceneObject* each : BigIcon->children())
        if (each->active()) return each;
    return nullptr;
}

void WandMatController::Choose() {
    if (std::exchange(isChosen_, true)) return;
    Play("Particle_Magic", Need<SandboxObject>());
    Start(GotoNextScene());
}

Routine WandMatController::GotoNextScene() {
    BeginSwitch(false);
    co_await NextFrame();
    DoodlingSceneInfo& info = DoodlingSceneInfo::Instance();
    if (const SceneObject* style = CurrentIcon()) info.style = style->name();
    info.enterType = 1;
    info.index = DoodlingSceneInfo::DressIndex();
    info.colorStart = 2;
    Function::PlayParticleOnSandObject("Particles/Prefabs/Common/MagicPen/CastMagic.prefab", *BigIcon, 999,
                                       2.5f);
    Function::DelayActionWithLock(3, [] { Function::GotoPage(PageNumber::P008); });
}

// --- The child comes back

void WandMatController::CheckDiyIsComplete(std::function<void()> callback) {
    SandboxObject* const cabinet = FindCabinet();
    if (!cabinet) {
        LogError("没找到柜子列表");
        if (callback) callback();
        return;
    }
    Start(ShowDress(*cabinet, std::move(callback)));
}

// Sparks where the dress is: the thing itself, or what somebody wears.
static void ShowChange(const SandboxObject& thing, bool isDress) {
    const Ref<SceneObject> sparkle = Function::PlayParticleOnSandObject(changeStyle, thing.object(), 999, 2);
    const SceneObject* suit = isDress ? nullptr : thing.object().FindBelow("Suit");
    if (sparkle && suit) sparkle->worldPosition(Vec2(suit->worldPosition()));
}

// Shows the model that wears a dress, if one does. It lives only while it is in view.
static bool ScrollTo(const SandboxObject& cabinet, const std::string& dress) {
    const auto& list = cabinet.object().NeedBelow<SandboxScrollListAdaptor>();
    const std::vector<std::string> models = list.objectList();
    for (size_t i = 0; i < models.size() && list.scrollList(); i++) {
        const SandboxObjectDataPtr model = SandboxObjectManager::DownloadData(models[i], false);
        if (!model || std::ranges::count(model->SlotObjects, dress) == 0) continue;
        list.scrollList()->ScrollTo(static_cast<int>(i));
        return true;
    }
    return false;
}

Routine WandMatController::ShowDress(Ref<SandboxObject> cabinet, std::function<void()> callback) {
    DoodlingSceneInfo& info = DoodlingSceneInfo::Instance();
    const auto exists = [](int64_t dress) {
        return DoodlingData::Instance().GetDoodlingDataInfo(std::to_string(dress)) != nullptr;
    };
    // The game may have been killed before the child saw it.
    if (const int64_t newDress = DoodlingSceneInfo::NewDress(); exists(newDress))
        info = {.index = newDress, .savePainterCanvas = true};
    // Developers can leave the painting page before it is kept.
    if (std::exchange(info.savePainterCanvas, false) && info.isKept && exists(info.index)) {
        if (info.enterType == 1) {
            co_await Function::WaitFunc(ShowNewDress(cabinet), {});
        } else {
            // Somebody's dress, or one that lies somewhere, looks new.
            const bool hangs = ScrollTo(*cabinet, info.objectId);
            for (int frame = 0; hangs && !SandboxObjectManager::FindObject(info.objectId) && frame < patience;
                 frame++)
                co_await NextFrame();
            if (const Ref<SandboxObject> thing = SandboxObjectManager::FindObject(info.objectId)) {
                if (View* view = View::instance())
                    co_await Animate(view, &View::normalizedPosition, &View::normalizedPosition,
                                     view->Towards(thing->object().worldPosition().x), 0.5f);
                if (thing) ShowChange(*thing, info.enterType == 2);
            }
            co_await Seconds(2);
        }
    }
    if (callback) callback();
    if (auto* scroll = cabinet ? cabinet->object().GetBelow<AutoScroll>() : nullptr)
        scroll->SetAutoScrollEnable(true);
}

namespace {

// Opens the wardrobe's doors, where there is one. Says whether one was open already.
bool OpenWardrobe() {
    SandboxObject* const wardrobe =
        SandboxObjectManager::FindObject("Contents/P003BedRoom/Prefabs/Garderobe_P003_P001.prefab_P003_-1");
    bool wasOpen = false;
    for (const std::string_view name : {"Door", "Door2"}) {
        SceneObject* const door = wardrobe ? wardrobe->object().FindBelow(name) : nullptr;
        if (!door || door->childCount() < 2) continue;
        if (door->child(1)->active()) {
            wasOpen = true;
        } else {
            door->Need<SwitchActiveChild>().Switch();
        }
    }
    // The child finds them open tomorrow.
    if (wardrobe) wardrobe->Save();
    return wasOpen;
}

Ref<SandboxObject> Make(std::string_view path) {
    return SandboxObjectManager::CreateObject(path, &SandboxWorld::instance()->object());
}

}  // namespace

Routine WandMatController::ShowNewDress(Ref<SandboxObject> cabinet) {
    const int dress = static_cast<int>(DoodlingSceneInfo::Instance().index);
    // Where the mat, the cabinet and the magic pen are seen together, clear of the button with the smile.
    const bool isGarden = DataPage::instance().currentPage() == PageNumber::P004;
    if (View* view = View::instance()) {
        co_await Animate(view, &View::normalizedPosition, &View::normalizedPosition,
                         Vec2(isGarden ? 0.1f : 0.05f, 1), 0.5f);
    }

    // The first model that wears nothing. It lives only while it is in view.
    const Ref<SandboxScrollListAdaptor> list = cabinet->object().NeedBelow<SandboxScrollListAdaptor>();
    std::string emptyModel;
    const std::vector<std::string> models = list->objectList();
    for (size_t i = 0; i < models.size() && emptyModel.empty(); i++) {
        const SandboxObjectDataPtr record = SandboxObjectManager::DownloadData(models[i], false);
        co_await NextFrame();
        if (!record || !record->SlotObjects.empty()) continue;
        emptyModel = models[i];
        if (list && list->scrollList()) list->scrollList()->ScrollTo(static_cast<int>(i));
        Log("--------------- 空的 model编号： {0}", i);
    }
    Ref<SandboxObject> model;
    for (int frame = 0; !emptyModel.empty() && !model && frame < patience; frame++) {
        co_await NextFrame();
        model = SandboxObjectManager::FindObject(emptyModel);
    }
    if (OpenWardrobe()) co_await Seconds(0.5);
    const bool isNewModel = !model;
    if (isNewModel) {
        // It comes to the end of the list, and is seen there.
        if (list && list->scrollList()) list->scrollList()->ScrollTo(static_cast<int>(models.size()) - 1);
        model = Make("Contents/Common/Prefabs/SandboxObjects/Model.prefab");
        Log("--------------- new model");
    }

    const Ref<SandboxObject> suit = Make("Contents/Common/Prefabs/Suit/Diy/Suit.prefab");
    if (!model || !suit) co_return;
    // Nobody sees it before the spot of light has brought it.
    suit->localPosition({-1000, 0});
    co_await NextFrame();
    const auto cloth = [&]() -> Characters::SuitDeployer* {
        const auto* generator = suit ? Characters::DeployersGenerator::Of(*suit) : nullptr;
        return generator ? generator->Get<Characters::SuitDeployer>() : nullptr;
    };
    for (int frame = 0; !cloth() && frame < patience; frame++) co_await NextFrame();
    if (!model || !cloth()) co_return;
    cloth()->SuitInit(dress, false);
    if (isNewModel) SandboxObjectManager::MarkObjectCreatedType(*model, CreatedType::New);
    co_await NextFrame();
    co_await NextFrame();
    SandboxSlot* const container = cabinet ? cabinet->FindSlot("Container") : nullptr;
    if (isNewModel && model && container)
        if (auto* listed =
                SandboxBehaviourManager::GetBehaviour<SandboxBehaviourScrollList>(*container, *model))
            listed->Start();
    co_await Seconds(2);

    // A spot of light jumps over, and the model wears the dress.
    SandboxSlot* place = model ? model->FindSlot("Suit") : nullptr;
    const Ref<SceneObject> spot = Function::PlayParticleOnSandObject(
        "Particles/Prefabs/Common/MagicPen/LightSpot.prefab", SandboxWorld::instance()->object(), 999, 1);
    if (spot && place) {
        spot->worldPosition(Vec2(object().worldPosition()) + LightSpotOffset);
        JumpTo(spot, Vec2(place->object().worldPosition()), 1.5f, 1, 1, In::World).Ease(Ease::Linear);
    }
    co_await Seconds(1);
    Destroy(spot);
    place = model ? model->FindSlot("Suit") : nullptr;
    if (!place || !suit) co_return;
    SandboxObjectManager::MarkObjectCreatedType(*suit, CreatedType::New);
    suit->object().worldPosition(Vec2(place->object().worldPosition()));
    Play("Particle_Lightspot", *model);
    Function::PlayParticleOnSandObject(changeStyle, suit->object(), 999, 2);
    Play("Particle_DressUp", *model);
    if (auto* worn = SandboxBehaviourManager::GetBehaviour<SandboxBehaviourWear>(*place, *suit))
        worn->Start();
    // It has arrived: from now on, the room keeps it. All of that goes to the disk in one frame, or the next
    // day has it twice, or without its picture.
    SandboxObjectManager::SerializeObjectAndBehaviour(*suit, true, false);
    SandboxObjectManager::CheckDirtyObjectsAndWriteFile(false);
    SandboxObjectManager::FinishWriting();
    DoodlingSceneInfo::NewDress(0);
    co_await Seconds(2);
}

}  // namespace game::Sandbox
