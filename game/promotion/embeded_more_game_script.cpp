/*
 * Runs the button that shows the icon of another game and opens the dialog with more of them.
 * Begin prepares the image, the report and the finger handler once; from then on OnFrame changes
 * the icon from time to time and makes the button ready for taps again. SetGameIcon asks
 * PromoteManager for a model and leaves missing pictures to WebImage, whose results go back to
 * PromoteManager. OnUp decides whether a tap counts and who deals with it. The functions at the
 * end find buttons that lie wholly on the screen.
 */
#include "game/promotion/embeded_more_game_script.h"

#include <algorithm>
#include <utility>

#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/scene/scenes.h"
#include "engine/screen/screen.h"
#include "engine/ui/canvas.h"
#include "game/bridge/pv_native.h"
#include "game/foundation/event_trigger_listener.h"
#include "game/foundation/setting_asset.h"
#include "game/panels/i18n.h"
#include "game/panels/library/web_image.h"
#include "game/promotion/more_game_big_button.h"
#include "game/promotion/promote_manager.h"
#include "game/sound/sound_manager.h"

namespace game {

using PAVEN::PVNative;
using PAVEN::MODULE::EventTriggerListener;

COMPONENT(EmbededMoreGameScript, "EmbededMoreGameScript");

constexpr const char* advert = "ad";
constexpr float markRoundness = 15;

// Finds the WebImage at the first call and keeps it; null while the object has none, as before
// Begin has added it. The action it is given passes fetched pictures to PromoteManager, unless one
// was set already.
WebImage* EmbededMoreGameScript::mRawImage() {
    if (_rawImage) return _rawImage.get();
    _rawImage = object().Get<WebImage>();
    if (_rawImage && !_rawImage->cacheImageAction) {
        _rawImage->cacheImageAction = [](const Ref<Texture>& texture, const std::string& url, bool dispose) {
            if (const Ref<PromoteManager> promotion = PromoteManager::Instance())
                promotion->OnTextureFetched(texture, url, dispose);
        };
    }
    return _rawImage.get();
}

void EmbededMoreGameScript::OnEnable() {
    // Begin sets hasBegun_ only after its waits, so a start that was cut short is tried again at
    // the next enabling. Once it is set, neither the report nor the finger handler is doubled.
    if (!hasBegun_) Start(Begin());
}

Routine EmbededMoreGameScript::Begin() {
    // A button that hides at once, because there is nothing to show, was never seen: nobody is told of it.
    co_await NextFrame();
    if (!object().Get<WebImage>()) {
        Destroy(object().Get<RawImage>());
        // A frame between the two gives Destroy time to remove the plain image before the new one
        // comes.
        co_await NextFrame();
        object().Add<WebImage>();
    }
    hasBegun_ = true;
    SetGameIcon();
    PVNative::Instance().ReportMoreGameShow(NameOf(MoreGameType));

    EventTriggerListener& fingers = EventTriggerListener::Get(object());
    fingers.OnUp.Add(this, [this](SceneObject& icon, PointerEvent& event) { OnUp(icon, event); });
    if (IsShowAdCornerMark) SetCornerMark(advert, markRoundness);
}

void EmbededMoreGameScript::OnFrame() {
    // Taps are freed on a fixed beat, not a fixed time after the last one: after a tap in frame
    // 130 the next counts from frame 180.
    if (Clock::Frame() % 60 == 0) isClickable = true;
    if (Clock::Frame() % 600 == 0 && mRawImage()) SetGameIcon();
}

void EmbededMoreGameScript::SetGameIcon() {
    const Ref<PromoteManager> promotion = PromoteManager::Instance();
    WebImage* image = mRawImage();
    if (!promotion || !image) return;
    // With true, the model may come without its picture, since WebImage can fetch that by the
    // address.
    const DisplayModel model = promotion->GetRandomIcon(true);
    // An empty address when the picture is already here leaves WebImage nothing to fetch.
    image->url = model.icon ? "" : model.iconUrl;
    if (model.icon) image->texture = model.icon;
    // Until its picture comes, if it ever does.
    if (!image->texture) image->texture = promotion->defaultIcon();
    image->Radius = static_cast<float>(model.roundAngle);
    if (IsShowAdCornerMark && model.markType == advert) SetCornerMark(advert, markRoundness);
    // A model without a link leaves mCurrentUrl as it was.
    if (model.link.empty()) return PromoteManager::Log("MoreGame Internal open default: " + mCurrentUrl);
    PromoteManager::Log("MoreGame Internal open: " + model.link);
    mCurrentUrl = model.link;
}

void EmbededMoreGameScript::SetCornerMark(const std::string& markType, float roundAngle) {
    // The mark is made once and used again; later calls only renew its picture, place, size and
    // roundness.
    if (!mMarker) {
        if (!mRawImage()) return PromoteManager::LogError("No find ad conrner mark resource!");
        SceneObject* mark = SceneObject::Create("AdCornerMark", &object());
        // Below whatever frames the icon.
        mark->index(0);
        auto* image = mark->Add<RoundCornerRawImage>();
        image->touchable = false;
        // With the pivot at (0, 0) the mark's position is its lowest corner, so icon.min below
        // lays it exactly on the icon's.
        image->rect().pivot({0, 0});
        image->Corners = {0, 0, 1, 0};
        mMarker = image;
    }
    // The name becomes "adcn" in Chinese and "ad" otherwise. If there is no such picture, the mark
    // keeps the one it has.
    if (const auto picture = Resources::Load<Texture>(markType + (I18N::isChinese() ? "cn" : "")))
        mMarker->texture = picture;
    const Rect icon = mRawImage()->rect().rect();
    const float width = (icon.max.x - icon.min.x) * CornerSizeScale;
    const Vec2 picture = mMarker->texture ? mMarker->texture->size() : Vec2(1);
    mMarker->object().localPosition(icon.min);
    // The height follows the shape of the picture: an icon 200 wide, a scale of 0.4 and a picture
    // of 100 by 50 give 80 by 40. Without a picture it is a square.
    mMarker->rect().size({width, width * picture.y / picture.x});
    mMarker->Radius = roundAngle;
}

void EmbededMoreGameScript::OnUp(SceneObject& icon, PointerEvent& event) {
    // Neither a drag is a tap, nor what ends because the page goes.
    if (event.dragging || !event.canClick) return;
    // The handler is taken out before it is called. So it serves one tap only, and the callback
    // below, which enters OnUp again, doesn't run into it a second time.
    if (const auto takeOver = std::exchange(takeOverIconClickOnce, nullptr)) {
        const Ref<EmbededMoreGameScript> self = this;
        const bool canClick = takeOver(
            [self](SceneObject& object, PointerEvent& touch) {
                // The callback may be kept and called later, when the button is gone, so self is
                // checked first.
                if (self) self->OnUp(object, touch);
            },
            icon, event);
        // Whoever took the tap decides whether the next is let through. After false, even the
        // callback gets no further until OnFrame frees the button.
        isClickable = canClick;
        return;
    }
    // Reads and clears in one step, so a quick second tap ends here.
    if (!std::exchange(isClickable, false)) return;
    SoundManager::PlaySound("button");
    // Under parent control the dialog isn't opened from here; the callback is called in its place,
    // and without one only the sound is heard.
    if (!SettingReader::ScriptableObject()->IsParentControlEnable) {
        OpenMoreGameDialog();
    } else if (showParentControllerCallBack) {
        showParentControllerCallBack();
    }
}

void EmbededMoreGameScript::OpenMoreGameDialog() const {
    PVNative::Instance().ShowMoreGameDialog("", "");
    const Ref<PromoteManager> promotion = PromoteManager::Instance();
    // The dialog opens in any case, but the click is reported only when the server's games are
    // there.
    if (promotion && promotion->IsEntryDataReady())
        PVNative::Instance().ReportMoreGameClick(NameOf(MoreGameType));
}

// Does the whole rectangle lie on the screen?
static bool IsVisible(const SceneObject& object, const Camera* camera) {
    const auto* canvas = object.GetAbove<Canvas>();
    // Without a canvas, or on one with an eye, the corners are points in the world and need a
    // camera. Otherwise they are compared with the screen as they stand.
    const bool isInWorld = !canvas || canvas->eye();
    if (isInWorld && !camera) return false;
    const Rect screen{{0, 0}, Screen::size()};
    return std::ranges::all_of(object.Need<UiRect>().corners(), [&](Vec2 corner) {
        return screen.Contains(isInWorld ? camera->ToScreen(corner) : corner);
    });
}

template <class T>
static std::vector<T*> FindVisible(const Camera* camera) {
    std::vector<T*> all = Scenes::FindAll<T>();
    // If there is no main camera either, what stands in the world is left out, while canvases
    // without an eye are still tested.
    if (!camera) camera = Camera::Main();
    std::erase_if(all, [&](const T* each) { return !IsVisible(each->object(), camera); });
    return all;
}

std::vector<EmbededMoreGameScript*> EmbededMoreGameScript::GetAllVisibleScripts(const Camera* camera) {
    std::vector<EmbededMoreGameScript*> all = FindVisible<EmbededMoreGameScript>(camera);
    // Buttons marked isEmbedded are left out, even when they are on the screen.
    std::erase_if(all, [](const EmbededMoreGameScript* each) { return each->isEmbedded; });
    return all;
}

std::vector<MoreGameBigButton*> EmbededMoreGameScript::GetAllVisibleBigMoreGame(const Camera* camera) {
    return FindVisible<MoreGameBigButton>(camera);
}

}  // namespace game
