// What the promotion's servers are told, and what they answer: records that are written as JSON, member by
// member.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/fields.h"

namespace game::MoreGame {

using namespace engine;

// --- The list of other games whose icons take turns on a button

struct MoreGameEntryDataRequestModel {
    std::string channel, appId, language;
    FIELDS(channel, appId, language)
};

struct MoreGameEntryData {
    // "ad" asks for a mark in the icon's corner.
    std::string markType;
    int32_t roundAngle = 0;
    std::string highIconUrl, lowIconUrl;
    // Opens the game, or its page in a store.
    std::string appLaunchUrl, appName;
    FIELDS(markType, roundAngle, highIconUrl, lowIconUrl, appLaunchUrl, appName)
};

struct MoreGameEntryDataList {
    std::vector<MoreGameEntryData> appInfo;
    FIELDS(appInfo)
};

struct MoreGameEntryDataResponseModel {
    int32_t act = 0;
    std::string msg;
    MoreGameEntryDataList data;
    FIELDS(act, msg, data)
};

// --- One advert that fills the screen

struct InterstitialRequestModel {
    std::string appId, channel, deviceType, landOrPort, language, udid, launchTime;
    std::vector<std::string> installList;
    FIELDS(appId, channel, deviceType, landOrPort, language, udid, launchTime, installList)
};

struct PicMaterialModel {
    std::string pic;
    FIELDS(pic)
};

struct VidMaterialModel {
    // The film, and a picture for behind it.
    std::string vid, name, pic, desc;
    FIELDS(vid, name, pic, desc)
};

struct InterstitialDataModel {
    std::string appLink, appName, appId;
    std::optional<PicMaterialModel> materialsPic;
    std::optional<VidMaterialModel> materialsVid;
    // Its film was not there yet when its turn came; how often it was asked for, and whether that was enough.
    bool isRecycled = false;
    int32_t triedCount = 0;
    bool willDrop = false;
    // "pic" or "vid".
    std::string materialType;
    std::string icon, linkType, appLaunchUrl;
    // When a film may be skipped, in seconds, and whether it may at all.
    float videoJumpDelay = 0;
    bool isVideoSkip = false;
};

struct InterstitialResponseModel {
    int32_t act = 0;
    std::string msg;
    // Only when `act` is not 0.
    InterstitialDataModel data;

    // Throws when a member is missing or of another kind. Only the icon may be left out.
    static InterstitialResponseModel From(const Value& json);
};

struct InterstitialImageModel {
    std::string portraitUrl, landscapeUrl;
    FIELDS(portraitUrl, landscapeUrl)
};

// --- Banners and a table of games, for a page that lists them

struct MoreGameRequestModel {
    std::string channel, appId, language, deviceType, udid;
    std::vector<std::string> installList;
    FIELDS(channel, appId, language, deviceType, udid, installList)
};

struct MoreGameBaseItem {
    std::string desc, appName, icon, banPic, launchUrl, link, appId, isNew, linkType;
    FIELDS(desc, appName, icon, banPic, launchUrl, link, appId, isNew, linkType)
};
struct BannerItem : MoreGameBaseItem {};
struct TableItem : MoreGameBaseItem {};

struct MoreGameDataModel {
    bool ifMoreGameOpen = false;
    int32_t bannerRolliInterval = 0, jumpOutTime = 0;
    std::vector<BannerItem> appBannerData;
    std::vector<TableItem> appTableData;
    FIELDS(ifMoreGameOpen, bannerRolliInterval, jumpOutTime, appBannerData, appTableData)
};

struct MoreGameResponseModel {
    int32_t act = 0;
    std::string msg;
    MoreGameDataModel data;
    FIELDS(act, msg, data)
};

// --- What was seen of them

struct ReportRequestModel {
    std::string udid, appId, promoteAppId, deviceType, channel, version, actionType, adSource, adShowType,
        entranceSource, pictureId, videoName, videoId, pictureName, adLocation, localTime, localTimeZone;
    FIELDS(udid, appId, promoteAppId, deviceType, channel, version, actionType, adSource, adShowType,
           entranceSource, pictureId, videoName, videoId, pictureName, adLocation, localTime, localTimeZone)
};

struct ReportResponseModel {
    int32_t act = 0;
    std::string msg;
    Value data;
    FIELDS(act, msg, data)
};

}  // namespace game::MoreGame
