#include "game/sandbox/records/dirty_records.h"

#include <algorithm>
#include <future>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/storage/data_folder.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/saved_tables.h"

namespace game::Sandbox {

namespace {

using Parts = std::vector<FlatBufferHelper::Part>;

// Seconds before the next try when a write failed: a full disk is not emptied at once.
constexpr double pauseAfterFailure = 30;

std::vector<SandboxObjectDataPtr> dirty;
Parts files;
double due = 0;

// What is being written, and whether all of it was.
std::vector<SandboxObjectDataPtr> underWay;
std::future<bool> writing;
bool lastFailed = false;

bool WriteAll(const Parts& parts) {
    try {
        for (const FlatBufferHelper::Part& part : parts) {
            FlatBufferHelper::Write(part);
            Log("WriteObjectSerializeDatasFile:{}", part.path);
        }
        return true;
    } catch (const std::exception& reason) {
        LogError("The world is not saved: {}", reason.what());
        return false;
    }
}

void Queue(const SandboxObjectDataPtr& record) {
    const auto same = std::ranges::find_if(
        dirty, [&](const SandboxObjectDataPtr& each) { return Extensions::IsSameID(*each, *record); });
    if (same != dirty.end()) {
        *same = record;
    } else {
        dirty.push_back(record);
    }
}

bool Has(const std::vector<std::string>& list, const std::string& text) {
    return std::ranges::find(list, text) != list.end();
}

// The files that have to be written. The list of things away from home goes first with those that left, and
// last without those that came back: whenever the game ends, none of them is forgotten.
Parts PartsOfAll() {
    std::vector<std::string> places;
    std::vector<std::string>& list = SavedTables::GetForeignObjectList();
    const std::vector<std::string> before = list;
    std::vector<std::string> home;
    for (const SandboxObjectDataPtr& record : dirty) {
        const std::string& id = Extensions::UpdateObjectId(*record);
        Log("CheckAndUploadDirtyObjects:{}", id);
        if (!Has(places, record->BirthPlace)) places.push_back(record->BirthPlace);
        const bool isAway = record->BirthPlace != record->CurrentPlace && !record->IsDestroyed;
        if (!isAway) {
            home.push_back(id);
        } else if (!Has(list, id)) {
            list.push_back(id);
        }
    }

    Parts parts = std::move(files);
    if (list != before || lastFailed) parts.push_back(SavedTables::PackForeignObjectList());
    for (const std::string& place : places)
        if (const RecordTable* table = SavedTables::CheckOrCacheSerializeDatas(place))
            parts.push_back(SavedTables::Pack(place, *table));
    const size_t left = std::erase_if(list, [&](const std::string& id) { return Has(home, id); });
    if (left > 0) parts.push_back(SavedTables::PackForeignObjectList());
    return parts;
}

void WriteIfDue() {
    if (writing.valid() && writing.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    DirtyRecords::Finish();
    if ((!dirty.empty() || !files.empty()) && Clock::RealNow() >= due) DirtyRecords::Write();
}

void Watch() { [[maybe_unused]] static const ListenerToken watches = OnFrameBegin().Add(WriteIfDue); }

}  // namespace

void DirtyRecords::Add(const SandboxObjectDataPtr& record) {
    Watch();
    Queue(record);
}

void DirtyRecords::AddFile(FlatBufferHelper::Part file) {
    Watch();
    files.push_back(std::move(file));
}

void DirtyRecords::Write() {
    Finish();
    if (DataFolder::path().empty()) Clear();
    if (dirty.empty() && files.empty()) return;
    Parts parts = PartsOfAll();
    underWay = std::exchange(dirty, {});
    due = 0;
    writing = std::async(std::launch::async, [parts = std::move(parts)] { return WriteAll(parts); });
}

void DirtyRecords::Finish() {
    if (!writing.valid()) return;
    lastFailed = !writing.get();
    const std::vector<SandboxObjectDataPtr> records = std::exchange(underWay, {});
    if (!lastFailed) return;
    for (const SandboxObjectDataPtr& record : records) {
        const bool isDirtyAnyway = std::ranges::any_of(
            dirty, [&](const SandboxObjectDataPtr& each) { return Extensions::IsSameID(*each, *record); });
        if (!isDirtyAnyway) dirty.push_back(record);
    }
    due = Clock::RealNow() + pauseAfterFailure;
}

void DirtyRecords::Clear() {
    dirty.clear();
    files.clear();
    due = 0;
}

}  // namespace game::Sandbox
