// The first screen that a player sees: something runs along a bar while the game gets ready. The launch moves
// the bar, and the screen shows it.
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace engine {
class SkeletonImage;
class Slider;
class Text;
class Tween;
}  // namespace engine

namespace game {

using namespace engine;

class LaunchSceneScript final : public Component {
 public:
    // There is one layout for each language; only that of the player is seen.
    Ref<SceneObject> Panel_EN, Panel_CN;
    Ref<Slider> ProgressBar_CN, ProgressBar_EN;
    // What runs along the bar.
    Ref<SkeletonImage> Loading_CN, Loading_EN;
    Ref<Text> LoadingText_CN, LoadingText_EN;
    // A word on healthy playing, and who publishes the game. Whether they are seen is up to the settings.
    Ref<Text> HealthText, CopyRightText;

    // Those of the player's language.
    Ref<Slider> ProgressBar;
    Ref<SkeletonImage> Loading;
    Ref<Text> LoadingText;
    // Where the runner starts, and how far it has to go.
    Vec2 sourcePos{0, 0};
    float progressBarWidth = 0;
    // The label with all of its dots, which come one by one.
    std::string loadingStr;
    int32_t loadingStrLength = 0, updateCount = 0;

    FIELDS(Panel_EN, Panel_CN, ProgressBar_CN, ProgressBar_EN, Loading_CN, Loading_EN, LoadingText_CN,
           LoadingText_EN, HealthText, CopyRightText)

    // Lets the bar go to a value from 0 to 1. The second one ends when it is there.
    void ProgressTo(float p);
    Routine ProgressToCoroutine(float p);

    void OnFirstFrame() override;
    void OnDestroy() override;

 private:
    Routine UpdateText();
    Tween Fill(float p);
};

}  // namespace game
