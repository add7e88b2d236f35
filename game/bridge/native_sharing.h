// What the host shows or sends for the game: questions, links, mails, photos and requests for a rating.
#pragma once

#include "game/bridge/inative.h"

namespace game::PAVEN {

// Packs what the player is to see or send into one string and passes it to the host under an
// action code. Overloads with separate fields join them and go on to the form that takes one text,
// so both reach the host alike. The questions carry a tag and a callback for the answer; links,
// mails, photos and ratings go out through Send without one. Each action has its own field order
// and separator, which the host must share.
class NativeSharing : public virtual INative {
 public:
    // --- Message boxes. Title and message may come as one text, with a "|" between them.

    void ShowMessageBox(const std::string& titleAndMessage) {
        // The tag -1 and the null callback mean that nobody waits to hear that the box was closed.
        CallAction_Void_Callback(Action::ACTION_VOID_CALLBACK_DIALOG_OK, -1, titleAndMessage, nullptr);
    }
    void ShowMessageBox(const std::string& title, const std::string& message) {
        // "Hi" and "Bye" become "Hi|Bye". A bar within the title would therefore move the place
        // where the message begins.
        ShowMessageBox(Join("|", {title, message}));
    }
    // The callback hears "Y" for yes, and something else for no.
    void ShowMessageBoxYesNo(const std::string& titleAndMessage, int callbackTag, Callback callback) {
        CallAction_Void_Callback(Action::ACTION_VOID_CALLBACK_DIALOG_YESNO, callbackTag, titleAndMessage,
                                 std::move(callback));
    }
    void ShowMessageBoxYesNo(const std::string& title, const std::string& message, int callbackTag,
                             Callback callback) {
        ShowMessageBoxYesNo(Join("|", {title, message}), callbackTag, std::move(callback));
    }
    // One with a word of its own on its button: {"title": "", "message": "", "yes": ""}.
    void ShowMessageBoxCustomYes(const std::string& json, int callbackTag, Callback callback) {
        // The JSON goes on untouched, so the caller must already have escaped quotes and line
        // breaks in its texts.
        CallAction_Void_Callback(Action::ACTION_VOID_CALLBACK_DIALOG_CUSTOM_YES, callbackTag, json,
                                 std::move(callback));
    }

    // --- Links, mails and photos

    virtual void OpenURL(const std::string& url, bool openInApp = false) {
        // The ending "|||1" is what asks for the page to open inside the app; without it the bare
        // address is sent.
        Send(Action::ACTION_VOID_OPENURL, openInApp ? url + "|||1" : url);
    }
    void SendEMail(const std::string& toAddress, const std::string& subject, const std::string& content,
                   const std::string& attachment) {
        SendEMail(Join("|", {toAddress, subject, content, attachment}));
    }
    void SendEMail(const std::string& allInOne) { Send(Action::ACTION_VOID_SENDMAIL, allInOne); }
    void FacebookUploadPhoto(const std::string& photoFileName, const std::string& description,
                             const std::string& facebookId) {
        // The id goes first, although it is the last parameter.
        Send(Action::ACTION_VOID_UPLOAD_PHOTO_FACEBOOK, Join("|", {facebookId, photoFileName, description}));
    }
    void SharePhoto(const std::string& photoFileName, const std::string& description,
                    const std::string& facebookId) {
        // Takes the same way as an upload to Facebook, with the same action and the same order of
        // fields.
        FacebookUploadPhoto(photoFileName, description, facebookId);
    }
    void RichSharePhoto(const std::string& photoFileName, const std::string& description,
                        const std::string& URL, const std::string& hashTag) {
        Send(Action::ACTION_VOID_IOS_RICH_SHARE_PHOTO, Join("|", {photoFileName, description, URL, hashTag}));
    }

    // --- Ratings, awards and a word to the parents

    void CheckRatingOnStartup(const std::string& title, const std::string& msg, const std::string& rateUrl,
                              bool bnewVersionRateAgain) {
        // False picks the check at startup and true, in PromptForRating, the prompt; the rest is
        // the same for both.
        CallRating(false, title, msg, rateUrl, bnewVersionRateAgain);
    }
    void PromptForRating(const std::string& title, const std::string& msg, const std::string& rateUrl,
                         bool bnewVersionRateAgain) {
        CallRating(true, title, msg, rateUrl, bnewVersionRateAgain);
    }
    void FirstTimeRating(const std::string& title, const std::string& msg, const std::string& rateUrl) {
        // Has no field for rating again after an update, unlike the requests made by CallRating.
        Send(Action::_ACTION_VOID_FIRST_TIME_RATE, Join(",", {title, msg, rateUrl}));
    }
    void SetRateClickCallbackEnabled(bool enabled) {
        // Join is here only to write the flag as text, as the other requests do; with a single
        // part the separator never appears.
        Send(Action::_ACTION_VOID_RATE_SET_CLICK_CALLBACK, Join("", {enabled}));
    }
    void RateDoRating(const std::string& rateUrl) {
        // The two commas leave title and message empty, so the address stays the third field,
        // where the other rating requests have it.
        Send(Action::_ACTION_VOID_RATE_DO_RATING, ",," + rateUrl);
    }
    void ShowAwardDialog(const std::string& thisAppId, const std::string& url) {
        Send(Action::ACTION_VOID_AWARD_SHOW_DIALOG, Join("|", {thisAppId, url}));
    }
    void ShowForParentDialog(const std::string& thisAppId, const std::string& url) {
        Send(Action::_ACTION_VOID_FORPARENTS_SHOW_DIALOG, Join("|", {thisAppId, url}));
    }

 protected:
    void CallRating(bool prompt, const std::string& title, const std::string& msg, const std::string& rateUrl,
                    bool bnewVersionRateAgain) {
        // The flag changes only the action code. Both actions get the same four fields, so a
        // change of the layout touches both.
        Send(prompt ? Action::_ACTION_VOID_RATE_PROMPT : Action::_ACTION_VOID_RATE_CHECK_ONSTARTUP,
             Join(",", {title, msg, rateUrl, bnewVersionRateAgain}));
    }
};

}  // namespace game::PAVEN
