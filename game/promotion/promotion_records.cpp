/*
 * Turns the parsed answer about a full-screen advert into a record, and gives up at the first
 * member that does not fit. `act` is read first, because 0 means there is no advert and `data` is
 * then left alone. After it come the two skip members, then the texts, which go through `Text` so
 * that a failure names the member.
 */
#include "game/promotion/promotion_records.h"

#include "engine/base/fail.h"

namespace game::MoreGame {

namespace {

const std::string& Text(const Value& record, std::string_view name) {
    const Value& member = record[name];
    if (!member.isText()) Fail("there is no text \"{}\"", name);
    return member.asText();
}

}  // namespace

InterstitialResponseModel InterstitialResponseModel::From(const Value& json) {
    const auto act = static_cast<int32_t>(json["act"].asWhole());
    // The narrowed number is held against the full one: 4294967296 would be cut to 0 and pass for
    // "no advert" without this.
    if (!json["act"].isWhole() || act != json["act"].asWhole()) Fail("there is no number \"act\"");
    if (act == 0) return {.msg = json["msg"].asText()};

    const Value &data = json["data"], &materials = data["materials"];
    const Value &delay = data["videoJumpDelay"], &mayBeSkipped = data["isVideoSkip"];
    if (!delay.isNumber() || !mayBeSkipped.isBool()) Fail("it says not when the film may be skipped");
    InterstitialDataModel advert = {.appLink = Text(data, "appLink"),
                                    .appName = Text(data, "appName"),
                                    .appId = Text(data, "appId"),
                                    .materialType = Text(data, "materialType"),
                                    .icon = data["icon"].isNothing() ? "" : Text(data, "icon"),
                                    .linkType = Text(data, "linkType"),
                                    .appLaunchUrl = Text(data, "appLaunchUrl"),
                                    .videoJumpDelay = static_cast<float>(delay.asNumber()),
                                    .isVideoSkip = mayBeSkipped.asBool()};
    // Only the material that `materialType` names is read. With any other type both stay empty,
    // and the advert is still returned.
    if (advert.materialType == "pic") advert.materialsPic = PicMaterialModel{.pic = Text(materials, "pic")};
    if (advert.materialType == "vid")
        advert.materialsVid = VidMaterialModel{.vid = Text(materials, "vid"),
                                               .name = Text(materials, "name"),
                                               .pic = Text(materials, "pic"),
                                               .desc = Text(materials, "desc")};
    return {.act = act, .msg = json["msg"].asText(), .data = std::move(advert)};
}

}  // namespace game::MoreGame
