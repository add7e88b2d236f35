// Where the child was when an advert was asked for, and what the statistics call adverts.
#pragma once

#include "engine/scene/fields.h"

namespace game {

enum class EInterstitialSource {
    None,
    Loading,
    Play,
    Emoji,
    OpenNpcList,
    CloseNpcList,
    Home,
    OpenSettings,
    CloseSettings,
    OpenReset,
    CloseReset,
    Map
};

enum class ERewardedVideoSource {
    None,
    Human,
    Pet,
    PenItem,
    ModelSuit,
    RewardBox,
    BrushItem,
    Scene,
    SceneItem,
    Christmas
};

enum class EBannerSource { None, Banner };

struct SCSource {
    // Set before the advert is asked for.
    static inline EInterstitialSource interstitialSource = EInterstitialSource::Loading;
    static inline ERewardedVideoSource rewardedVideoSource = ERewardedVideoSource::None;
    static inline EBannerSource bannerSource = EBannerSource::Banner;
};

enum class ESCEvent { interstitial, rewardedVideo, banner };
ENUM_NAMES(ESCEvent, interstitial, rewardedVideo, banner)

enum class ESCAdsAction { None, Start, Finish, Failed, Click };

struct SCEnum {
    static std::string ToSCAction(ESCEvent event) { return engine::NameOf(event); }
};

}  // namespace game
