#include "game/sandbox/lists/sandbox_scroll_list_npc.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/sprite_renderer.h"
#include "engine/motion/sequence.h"
#include "engine/screen/screen.h"
#include "engine/ui/scroll_view.h"
#include "game/foundation/data_page.h"
#include "game/foundation/notification_center.h"
#include "game/foundation/touch_event_trigger.h"
#include "game/frame/buttons/button_clickable.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/lists/sandbox_behaviour_scroll_list.h"
#include "game/sandbox/lists/sandbox_scroll_list_adaptor.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/services/ktasc_helper.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(SandboxScrollListNpc, "Sandbox.SandboxScrollListNpc");

using Framework::NotificationCenter;

namespace {

constexpr const char* containerEnding = "Container";

SandboxScrollListAdaptor& ListOf(const SandboxSlot& slot) {
    return slot.object().NeedBelow<SandboxScrollListAdaptor>(Search::InactiveToo);
}

bool Takes(const SandboxSlot& slot, const std::string& variety) {
    const std::vector<std::string>& kinds = slot.configs.list.whiteList;
    return std::ranges::find(kinds, variety) != kinds.end();
}

// Is somebody not on this page, and in nobody's hand?
bool Waits(const SandboxObjectDataT& record) {
    const SandboxObjectDataPtr root = SandboxObjectManager::GetRootObjectSerializeData(record.ObjectId);
    return root && root->CurrentPlace != SandboxObjectManager::currentSceneID() &&
           !SandboxObjectManager::IsInNpcHand(record.ObjectId);
}

void PostClosed() { NotificationCenter::Post(NotificationName::OnNpcListOpenChanged, false); }

void PlayCloseSounds() {
    SoundManager::PlaySound("UI_Button");
    SoundManager::PlaySound("UI_NpcList_Close");
}

}  // namespace

void SandboxScrollListNpc::OnCreate() {
    instance_ = this;
    IPeopleCart::instance = static_cast<IPeopleCart*>(this);
    NotificationCenter::AddObserver(
        NotificationName::OnNpcListOpenChanged, this,
        [this](Object*, const std::any& isOpen) { SetViewOpen(std::any_cast<bool>(isOpen)); });
    NotificationCenter::AddObserver(NotificationName::OnClickBlank, this,
                                    [this](Object*, const std::any& prop) { ClickBlank(prop.has_value()); });
}

void SandboxScrollListNpc::OnFirstFrame() {
    InitDamnAdapt();
    for (SceneObject* tab : buttonNode->children()) {
        SceneObject& closed = tab->NeedPath("CloseSprite");
        TouchEventTrigger::Get(closed).onClick.Add(this, [this, tab](SceneObject&, TouchEventData&) {
            if (!ButtonClickable::canClick()) return;
            SwitchButton(tab->name(), true);
            SwitchContainer(tab->name() + containerEnding);
            chosenView_ = tab->name().starts_with("Npc") ? NPCScrollView : PetScrollView;
            ChangeArrowState();
        });
    }
    TouchEventTrigger::Get(*closeTrans->children().front())
        .onClick.Add(this, [this](SceneObject&, TouchEventData&) { Close(); });
    SwitchButton("Npc", false);
    SwitchContainer("NpcContainer");
    chosenView_ = NPCScrollView;
    for (const Ref<ScrollView>& view : {NPCScrollView, PetScrollView})
        view->onChange.Add(this, [this](Vec2) { ChangeArrowState(); });
    ChangeArrowState();
}

void SandboxScrollListNpc::OnFrame() {
    if (Screen::size() != fittedTo_) InitDamnAdapt();
}

void SandboxScrollListNpc::InitDamnAdapt() {
    constexpr float viewHeight = 10.8f, height = 3;
    const Vec2 screen = fittedTo_ = Screen::size();
    const float width = screen.x / screen.y * viewHeight, list = width - ScrollViewoffset;
    MiddlePoint->size({width, height});
    bg2->size({width - bg1offset, bg2->size().y});
    bg5->size({width - bg2offset, bg5->size().y});
    NPCScrollView->viewport().size({list, height});
    PetScrollView->viewport().size({list, height});
    CommonMask->localScale({list + Maskoffset, CommonMask->localScale().y});
}

// --- Who waits

void SandboxScrollListNpc::InitHumanAndPetList() {
    for (const SandboxSlot* slot : cart().slots()) {
        if (slot->slotTag != SandboxSlot::SlotTag::ScrollList) continue;
        std::vector<SandboxObjectDataPtr> waiting;
        const auto add = [&](const std::vector<SandboxObjectDataPtr>& records) {
            for (const SandboxObjectDataPtr& each : records)
                if (Waits(*each)) waiting.push_back(each);
        };
        if (Takes(*slot, "Adult")) add(SandboxObjectManager::LoadHumanSerializeDatas());
        if (Takes(*slot, "Pet")) add(SandboxObjectManager::LoadPetSerializeDatas());
        std::ranges::stable_sort(waiting, {},
                                 [](const SandboxObjectDataPtr& each) { return each->ListPriority; });
        for (size_t i = 0; i < waiting.size(); i++)
            ListOf(*slot).InsertObjectID(static_cast<int>(i), waiting[i]->ObjectId);
    }
}

void SandboxScrollListNpc::TakeBack(SandboxObject& person) {
    auto& slot = cart().object().NeedBelow("NpcContainer").Need<SandboxSlot>();
    SandboxScrollListAdaptor& list = ListOf(slot);
    SandboxObjectDataT& record = person.objectSerializeInfo();
    const SandboxObjectDataPtr last =
        list.objectList().empty() ? nullptr
                                  : SandboxObjectManager::DownloadData(list.objectList().back(), false);
    list.InsertObjectID(static_cast<int>(list.objectList().size()), Extensions::UpdateObjectId(record));
    SandboxBehaviourManager::GetBehaviour<SandboxBehaviourScrollList>(slot, person)->DeserializeStart();
    record.Deserializable = false;
    record.ListPriority = last ? last->ListPriority + 1 : 1;
    SandboxObjectManager::SerializeObjectAndBehaviour(person, true, true);
}

// --- Tabs

void SandboxScrollListNpc::SwitchButton(std::string_view name, bool playSound) {
    for (const SceneObject* tab : buttonNode->children()) {
        SceneObject &open = tab->NeedPath("OpenSprite"), &closed = tab->NeedPath("CloseSprite");
        const bool isChosen = tab->name() == name;
        if (open.active() == isChosen && closed.active() == !isChosen) continue;
        if (playSound) SoundManager::PlaySound("UI_NpcList_Change");
        open.active(isChosen);
        closed.active(!isChosen);
    }
}

void SandboxScrollListNpc::SwitchContainer(const std::string& name) {
    constexpr Vec3 inView{0, 0, -0.1f}, outOfView{9999, 0, 0};
    for (SceneObject* container : containerNode->children()) {
        const bool isChosen = container->name() == name;
        container->localPosition(isChosen ? inView : outOfView);
        if (isChosen) Start(ShowPartical(container));
    }
}

Routine SandboxScrollListNpc::ShowPartical(Ref<SceneObject> container) {
    co_await Seconds(ParticalDispeardelay);
    if (!isOpen_) co_return;
    for (SceneObject* each : container->children())
        if (each->active() && each->Get<SandboxObject>())
            Function::PlayParticleOnSandObject("Particles/Prefabs/Common/UI/UIObjectIn.prefab", *each);
}

void SandboxScrollListNpc::ChangeArrowState() {
    if (!chosenView_->object().activeInScene()) return;
    const bool canScroll = chosenView_->content->width() > chosenView_->viewport().width();
    const float x = std::nearbyint(chosenView_->normalizedPosition().x * 100) / 100;
    LeftArrow->active(canScroll && x > 0);
    RightArrow->active(canScroll && x < 1);
}

// --- The cart comes and goes

void SandboxScrollListNpc::Close() {
    if (!ButtonClickable::canClick()) return;
    ButtonClickable::lockers.insert(closeTrans);
    PlayCloseSounds();
    constexpr float time = 0.1f;
    const Vec2 scale = closeTrans->localScale();
    Sequence()
        .Append(ScaleTo(closeTrans, scale * 0.8f, time).Ease(Ease::Linear))
        .Append(ScaleTo(closeTrans, scale, time).Ease(Ease::Linear))
        .OnEnded([this] { ButtonClickable::lockers.erase(closeTrans); })
        .OnComplete([] { PostClosed(); })
        .Owner(this);
}

void SandboxScrollListNpc::ClickBlank(bool needsView) {
    if (!isOpen_ && !(needsView && closeTrans->active())) return;
    PostClosed();
    PlayCloseSounds();
}

void SandboxScrollListNpc::SetViewOpen(bool value) {
    if (value == closeTrans->active()) return;
    closeTrans->active(value);
    if (!value) {
        isOpen_ = false;
        return ScrollCarriagePerform({0, -20}, 1, {});
    }
    KTASCHelper::Track("clickButton", {NameOf(DataPage::instance().currentPage()), "NPCListBtn"});
    viewNode->active(true);
    viewNode->localPosition(Vec2(24, 0));
    ScrollCarriagePerform({0, 0}, 2, [this] { isOpen_ = true; });
}

void SandboxScrollListNpc::ScrollCarriagePerform(Vec2 target, float time, std::function<void()> call) {
    constexpr float turns = 720;
    KillTweens(Ref<Object>(this));
    ButtonClickable::lockers.insert(this);
    Sequence()
        .Append(MoveTo(viewNode, target, time))
        .Join(RotateBy(Wheel1, turns, time))
        .Join(RotateBy(Wheel2, turns, time))
        .OnEnded([this] { ButtonClickable::lockers.erase(this); })
        .OnComplete([call = std::move(call)] {
            if (call) call();
        })
        .Owner(this);
}

}  // namespace game::Sandbox
