/*
 * Opens and closes a panel by fading its canvas group, with an event at the begin and the end of
 * both. OnCreate fits the panel to the screen and leaves it invisible and deaf to touches until
 * Open is called. Without animation the same closing steps run at once, so listeners get the same
 * events either way.
 */
#include "game/spare/panels/base_full_screen_panel.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "engine/drawing/particle_system.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/screen/screen.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/canvas_scaler.h"
#include "game/sound/sound_library.h"

namespace game {

constexpr float fadeTime = 0.5f;

void BaseFullScreenPanel::OnCreate() {
    const Vec2 screen = Screen::size(), reference = RootCanvasScaler->referenceSize();
    _mCurResolutionRatio = screen.x / screen.y;
    _mReferenceResolutionRatio = reference.x / reference.y;
    // For a layout of 1080 by 1920 (0.5625), a screen of 1080 by 2400 (0.45) gives 1.25 and the
    // background grows. One of 1536 by 2048 (0.75) gives 0.75 and the content shrinks.
    _mFitRatio = _mReferenceResolutionRatio / _mCurResolutionRatio;
    if (_mFitRatio < 1) EntityNode->localScale(EntityNode->localScale() * _mFitRatio);
    if (_mFitRatio > 1) BgImgNode->localScale(BgImgNode->localScale() * _mFitRatio);
    Show(0, false);
}

void BaseFullScreenPanel::OnDestroy() {
    // A fade still running would call its end on a panel that is gone, as that callback holds a
    // bare `this`.
    if (ContainerCanvasGroup) KillTweens(ContainerCanvasGroup);
    KillTweens(object());
}

void BaseFullScreenPanel::Open(bool withAnime) {
    OnBeginOpen();
    const auto end = [this] {
        Show(1, true);
        OnEndOpen();
    };
    if (!withAnime) return end();
    PlaySound("CommonUI_Popup");
    // The panel takes touches only when the fade is complete, in `end`.
    Show(0, false);
    FadeTo(ContainerCanvasGroup, 1, fadeTime).OnComplete(end);
}

void BaseFullScreenPanel::Close(bool withAnime) {
    OnBeginClose();
    const auto end = [this] {
        Show(0, false);
        OnEndClose();
        // Comes last, because the listeners of OnEndClose may still need the panel.
        Destroy(&object());
    };
    if (!withAnime) return end();
    PlaySound("CommonUI_Close");
    // Touches are off from the start of the fade, so nobody can press a button on a panel that is
    // closing.
    Answer(false);
    FadeTo(ContainerCanvasGroup, 0, fadeTime).OnComplete(end);
}

void BaseFullScreenPanel::LockTouch() {
    _mLockCount++;
    Answer(false);
}

void BaseFullScreenPanel::UnlockTouch() {
    // An unlock without a lock leaves the count at 0; below that, the next lock would be cancelled
    // out. After two locks the first unlock gives 1, and touches stay off.
    _mLockCount = std::max(0, _mLockCount - 1);
    if (_mLockCount == 0) Answer(true);
}

void BaseFullScreenPanel::Answer(bool on) {
    ContainerCanvasGroup->interactable = ContainerCanvasGroup->blocksTouches = on;
}

void BaseFullScreenPanel::Show(float alpha, bool answers) {
    ContainerCanvasGroup->alpha(alpha);
    Answer(answers);
}

void BaseFullScreenPanel::Once(Event<>& event, std::function<void()> callback) {
    // The listener needs its own token to remove itself, but Add returns it only after the
    // listener is made; the shared pointer lets it be filled in afterwards.
    const auto token = std::make_shared<ListenerToken>();
    *token = event.Add([&event, token, callback = std::move(callback)] {
        event.Remove(*token);
        if (callback) callback();
    });
}

void BaseFullScreenPanel::PlaySound(std::string_view clipPath) {
    PVLibraryTarnSound::SoundManager::ExecuteEvent(clipPath);
}

ParticleSystem* BaseFullScreenPanel::LoadParticle(std::string_view particlePath, SceneObject* parent) {
    const auto effect = Resources::Load<Template>(particlePath);
    SceneObject* made = effect ? effect->Make(parent) : nullptr;
    if (!made) return nullptr;
    // Undoes the growth of the background it is meant to sit under: at 1.25 the effect gets 0.8 of
    // its scale, and 1.25 times 0.8 is 1 again.
    if (_mFitRatio > 1) made->localScale(made->localScale() / _mFitRatio);
    return made->Get<ParticleSystem>();
}

}  // namespace game
