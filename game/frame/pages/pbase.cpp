/*
 * Leads a page from its first frame to play. Live builds it while the main camera draws no layers,
 * reports it ready, and starts the game once the page switch is over. Initialize finds the roots
 * and signs up for notifications, locks and interface events; Deinitialize signs off from the same
 * ones, so the two have to change together.
 */
#include "game/frame/pages/pbase.h"

#include "engine/base/log.h"
#include "engine/drawing/camera.h"
#include "engine/input/keys.h"
#include "engine/motion/guarded.h"
#include "engine/motion/sequence.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "game/bridge/pv_native.h"
#include "game/bridge/qn_application.h"
#include "game/foundation/data_page.h"
#include "game/foundation/notification_center.h"
#include "game/foundation/transform_utility.h"
#include "game/frame/buttons/global_event_block.h"
#include "game/frame/pages/function.h"
#include "game/frame/pages/kite_tale_atlas.h"
#include "game/frame/views/control_manager.h"
#include "game/panels/ua_video_helper_events.h"
#include "game/services/sc_utils.h"

namespace game {

using Framework::ControlManager;
using Framework::ControlObject;
using Framework::NotificationCenter;
using HideUI = UAVideoHelperEvents::CallHideUIEvent;
using ShowUI = UAVideoHelperEvents::CallShowUIEvent;

// --- A page's life

void PBase::OnCreate() {
    isPreloading_ = true;
    // The flag is static and outlives the page, so InitPromote runs for the first page alone.
    if (!std::exchange(s_initializedMoreGame, true)) PVNative::Instance().InitPromote();
    // The two functions below are static and may be called after this page has gone, so they hold
    // a Ref and test it instead of using a bare this.
    const Ref<PBase> page = this;
    hideAllUI = [page] {
        if (page) page->SetUIShown(false);
    };
    showAllUI = [page] {
        if (page) page->SetUIShown(true);
    };
}

void PBase::OnFirstFrame() { Start(Live()); }

Routine PBase::Live() {
    leaveLowMemoryMode();
    InitApplication();
    // Better a page that lacks something than none.
    RunGuarded(this, "Initialize", [this] { Initialize(); });
    co_await NextFrame();

    const auto control = ControlObject::Create();
    // Stays locked until StartGame has run, so no finger gets in between the building and the
    // play.
    control->isLocked(true);
    const Ref<Camera> camera = Camera::Main();
    // With its layers at 0 the camera draws nothing of the half-built page. The old mask is kept
    // here and put back after Preload; without a camera there is nothing to put back.
    const uint32_t layers = camera ? std::exchange(camera->layers, 0) : 0;
    // Guarded, because a failed Preload must not stop the lines below: they give the camera its
    // layers back and report the page ready.
    co_await Guarded(this, "Preload", Preload());
    isPreloading_ = false;
    if (camera) camera->layers = layers;

    DataPage& data = DataPage::instance();
    // Ends the wait of Open in the page switch, which asks for the number it was told to open. A
    // page's GetPageNumber therefore has to give that same number.
    data.SetPageReady(GetPageNumber(), true);
    data.EnterPage(GetPageNumber());
    // Must come after the page is reported ready: the switch clears isLoading only after it has
    // seen that, so in the other order each would wait for the other.
    co_await Until([] { return !Function::isLoading(); });
    RunGuarded(this, "StartGame", [this] { StartGame(); });
    control->isLocked(false);
    SCUtils::Instance()->StartPage(NameOf(data.currentPage()), NameOf(data.lastPage()));
}

void PBase::InitApplication() {
    if (Scenes::FindFirst<QNApplication>()) return;
    if (const auto receiver = Resources::Load<Template>("Prefabs/_PVLibraryTarn_"))
        receiver->Make()->name("_PVLibraryTarn_");
}

void PBase::InitEditSandboxDataMode() {
    // As long as resetEditedWorld answers false, the next call asks again; after one true it is
    // not asked any more, on later pages either, since the flag is static.
    if (!_isInitedEditSandboxDataMode) _isInitedEditSandboxDataMode = resetEditedWorld();
}

void PBase::Initialize() {
    // Ends with all other tweens when the page is left.
    Sequence().Loop(Endless).Owner(this).OnStep([this] { WatchBackKey(); });

    _gameTrans = TransformUtility::Find("Game");
    _gameUITrans = TransformUtility::Find("GameUI");
    _anchorUITrans = TransformUtility::Find("AnchorUI");
    _popupUITrans = TransformUtility::Find("PopupUI");

    // Turns a member function into an observer. The handlers are virtual, so a call through
    // &PBase::OnClickNext still reaches the override of a derived page.
    const auto observe = [this](std::string_view notification, auto handler) {
        NotificationCenter::AddObserver(
            notification, this,
            [=, this](Object* sender, const std::any& userInfo) { (this->*handler)(sender, userInfo); });
    };
    observe(NotificationName::OnClickPrevious, &PBase::OnClickPrevious);
    observe(NotificationName::OnClickNext, &PBase::OnClickNext);
    observe(NotificationName::OnClickHome, &PBase::OnClickHome);
    observe(NotificationName::OnClickFinish, &PBase::OnClickFinish);
    observe(NotificationName::OnUIPopupDidAppear, &PBase::OnUIPopupDidAppear);
    observe(NotificationName::OnUIPopupWillDisappear, &PBase::OnUIPopupWillDisappear);

    // Called once by hand, since a lock may have been taken before the listener is added.
    OnLockChangedListener(ControlManager::isLocked());
    lockToken_ = ControlManager::onLockChanged.Add(this, OnLockChangedListener);

    KiteTaleAtlas& atlas = KiteTaleAtlas::Interface();
    hideToken_ = atlas.On<HideUI>().Add(this, [](const HideUI&) { hideAllUI(); });
    showToken_ = atlas.On<ShowUI>().Add(this, [](const ShowUI&) { showAllUI(); });
}

void PBase::Deinitialize() {
    // This list has to match the names observed in Initialize: one left out would leave behind a
    // handler that holds a bare pointer to this page.
    for (const auto notification :
         {NotificationName::OnClickPrevious, NotificationName::OnClickNext, NotificationName::OnClickHome,
          NotificationName::OnClickFinish, NotificationName::OnUIPopupDidAppear,
          NotificationName::OnUIPopupWillDisappear})
        NotificationCenter::RemoveObserver(notification, this);
    ControlManager::onLockChanged.Remove(lockToken_);
    KiteTaleAtlas& atlas = KiteTaleAtlas::Interface();
    atlas.On<HideUI>().Remove(hideToken_);
    atlas.On<ShowUI>().Remove(showToken_);
}

// --- What it hears

void PBase::WatchBackKey() {
    if (!Keys::Released("menu") && !Keys::Released("escape")) return;
    OnWillQuitApplication();
    PVNative::Instance().CallAction_Void(PVNative::Action::ACTION_VOID_CONFIRM_QUIT, "");
}

void PBase::OnLockChangedListener(bool) {
    // Asks for the state itself instead of using the argument, so the call from Initialize and
    // those of the listener give the same result.
    if (const auto block = GlobalEventBlock::instance())
        block->panelImage().enabled(ControlManager::isLocked());
}

void PBase::OnClickPrevious(Object*, const std::any&) { Log("OnClickPrevious"); }
void PBase::OnClickNext(Object*, const std::any&) { Log("OnClickNext"); }
void PBase::OnClickHome(Object*, const std::any&) { Log("OnClickHome"); }
void PBase::OnClickFinish(Object*, const std::any&) { Log("OnClickFinish"); }

void PBase::OnUIPopupDidAppear(Object*, const std::any&) {
    Log("OnUIPopupDidAppear");
    _uiPopupCount++;
}

void PBase::OnUIPopupWillDisappear(Object*, const std::any&) {
    Log("OnUIPopupWillDisappear");
    _uiPopupCount--;
}

void PBase::SetUIShown(bool shown) const {
    // The root of the game is left out, so the world stays in sight while the interface is hidden.
    // A page may lack some of these roots.
    for (const Ref<SceneObject>& root : {_gameUITrans, _anchorUITrans, _popupUITrans})
        if (root) root->active(shown);
}

}  // namespace game
