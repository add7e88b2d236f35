#include "game/painting/dress_keeper.h"

#include <algorithm>
#include <array>
#include <filesystem>
#include <utility>

#include "engine/base/clock.h"
#include "game/painting/doodling_data.h"
#include "game/painting/doodling_scene_info.h"

namespace game {

COMPONENT(DressKeeper, "DressKeeper");

namespace {

// Seconds in which more may come along, and before the next try when one failed: a full disk is not emptied
// at once.
constexpr double pause = 3, pauseAfterFailure = 30;

// What the record of a dress has for each part.
struct PartOfRecord {
    const char* name;
    std::optional<std::string> DoodlingDataInfo::*path;
    std::optional<DressOffset> DoodlingDataInfo::*offset;
    std::optional<OriginSize> DoodlingDataInfo::*size;
};
using Info = DoodlingDataInfo;
constexpr std::array partsOfRecord = {
    PartOfRecord{"skirt", &Info::skirtPath, &Info::skirtOffset, &Info::skirtOriginSize},
    PartOfRecord{"body", &Info::bodyPath, &Info::bodyOffset, &Info::bodyOriginSize},
    PartOfRecord{"armL", &Info::armLeftPath, &Info::armLOffset, &Info::armLOriginSize},
    PartOfRecord{"armR", &Info::armRightPath, &Info::armROffset, &Info::armROriginSize}};

// Tells what the saved pictures belong to.
DoodlingDataInfo RecordOf(const std::string& folder, const std::vector<Ref<PainterCanvas>>& parts) {
    DoodlingDataInfo record;
    record.style = DoodlingSceneInfo::Instance().style;
    for (const Ref<PainterCanvas>& part : parts) {
        const auto place = std::ranges::find(partsOfRecord, part->object().name(), &PartOfRecord::name);
        record.*place->path = folder + part->painterManager->object().name() + "_icon.png";
        record.*place->offset = {part->averageOffset.x, part->averageOffset.y};
        record.*place->size = {part->averageOriginSize.x, part->averageOriginSize.y};
    }
    return record;
}

}  // namespace

void DressKeeper::Open(std::string folder, std::vector<Ref<PainterCanvas>> parts) {
    folder_ = std::move(folder);
    parts_ = std::move(parts);
    DoodlingSceneInfo::Instance().isKept = true;
}

// --- What happens to it

void DressKeeper::BeginStroke() {
    if (!isDue()) due_ = Clock::UnscaledNow() + pause;
    isStroke_ = true;
    DoodlingSceneInfo::Instance().savePainterCanvas = true;
}

void DressKeeper::Add(int steps) {
    if (!isDue()) due_ = Clock::UnscaledNow() + pause;
    // Of a new dress, the disk has nothing yet, and all of it would be lost.
    if (steps_ == 0) due_ = 0;
    isNew_ = true;
    isStroke_ = false;
    steps_ += steps;
    DoodlingSceneInfo::Instance().savePainterCanvas = true;
}

void DressKeeper::TakeBack() {
    if (!isDue()) due_ = Clock::UnscaledNow() + pause;
    isNew_ = true;
    steps_--;
    DoodlingSceneInfo& info = DoodlingSceneInfo::Instance();
    if (steps_ > 0 || isStroke_ || info.enterType != 1) return;
    // Nobody wants to wear a new dress on which nothing is painted.
    isNew_ = info.savePainterCanvas = false;
    DoodlingSceneInfo::NewDress(0);
    Start(Discard());
}

// --- To the disk

uint64_t DressKeeper::version() const {
    uint64_t newest = 0;
    for (const Ref<PainterCanvas>& part : parts_)
        newest = std::max(newest, part->painterManager->rt()->place().version);
    return newest;
}

void DressKeeper::OnFrame() {
    if (!isDue() || Clock::UnscaledNow() < due_ || !writing_.done()) return;
    if (isNew_ || version() != written_) writing_ = Start(Write());
}

Routine DressKeeper::Keep() {
    co_await writing_;
    if (!isDue()) co_return;
    writing_ = Start(Write());
    co_await writing_;
}

Routine DressKeeper::Discard() {
    co_await writing_;
    Erase();
}

void DressKeeper::Erase() const {
    const DoodlingSceneInfo& info = DoodlingSceneInfo::Instance();
    // Something may have been painted again meanwhile.
    const bool isLeftOver = saving_ && info.enterType == 1 && !info.savePainterCanvas;
    if (!isLeftOver || !DoodlingData::Instance().Remove(std::to_string(info.index))) return;
    std::error_code none;
    std::filesystem::remove_all(folder_, none);
}

Routine DressKeeper::Write() {
    isNew_ = false;
    written_ = version();
    DressPictures pictures;
    for (const Ref<PainterCanvas>& part : parts_) {
        part->painterManager->CompleteTextures(pictures);
        co_await NextFrame();
    }
    const Clock::Loading writing;
    Begin(std::move(pictures));
    co_await *saving_;
    End();
}

void DressKeeper::KeepNow() {
    const bool isUnderWay = writing_.running();
    writing_.Stop();
    if (!DoodlingSceneInfo::Instance().savePainterCanvas) {
        if (saving_) saving_->Finish();
        return Erase();
    }
    if (!isDue() && !isUnderWay) return;
    DressPictures pictures;
    for (const Ref<PainterCanvas>& part : parts_) part->painterManager->CompleteTextures(pictures);
    if (saving_) saving_->Finish();
    isNew_ = false;
    Begin(std::move(pictures));
    saving_->Finish();
    End();
}

void DressKeeper::Begin(DressPictures pictures) {
    const DoodlingSceneInfo& info = DoodlingSceneInfo::Instance();
    const std::string key = std::to_string(info.index);
    // Before the disk has it: a number without a dress is passed over, but a dress without it is lost.
    if (info.enterType == 1 && info.savePainterCanvas) DoodlingSceneInfo::NewDress(info.index);
    saving_.emplace(folder_, std::move(pictures),
                    DoodlingData::Instance().UpdateLater(key, RecordOf(folder_, parts_)));
}

void DressKeeper::End() {
    DoodlingSceneInfo& info = DoodlingSceneInfo::Instance();
    info.isKept = saving_->succeeded();
    isNew_ |= !info.isKept;
    due_ = Clock::UnscaledNow() + (info.isKept ? pause : pauseAfterFailure);
}

}  // namespace game
