// Where the child was when an advert is asked for.
#pragma once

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

struct SCSource {
    // Set before the advert is asked for.
    static inline EInterstitialSource interstitialSource = EInterstitialSource::Loading;
};

}  // namespace game
