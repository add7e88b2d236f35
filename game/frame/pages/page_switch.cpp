// The way from one page to the next, from top to bottom.
#include "engine/app/machine.h"
#include "engine/audio/sound_clip.h"
#include "engine/base/log.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/drawing/texture_page.h"
#include "engine/motion/guarded.h"
#include "engine/motion/tween.h"
#include "engine/screen/screen.h"
#include "engine/storage/resources.h"
#include "game/bridge/pv_native.h"
#include "game/data/resources_manager.h"
#include "game/data/scene_manager.h"
#include "game/foundation/data_page.h"
#include "game/frame/buttons/button_clickable.h"
#include "game/frame/pages/function.h"
#include "game/frame/pages/loading_curtain.h"
#include "game/frame/pages/loading_manager.h"
#include "game/frame/pages/overlay_effect.h"
#include "game/frame/pages/transtion.h"
#include "game/frame/views/control_manager.h"
#include "game/frame/views/controller.h"
#include "game/services/adverts/ad_manager.h"
#include "game/services/ktasc_helper.h"
#include "game/services/sc_utils.h"
#include "game/sound/sound_manager.h"

namespace game {

using namespace Framework;

namespace {

constexpr float fadeSeconds = 0.35f;

RoutineHandle Cover() { return OverlayEffect::instance()->Fade(1, 1, 1, 1, fadeSeconds); }
RoutineHandle Uncover() { return OverlayEffect::instance()->Fade(1, 1, 1, 0, fadeSeconds); }

void CloseAccount(PageNumber page) {
    if (page == PageNumber::None) return;
    if (page == PageNumber::P008) return SoundManager::PlaySound("P008Doodling_Eraser_Stop");
    SCUtils& clocks = *SCUtils::Instance();
    clocks.SettlePagePlayTime();
    KTASCHelper::Track("leave", {NameOf(page), clocks.GetPagePlayTime(NameOf(page))});
    clocks.ResetPagePlayTime();
}

// At once, and without telling those who opened them.
OperationsYieldInstruction DismissAllViews() {
    OperationsYieldInstruction all;
    for (const auto& controller : ControllerManager::controllers()) {
        const auto operation = controller->Dismiss({}, true);
        operation->onComplete = nullptr;
        operation->onOperationStateChanged = nullptr;
        all.Add(operation);
    }
    return all;
}

Routine ForgetOldPage(std::string) {
    PVLibraryTarnAssetBundle::ResourcesManager::LeavePage();
    Resources::ReleaseUnused();
    SoundClip::ForgetUnheard();
    co_return;
}

Routine LoadPage(std::string scene) { return PVLibraryTarnAssetBundle::SceneManager::LoadSceneAsync(scene); }

Routine Leave(PageNumber next) {
    DataPage& data = DataPage::instance();
    data.WillGotoPage(next);
    data.SetPageReady(next, false);
    co_await NextFrame();
    Log("Function_Loading1");
    co_await Until([] { return !AdManager::Instance()->isPlaying(); });
    Log("Function_Loading2");
    co_await DismissAllViews();
}

// A page that can't be opened leads back to where the child comes from, and if need be to the first page.
Routine Open(PageNumber page, PageNumber from) {
    DataPage& data = DataPage::instance();
    for (const PageNumber next : {page, from, PageNumber::P000}) {
        if (next == PageNumber::None) continue;
        if (next != page)
            LogError("The page {} can't be opened, so the child comes to {}", NameOf(page), NameOf(next));
        data.SetPageReady(next, false);
        const auto loading =
            Loading::LoadScene(PageNumberSceneNameDict::GetSceneName(next), ForgetOldPage, LoadPage);
        co_await loading;
        if (loading->failed()) continue;
        co_await Until([&] { return data.GetPageReady(next); });
        co_return;
    }
    LogError("No page can be opened, so the game ends");
    PVNative::Instance().QuitApplication();
}

// Brings the pictures of the whole page to the GPU. Those beside the view would hold up the frame in which
// the child comes to them.
void BringPictures() {
    if (!Screen::isOpen()) return;
    for (const SpriteRenderer* each : Scenes::FindAll<SpriteRenderer>())
        if (each->sprite) each->sprite->texture->place();
}

// Views that somebody asked for on the way have gone with the old page.
void ShowLostViews() {
    for (const auto& controller : ControllerManager::controllers()) {
        const auto request = controller->operation();
        const bool isShown =
            request && request->isCompleted() && request->operationType == OperationType::Present;
        if (isShown && controller->loader() && !controller->target())
            controller->Present(request->transition);
    }
}

}  // namespace

void Function::GotoPage(PageNumber pageNumber, bool showLoadingCurtain) {
    Log("GotoPage:{}", NameOf(pageNumber));
    ControllerManager::StartControllerCoroutine(DoGotoPage(pageNumber, showLoadingCurtain));
}

Routine Function::DoGotoPage(PageNumber page, bool showLoadingCurtain) {
    if (isLoading_) co_return;
    PageNumberSceneNameDict::GetSceneName(page);  // what has no scene is no page to go to
    const PageNumber from = DataPage::instance().currentPage();
    CloseAccount(from);

    isLoading_ = true;
    KillAllTweens();
    const auto control = ControlObject::Create();
    control->isLocked(true);
    co_await Cover();
    // Whatever goes wrong in a step, the way goes on.
    co_await Guarded(nullptr, "leaving a page", Leave(page));

    std::shared_ptr<LoadingCurtain> curtain;
    if (showLoadingCurtain) {
        curtain = LoadingCurtain::Create();
        co_await curtain->Present(Transtion::UIFadeIn);
        co_await Uncover();
    }
    co_await Guarded(nullptr, "opening a page", Open(page, from));
    co_await Seconds(0.25);
    if (curtain) {
        co_await Cover();
        co_await curtain->Dismiss(Transtion::UIFadeOut, false);
    }
    // What only the old page needed is free at the end of the frame.
    PVLibraryTarnAssetBundle::ResourcesManager::ForgetLastPage();
    Resources::ReleaseUnused();
    co_await NextFrame();
    // Nothing moves under the white sheet. What the child moves to or takes out later is seen without a halt.
    BringPictures();
    TexturePage::Spare();
    Machine::ReturnMemory();
    co_await Uncover();

    control->isLocked(false);
    isLoading_ = false;
    ButtonClickable::lockers.clear();
    ShowLostViews();
    KTASCHelper::Track("enter", {NameOf(DataPage::instance().currentPage())});
}

}  // namespace game
