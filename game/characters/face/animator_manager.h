// What all people of a page share: the expressions that they know, the time to blink, and how many of them
// may show off at once.
#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "game/foundation/singletons.h"

namespace game::Characters {

class AnimatorDeployer;

class AnimatorManager final : public MonoSingleton<AnimatorManager> {
 public:
    using Key = std::string_view;
    static constexpr Key Default = "Default", Laughing = "Laughing", Surprised = "Surprised",
                         Crying = "Crying", Embarrassed = "Embarrassed", Angry = "Angry",
                         EyesClosed = "EyesClosed", Eating = "Eating", Sleeping = "Sleeping",
                         Impish = "Impish";
    // The animator knows them by their place in here.
    static constexpr std::array<Key, 10> fxKeys{Default, Laughing, Surprised, Crying, Embarrassed,
                                                Angry,   Eating,   Sleeping,  Impish, EyesClosed};
    // Those that a child can choose, in the order of the panel.
    static constexpr std::array<Key, 7> fxListKeys{Laughing, Angry,       Crying, Surprised,
                                                   Impish,   Embarrassed, Default};
    // -1 when it is not there.
    template <size_t count>
    static int IndexOf(const std::array<Key, count>& keys, Key key) {
        for (size_t i = 0; i < count; i++)
            if (keys[i] == key) return static_cast<int>(i);
        return -1;
    }

    static constexpr float blinkInterval = 3;

    // --- Who can be seen: one of them blinks every few seconds

    void Register(AnimatorDeployer& person);
    void Unregister(const AnimatorDeployer& person);

    // --- Who shows what they can while they wait

    int AniShowCount() const;
    void BeginShow(AnimatorDeployer& person);
    // Also when it never began.
    void EndShow(const AnimatorDeployer& person);

    // --- For developers: faces change, but mouths keep still

    bool isEmojiAnimationOff = false;
    Event<> emojiAniOffAction, emojiAniOnAction;

    void Init() override;
    void OnFrame() override;

 private:
    std::vector<Ref<AnimatorDeployer>> animatorDeployers_, showing_;
    float blinkCountDown_ = blinkInterval;
};

}  // namespace game::Characters
