// The dresses that the child has painted: which pictures belong to each, and where these lie on whoever wears
// it.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/fields.h"
#include "game/foundation/singletons.h"

namespace game {

using namespace engine;

// In pixels: from the middle of the canvas to the middle of the picture, and how large the canvas was.
struct DressOffset {
    float xx = 0, yy = 0;
    FIELDS(xx, yy)
};
struct OriginSize {
    float width = 0, height = 0;
    FIELDS(width, height)
};

struct DoodlingDataInfo {
    // A key of the table DoodlingTemplate.
    std::string style;
    // Nothing is there for parts that the dress does not have. Paths are full ones.
    std::optional<std::string> skirtPath, bodyPath, armLeftPath, armRightPath;
    std::optional<DressOffset> skirtOffset, bodyOffset, armLOffset, armROffset;
    std::optional<OriginSize> skirtOriginSize, bodyOriginSize, armLOriginSize, armROriginSize;

    FIELDS(style, skirtPath, bodyPath, armLeftPath, armRightPath, skirtOffset, bodyOffset, armLOffset,
           armROffset, skirtOriginSize, bodyOriginSize, armLOriginSize, armROriginSize)

    bool hasArms() const { return !armLeftPath.value_or("").empty() && !armRightPath.value_or("").empty(); }
};

// Who wears a dress shows it so much smaller than it was painted.
constexpr float wornSize = 0.35f;

class DoodlingData : public Singleton<DoodlingData> {
 public:
    // By the number of the dress. Null when there is none.
    const DoodlingDataInfo* GetDoodlingDataInfo(std::string_view key) const;
    // In place of what the dress was before; it is written at once.
    void UpdateDoodlingDataInfo(const std::string& key, DoodlingDataInfo info);
    // The same while a child paints, when no frame may wait for the disk: what this gives back writes it, on
    // any thread, and says whether it has.
    std::function<bool()> UpdateLater(const std::string& key, DoodlingDataInfo info);
    // Says whether there was one.
    bool Remove(const std::string& key);
    void SaveDoodlingData() const { Pack()(); }

    void Init() override;
    void Dispose() override {}

 private:
    static std::string FilePath();
    std::function<bool()> Pack() const;

    std::map<std::string, DoodlingDataInfo, std::less<>> data_;
};

}  // namespace game
