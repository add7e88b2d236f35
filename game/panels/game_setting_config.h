// What the popup with the settings is made of, and where its buttons lead.
#pragma once

#include <functional>
#include <string>

#include "engine/drawing/sprite.h"
#include "engine/scene/settings.h"
#include "engine/scene/template.h"
#include "game/panels/tmp_info.h"

namespace engine {
// Names are enough for the Refs below; the .cpp includes the full types.
class Canvas;
class Curve;
class Font;
}  // namespace engine

namespace game {

using namespace engine;

// The popup asks the virtual getters for its template, canvas, font, pictures and labels, so a
// derived config can replace these. It reads the callbacks, links, curves and times straight from
// the fields.
class GameSettingConfig : public Asset {
 public:
    // What is made from it must have a GameSettingScript, or GameSettingManager::Show returns
    // null.
    Ref<Template> prefab;
    // Looked up at the press, so they may be set while the popup is open; an empty one is passed
    // over.
    std::function<void()> onClickHome, onLogout;
    // The game's number on the page of awards, and that page's server, like "https://example.org".
    std::string appId, awardsHost;
    // Links, or texts of the package, like "Parents/Privacy_en".
    std::string privacyUrl, userTermsUrl, forParentsUrl, rateUsUrl, followUrl, contactUrl;
    // The opening curve and time count for CommonGameSettingScript, while GameSettingScript grows
    // in a fixed 0.5 seconds. The closing ones serve the close button of both.
    Ref<Curve> openPanelCurve, closePanelCurve;
    // In seconds.
    float openPanelTime = 0.5f, closePanelTime = 0.3f;
    // Needs the engine:: because the method Font() hides the type's name within this class. When
    // null, the labels keep the fonts of the template.
    Ref<engine::Font> font;
    Ref<Sprite> musicOn, musicOff, wechatIcon, tiktokIcon, facebookIcon;
    TMPInfo homeBtnTxt{.i18NKey = "HOME_NAME"}, musicBtnTxt{.i18NKey = "MUSIC_NAME"},
        followBtnTxt{.i18NKey = "FOLLOW_US"}, contactUsBtnTxt{.i18NKey = "CONTACT_US"},
        rateUsBtnTxt{.i18NKey = "RATE_US"}, forParentsBtnTxt{.i18NKey = "FOR_PARENTS"},
        userTermsBtnTxt{.i18NKey = "TERMS_USE"}, privacyBtnTxt{.i18NKey = "PRIVACY_POLICE"},
        showBtnTxt{.i18NKey = "SHOW_NAME"}, logoutBtnTxt{.i18NKey = "LOG_OUT"};

    // The two callbacks and renderCanvas_ are left out: code sets them while the game runs.
    FIELDS(prefab, appId, awardsHost, privacyUrl, userTermsUrl, forParentsUrl, rateUsUrl, followUrl,
           contactUrl, openPanelCurve, closePanelCurve, openPanelTime, closePanelTime, font, musicOn,
           musicOff, wechatIcon, tiktokIcon, facebookIcon, homeBtnTxt, musicBtnTxt, followBtnTxt,
           contactUsBtnTxt, rateUsBtnTxt, forParentsBtnTxt, userTermsBtnTxt, privacyBtnTxt, showBtnTxt,
           logoutBtnTxt)

    // --- What the popup asks; others may answer differently

    virtual Ref<Template> Prefab() const { return prefab; }
    // Where the popup appears.
    virtual Ref<Canvas> RenderCanvas() const { return renderCanvas_; }
    // Called when the getter gives null, and the getter is asked again right after. Who overrides
    // one of the two must keep them in step.
    virtual void RenderCanvas(Ref<Canvas> canvas) { renderCanvas_ = canvas; }
    virtual Ref<engine::Font> Font() const { return font; }
    virtual Ref<Sprite> MusicOn() const { return musicOn; }
    virtual Ref<Sprite> MusicOff() const { return musicOff; }
    virtual Ref<Sprite> WechatIcon() const { return wechatIcon; }
    virtual Ref<Sprite> TikTokIcon() const { return tiktokIcon; }
    virtual Ref<Sprite> FacebookIcon() const { return facebookIcon; }
    virtual Ref<Sprite> FollowBtnIcon() const;
    // The labels are returned by reference, so an override must return something that outlives the
    // call, such as a member, and not a temporary.
    virtual const TMPInfo& HomeBtnTxt() const { return homeBtnTxt; }
    virtual const TMPInfo& MusicBtnTxt() const { return musicBtnTxt; }
    virtual const TMPInfo& FollowBtnTxt() const { return followBtnTxt; }
    virtual const TMPInfo& ContactUsBtnTxt() const { return contactUsBtnTxt; }
    virtual const TMPInfo& RateUsBtnTxt() const { return rateUsBtnTxt; }
    virtual const TMPInfo& ForParentsBtnTxt() const { return forParentsBtnTxt; }
    virtual const TMPInfo& UserTermsBtnTxt() const { return userTermsBtnTxt; }
    virtual const TMPInfo& PrivacyBtnTxt() const { return privacyBtnTxt; }
    virtual const TMPInfo& ShowBtnTxt() const { return showBtnTxt; }
    virtual const TMPInfo& LogoutBtnTxt() const { return logoutBtnTxt; }

 private:
    Ref<Canvas> renderCanvas_;
};

}  // namespace game
