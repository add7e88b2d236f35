// The base of every page's own component, and the life that all pages share: built out of sight, then shown,
// then played.
#pragma once

#include <any>
#include <functional>

#include "engine/scene/component.h"
#include "game/foundation/page_number.h"

namespace game {

using namespace engine;

class PBase : public Component {
 public:
    // Is a page being built?
    static bool isPreloading() { return isPreloading_; }
    // Those of the newest page: all of its interface goes, or comes back.
    static inline std::function<void()> hideAllUI, showAllUI;

    // What pages need of the sandbox, which lies above the frame and fills these in: each page begins as if
    // there were memory enough; and a game whose world is being made forgets what was saved. The latter says
    // whether it is one.
    static inline std::function<void()> leaveLowMemoryMode = [] {};
    static inline std::function<bool()> resetEditedWorld = [] { return false; };

    virtual PageNumber GetPageNumber() const { return PageNumber::None; }

    void OnCreate() override;
    void OnFirstFrame() override;
    void OnDestroy() override { Deinitialize(); }
    void OnFocus(bool focused) override { OnFocusChanged(focused); }

 protected:
    // --- What a page has to say. Those who override one call the base's, too

    // When its objects are there; it can't be seen yet.
    virtual void Initialize();
    virtual void Deinitialize();
    // All that takes time before it can be seen.
    virtual Routine Preload() { co_await NextFrame(); }
    // When the child sees it and may touch it.
    virtual void StartGame() {}

    virtual void OnClickPrevious(Object* sender, const std::any& userInfo);
    virtual void OnClickNext(Object* sender, const std::any& userInfo);
    virtual void OnClickHome(Object* sender, const std::any& userInfo);
    virtual void OnClickFinish(Object* sender, const std::any& userInfo);
    virtual void OnUIPopupDidAppear(Object* sender, const std::any& userInfo);
    virtual void OnUIPopupWillDisappear(Object* sender, const std::any& userInfo);
    // Before the player is asked whether to stop.
    virtual void OnWillQuitApplication() {}
    virtual void OnFocusChanged(bool /*isFocus*/) {}

    // The four roots of a page: what is played with, and what lies over it on the screen.
    SceneObject* gameTrans() const { return _gameTrans.get(); }
    SceneObject* gameUITrans() const { return _gameUITrans.get(); }
    SceneObject* anchorUITrans() const { return _anchorUITrans.get(); }
    SceneObject* popupUITrans() const { return _popupUITrans.get(); }
    // How many popups are open.
    int uiPopupCount() const { return _uiPopupCount; }

    // Puts the saved world back, once, in a game whose world is being made.
    static void InitEditSandboxDataMode();

 private:
    // From the first frame until the child can play.
    Routine Live();
    // A page that was opened by itself has no receiver for the host yet.
    static void InitApplication();
    void WatchBackKey();
    // Fingers reach the page only while nothing is locked.
    static void OnLockChangedListener(bool locked);
    void SetUIShown(bool shown) const;

    static inline bool isPreloading_ = false, s_initializedMoreGame = false,
                       _isInitedEditSandboxDataMode = false;

    Ref<SceneObject> _gameTrans, _gameUITrans, _anchorUITrans, _popupUITrans;
    int _uiPopupCount = 0;
    ListenerToken lockToken_ = 0, hideToken_ = 0, showToken_ = 0;
};

}  // namespace game
