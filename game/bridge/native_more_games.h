// The way to other games of the same makers.
#pragma once

#include "engine/base/event.h"
#include "game/bridge/inative.h"

namespace game::PAVEN {

// Offers the player other games by asking the host: each request is an action code with its
// arguments in one string, and only IsMoreGameEnabled reads an answer. Two delegates, shared by
// all instances, are asked directly without the host, and InvokeMoreGameEvent raises events for
// whoever subscribed.
class NativeMoreGames : public virtual INative {
 public:
    // What shows other games fills these in.
    static inline std::function<bool()> IsMoreGameEnabledDelegate, IsPromoteInterstitialReadyDelegate;

    engine::Event<> OnMoreGameShow, OnMoreGameHide;
    engine::Event<> OnMoreGameButtonClickedCallback, OnMoreGameDialogClickedCallback;

    // With no delegate set the answer is false; the check comes first because calling an empty
    // std::function throws.
    bool IsMoreGameEnable() const { return IsMoreGameEnabledDelegate && IsMoreGameEnabledDelegate(); }
    bool IsPromoteInterstitialReady() const {
        return IsPromoteInterstitialReadyDelegate && IsPromoteInterstitialReadyDelegate();
    }
    // The choice yields the event itself and not a copy, so its own subscribers hear it.
    void InvokeMoreGameEvent(bool isShow) const { (isShow ? OnMoreGameShow : OnMoreGameHide)(); }

    // What shows other games does these by itself.
    void ShowMoreGame() {}
    void HideMoreGame() {}
    void InitPromote() {}
    void ShowPromoteInter() {}

    void ShowMoreGameButton(int x, int y, int w, int h, const std::string& thisAppId,
                            const std::string& defUrl, char textColor, bool clickCallback) {
        Send(Action::_ACTION_VOID_MOREGAME_SHOW_BUTTON,
             Join(",", {x, y, w, h, textColor, thisAppId, defUrl, clickCallback}));
    }
    void HideMoreGameButton() { Send(Action::_ACTION_VOID_MOREGAME_HIDE_BUTTON); }
    void UpdateMoreGameData(const std::string& thisAppId) {
        // Sends only when NeedsStart returns true. The first field stays empty and the second is
        // 0, so the id "abc" goes out as ",0,abc".
        if (NeedsStart("PAVEN.PVNative.Instance.Start not right, Call Application.Quit"))
            Send(Action::_ACTION_VOID_MOREGAME_UPDATE, ",0," + thisAppId);
    }
    void ShowMoreGameDialog(const std::string& thisAppId, const std::string& defUrl) {
        Send(Action::_ACTION_VOID_MOREGAME_SHOW_DIALOG, Join(",", {thisAppId, defUrl}));
    }
    // Whatever is not exactly "0" counts as enabled, even an empty answer.
    bool IsMoreGameEnabled() { return Ask(Action::_ACTION_RETSTR_GET_MOREGAME_ENABLED) != "0"; }
    void RequestMoreGameData() { Send(Action::_ACTION_VOID_CALLBACK_MOREGAME_DATA_READY); }
    void ReportMoreGameShow(const std::string& param) {
        Send(Action::_ACTION_VOID_MOREGAME_BUTTON_SHOW, param);
    }
    void ReportMoreGameClick(const std::string& param) {
        Send(Action::_ACTION_VOID_MOREGAME_BUTTON_CLICK, param);
    }
};

}  // namespace game::PAVEN
