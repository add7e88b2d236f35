/*
 * Keeps named values in memory and writes them all together as one JSON file. Setting or removing
 * one only marks the state as changed; Save or SaveIfDue brings it to the disk later. SaveIfDue
 * gives a copy to a background task, and both wait for or collect the previous task through
 * FinishWriting before they start a write, so two never overlap. The shared state has no lock, so
 * calls belong on one thread.
 */
#include "engine/storage/preferences.h"

#include <exception>
#include <future>
#include <map>
#include <utility>

#include "engine/base/clock.h"
#include "engine/base/fail.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/value.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

// Seconds between two writes, and before the next try when one failed: a full disk is not emptied at once.
constexpr double pauseAfterSave = 0.5;
constexpr double pauseAfterFailure = 30;

using Values = std::map<std::string, Value, std::less<>>;

Values values;
// Empty while nothing is kept.
fs::path file;
// Means that memory holds something no write has taken over yet. It is already false while a
// background write runs.
bool changed = false;
double nextSave = 0;
// A write that goes on beside the frames: a slow disk would stop the picture.
std::future<bool> writing;

const Value* Find(std::string_view name) {
    auto found = values.find(name);
    return found == values.end() ? nullptr : &found->second;
}

void Store(std::string_view name, Value value) {
    auto found = values.find(name);
    // An equal value causes no write, so setting the same one each frame costs no disk access.
    if (found != values.end() && found->second == value) return;
    values.insert_or_assign(std::string(name), std::move(value));
    changed = true;
}

bool Write(const fs::path& path, const Values& all) {
    return WriteFile(path, WriteJson(Value::Record(all.begin(), all.end()), 2) + "\n");
}

// Waits for the write that is under way.
void FinishWriting() {
    // The call to get blocks until the task ends and leaves the future invalid, so each result is
    // counted once.
    if (!writing.valid() || writing.get()) return;
    // The copy didn't reach the disk, so everything is due again, along with what was set
    // meanwhile.
    changed = true;
    nextSave = Clock::RealNow() + pauseAfterFailure;
}

}  // namespace

void Preferences::Open(const fs::path& newFile) {
    FinishWriting();
    values.clear();
    changed = false;
    nextSave = 0;
    file = newFile;

    std::optional<std::string> content = ReadKeptFile(file);
    std::error_code error;
    // A file that doesn't exist is no failure: its path stays, and the first write creates it.
    if (!content && fs::status(file, error).type() != fs::file_type::not_found) {
        // Perhaps it can be read the next time, so nothing may take its place.
        LogError("Nothing is remembered in this run, because {} can't be read", file.string());
        file.clear();
    }
    if (!content) return;
    try {
        Value read = ReadJson(*content);
        if (!read.isRecord()) Fail("it holds no record");
        for (const auto& [name, value] : read.asRecord()) values.insert_or_assign(name, value);
    } catch (const std::exception& reason) {
        LogError("{} can't be understood: {}", file.string(), reason.what());
        // If the damaged file can't be moved away, forgetting its path keeps later writes from
        // replacing it.
        if (!SetAside(file)) file.clear();
    }
}

int Preferences::Int(std::string_view name, int fallback) {
    const Value* value = Find(name);
    // A whole number beyond int, such as 3000000000, gives the fallback instead of being cut.
    return value && value->isWhole() && std::in_range<int>(value->asWhole())
               ? static_cast<int>(value->asWhole())
               : fallback;
}

void Preferences::Set(std::string_view name, int value) { Store(name, value); }

float Preferences::Float(std::string_view name, float fallback) {
    const Value* value = Find(name);
    return value ? static_cast<float>(value->asNumber(fallback)) : fallback;
}

void Preferences::Set(std::string_view name, float value) { Store(name, value); }

std::string Preferences::Text(std::string_view name, std::string_view fallback) {
    const Value* value = Find(name);
    return value && value->isText() ? value->asText() : std::string(fallback);
}

void Preferences::Set(std::string_view name, std::string_view value) { Store(name, std::string(value)); }

bool Preferences::Has(std::string_view name) { return Find(name) != nullptr; }

void Preferences::Remove(std::string_view name) {
    if (auto found = values.find(name); found != values.end()) {
        values.erase(found);
        changed = true;
    }
}

void Preferences::RemoveAll() {
    // Or-ing keeps an earlier unsaved change, such as a removal that already left the map empty.
    changed |= !values.empty();
    values.clear();
}

bool Preferences::Save() {
    FinishWriting();
    if (file.empty()) return false;
    // The pause in nextSave isn't heeded here, and a failure leaves the change marked for another
    // try.
    if (changed) changed = !Write(file, values);
    return !changed;
}

void Preferences::SaveIfDue() {
    // Asks without waiting; otherwise FinishWriting would hold up the frame.
    if (writing.valid() && writing.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    FinishWriting();
    if (!changed || file.empty() || Clock::RealNow() < nextSave) return;
    // The task gets its own copies, so later changes to the map don't touch what it writes. With a
    // deferred launch, the check above would never find it ready.
    writing = std::async(std::launch::async, Write, file, values);
    changed = false;
    nextSave = Clock::RealNow() + pauseAfterSave;
}

}  // namespace engine
