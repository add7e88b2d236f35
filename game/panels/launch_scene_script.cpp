/*
 * Shows the launch screen in the player's language and moves its runner along the bar.
 * OnFirstFrame picks one of the two layouts and stores its parts, which the rest of the code works
 * with, so the bar can be moved only after that. From then on the label's dots run by themselves,
 * while ProgressTo and ProgressToCoroutine share the tween made by Fill.
 */
#include "game/panels/launch_scene_script.h"

#include <algorithm>

#include "engine/base/utf8.h"
#include "engine/motion/tween.h"
#include "engine/skeleton/skeleton_image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/foundation/setting_asset.h"
#include "game/panels/i18n.h"

namespace game {

namespace {

// Counts whole characters, not bytes: a Chinese one takes several bytes in UTF-8.
int CountCharacters(std::string_view text) {
    int count = 0;
    for (; !text.empty(); count++) TakeCharacter(text);
    return count;
}

std::string FirstCharacters(std::string_view text, int count) {
    std::string_view rest = text;
    for (; count > 0 && !rest.empty(); count--) TakeCharacter(rest);
    // What was taken from the front is the difference of the two lengths, so the cut falls between
    // characters.
    return std::string(text.substr(0, text.size() - rest.size()));
}

}  // namespace

COMPONENT(LaunchSceneScript, "LaunchSceneScript");

void LaunchSceneScript::OnFirstFrame() {
    const auto settings = SettingReader::ScriptableObject();
    const bool chinese = I18N::isChinese();
    HealthText->object().active(settings->showHealthNotice);
    ProgressBar = chinese ? ProgressBar_CN : ProgressBar_EN;
    Loading = chinese ? Loading_CN : Loading_EN;
    LoadingText = chinese ? LoadingText_CN : LoadingText_EN;
    Panel_CN->active(chinese);
    Panel_EN->active(!chinese);

    loadingStr = I18N::Get("LOADING");
    loadingStrLength = CountCharacters(loadingStr);
    LoadingText->font = I18N::Font(true);
    CopyRightText->text = chinese && settings->showPavenGameCode ? settings->GetCopyRightString() : "";

    // Measured before a tween moves the runner, as Fill counts from here.
    sourcePos = Loading->rect().position();
    progressBarWidth = UiRect::Of(ProgressBar->object()).width();
    Start(UpdateText());
}

// The tween's step uses this component, so it must not run on after it.
void LaunchSceneScript::OnDestroy() { KillTweens(ProgressBar); }

void LaunchSceneScript::ProgressTo(float p) { Fill(p); }

Routine LaunchSceneScript::ProgressToCoroutine(float p) { co_await Fill(p); }

Tween LaunchSceneScript::Fill(float p) {
    return Animate(ProgressBar, &Slider::value, &Slider::value, p, 0.3f).OnStep([this] {
        // Follows the bar's present value: at 0.25 of a bar 400 wide, the runner stands 100 to the
        // right of its start.
        if (Loading) Loading->rect().position(sourcePos + Vec2(ProgressBar->value() * progressBarWidth, 0));
    });
}

Routine LaunchSceneScript::UpdateText() {
    constexpr int dots = 3;
    for (;; updateCount++) {
        co_await Seconds(0.5);
        // "Loading..." has 10 characters, so 7 to 10 are shown in turn, then 7 again. A label
        // shorter than three starts from nothing.
        LoadingText->text =
            FirstCharacters(loadingStr, std::max(loadingStrLength - dots, 0) + updateCount % (dots + 1));
    }
}

}  // namespace game
