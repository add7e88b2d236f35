// What panels and buttons show of another game.
#pragma once

#include <cstdint>
#include <string>

#include "engine/drawing/texture.h"

namespace game {

using namespace engine;

// On a button, as an icon, a banner or a line of a table.
struct DisplayModel {
    std::string desc;
    // Null while the picture is not here yet; the address says where it is.
    Ref<Texture> icon;
    std::string iconUrl;
    Ref<Texture> banner, interstitial;
    std::string textureId, launchUrl, link, appName, packageName, buttonText;
    bool isNew = false;
    // "ad" asks for a mark in the icon's corner.
    std::string markType;
    int32_t roundAngle = 0;
};

// On the whole screen.
struct DisplayInterstitialModel {
    std::string videoUrl;
    float duration = 0, videoSkipDelay = 0;
    std::string gameIconUrl, gameName, gameDesc;
    bool isShowSkip = false;
    std::string bgUrl, appLink, packageName, pictureId, pictureName, videoName, videoId;
};

}  // namespace game
