#include "game/painting/doodling_statistics.h"

#include <algorithm>
#include <utility>

#include "game/bridge/pv_native.h"
#include "game/bridge/release.h"

namespace game {

COMPONENT(DoodlingStatistics, "DoodlingStatistics");

namespace {

// The record of that id in a list; a new one when there is none.
Value& RecordOf(Value::List& list, const char* key, const std::string& id) {
    const auto found =
        std::ranges::find_if(list, [&](const Value& each) { return each[key].asText() == id; });
    if (found != list.end()) return *found;
    list.emplace_back(Value::Record{{key, id}});
    return list.back();
}

}  // namespace

void DoodlingStatistics::Init(const std::string& patternCode) {
    PVNative& native = PVNative::Instance();
    tb["deviceCode"] = native.GetDeviceUID();
    tb["os"] = native.GetDeviceOSFullname();
    tb["appVersion"] = std::string(releaseVersion);
    tb["patternCode"] = patternCode;
    for (const char* counter :
         {"downloadNum", "undoNum", "redoNum", "resetNum", "trashNum", "painterZoomNum"})
        tb[counter] = 0;
}

void DoodlingStatistics::RecordColoring() {
    if (std::exchange(BrushInfo.recorded, true)) return;
    Value::List brushes = tb["brushInfo"].asList();
    Value& brush = RecordOf(brushes, "brushId", BrushInfo.brushId);
    Value::List colors = brush["color"].asList();
    Value& color = RecordOf(colors, "colorId", BrushInfo.colorId);
    if (color["brushScale"].isNothing()) color["brushScale"] = BrushInfo.brushScale;
    color["num"] = color["num"].asWhole() + 1;
    brush["color"] = std::move(colors);
    tb["brushInfo"] = std::move(brushes);
}

void DoodlingStatistics::EndStatistics(int drawTime, int totalTime, int starNum) {
    tb["starNum"] = starNum;
    tb["drawTime"] = drawTime;
    tb["totalTime"] = totalTime;
}

void DoodlingStatistics::Take(std::string& held, const std::string& id) {
    if (held == id) return;
    held = id;
    BrushInfo.recorded = false;
}

void DoodlingStatistics::Count(const char* what) { tb[what] = tb[what].asWhole() + 1; }

}  // namespace game
