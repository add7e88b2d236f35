/*
 * Keeps the messages that could not be delivered, mirrors them in a text file and has them sent
 * again one at a time. OnCreate reads the old file on another thread, and until OnFrame has taken
 * that list in, it neither writes nor sends. After that a frame may start a write in the
 * background and a resend. A message stays in the list until its resend is over; if it fails
 * again, AddNewLog has by then appended it anew at the end. Pausing and destruction write the file
 * on the calling thread.
 */
#include "game/services/analytics/broken_network_log.h"

#include <algorithm>
#include <chrono>
#include <filesystem>

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/text_parts.h"
#include "engine/base/utf8.h"
#include "engine/base/value.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/data_folder.h"
#include "game/bridge/pv_native.h"
#include "game/services/analytics/sablecrest_setting_asset.h"

namespace game::Sablecrest {

COMPONENT(BrokenNetworkLog, "BrokenNetworkLog");

static Ref<BrokenNetworkLog> _instance;

void BrokenNetworkLog::Initialize(SceneObject& parent, Resend resend, std::function<bool()> isSCReady,
                                  std::vector<Replace> replaces) {
    if (_instance) return;
    _instance = SceneObject::Create("", &parent)->Add<BrokenNetworkLog>();
    _instance->_resend = std::move(resend);
    _instance->_isSCReady = std::move(isSCReady);
    _instance->_replaces = std::move(replaces);
}

std::string BrokenNetworkLog::PersistentDataPath() { return DataFolder::path().string(); }

// --- The list

void BrokenNetworkLog::AddNewLog(std::string json) {
    Log("[Sablecrest]发送失败，转移到重发队列进行发送");
    if (!_instance) return;
    _instance->cameBack_ = true;
    _instance->Add(std::make_shared<const std::string>(std::move(json)));
}

void BrokenNetworkLog::Add(Body body) {
    // The front may be the very message that Send is busy with. Send holds its own pointer, so the
    // text lives on, and its later erase then finds nothing.
    if (cacheJsonList.size() >= _SAVE_MAX_COUNT) cacheJsonList.erase(cacheJsonList.begin());
    cacheJsonList.push_back(std::move(body));
    changed_ = true;
}

void BrokenNetworkLog::OnFrame() {
    using namespace std::chrono_literals;
    if (loading_.valid()) {
        if (loading_.wait_for(0s) != std::future_status::ready) return;
        TakeLoaded();
    }
    WriteIfDue();
    if (cacheJsonList.empty() || isSending || Clock::RealNow() < nextSend_ || !_isSCReady()) return;
    if (PVNative::Instance().IsNetworkAvailable())
        Start(Send(cacheJsonList.front()));
    else
        nextSend_ = Clock::RealNow() + SablecrestSettingAsset::InUse().noNetworkSaveGapTime;
}

// The entry is found again by its pointer, not by its text, so an equal message that came back
// meanwhile stays in the list.
Routine BrokenNetworkLog::Send(Body body) {
    isSending = true;
    cameBack_ = false;
    std::string json = *body;
    for (const Replace& replace : _replaces) json = replace(std::move(json));
    if (!json.empty()) co_await _resend(std::move(json));
    // Only now: who stops playing meanwhile does not lose it. By then it need not be the oldest any more.
    std::erase(cacheJsonList, body);
    changed_ = true;
    isSending = false;
    // A server that is down is asked more and more rarely.
    constexpr double longestPause = 60;
    // Failures in a row give pauses of 1, 2, 4, 8, 16, 32 and then 60 seconds; one success sets
    // the pause back to 0.
    pause_ = cameBack_ ? std::clamp(pause_ * 2, 1.0, longestPause) : 0;
    nextSend_ = Clock::RealNow() + pause_;
}

// --- The file

void BrokenNetworkLog::OnCreate() { loading_ = std::async(std::launch::async, Load, SaveFilePath()); }

// The server would refuse what was damaged for ever.
static bool IsMessage(std::string_view body) {
    try {
        return ReadJson(body).isRecord();
    } catch (const std::exception&) {
        return false;
    }
}

BrokenNetworkLog::List BrokenNetworkLog::Load(const std::string& file) {
    List list;
    // Far more than the most messages take: that is none of ours, and may not fit into memory.
    constexpr uintmax_t largest = 512 << 20;
    std::error_code error;
    const uintmax_t size = std::filesystem::file_size(file, error);
    const bool isHuge = !error && size > largest;
    const std::optional<std::string> content = isHuge ? std::nullopt : ReadKeptFile(file);
    // A file that is there but too large or unreadable is put aside, while a missing one just
    // means an empty list.
    if (!content && std::filesystem::exists(file, error)) SetAside(file);
    std::string_view rest = content ? *content : std::string_view();
    if (rest.starts_with(byteOrderMark)) rest.remove_prefix(byteOrderMark.size());
    while (!rest.empty()) {
        const std::string_view body = TakeUntil(rest, _SPLIT_MARK);
        if (IsMessage(body)) list.push_back(std::make_shared<const std::string>(body));
    }
    // Of 10003 messages the first three go, which are the oldest.
    if (list.size() > _SAVE_MAX_COUNT) list.erase(list.begin(), list.end() - _SAVE_MAX_COUNT);
    return list;
}

void BrokenNetworkLog::TakeLoaded() {
    // What was added during loading goes behind the loaded messages, so the oldest stay in front.
    // The get waits if need be and leaves loading_ invalid, which marks the loading as done.
    const List younger = std::exchange(cacheJsonList, loading_.get());
    for (const Body& body : younger) Add(body);
}

bool BrokenNetworkLog::Write(const std::string& file, const List& list) {
    std::string content(byteOrderMark);
    for (const Body& body : list) {
        if (content.size() > byteOrderMark.size()) content += _SPLIT_MARK;
        content += *body;
    }
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(file).parent_path(), error);
    return WriteFile(file, content);
}

void BrokenNetworkLog::WriteIfDue() {
    using namespace std::chrono_literals;
    if (!changed_ || Clock::RealNow() < nextWrite_) return;
    if (writing_.valid() && writing_.wait_for(0s) != std::future_status::ready) return;
    // A failed write moves nextWrite_ into the future, hence the second look at the time.
    FinishWriting();
    if (Clock::RealNow() < nextWrite_) return;
    // Cleared before the thread starts, so that a change made during the write causes another one.
    changed_ = false;
    nextWrite_ = Clock::RealNow() + SablecrestSettingAsset::InUse().noNetworkSaveGapTime;
    writing_ = std::async(std::launch::async, Write, SaveFilePath(), cacheJsonList);
}

void BrokenNetworkLog::FinishWriting() {
    if (!writing_.valid() || writing_.get()) return;
    // A full disk is not emptied at once.
    constexpr double pauseAfterFailure = 30;
    changed_ = true;
    nextWrite_ = Clock::RealNow() + pauseAfterFailure;
}

void BrokenNetworkLog::SaveToLocalFile() {
    if (loading_.valid()) TakeLoaded();
    // Waits for a write that still runs, as two at once would share one file.
    FinishWriting();
    if (changed_) changed_ = !Write(SaveFilePath(), cacheJsonList);
}

void BrokenNetworkLog::OnPause(bool paused) {
    if (paused) SaveToLocalFile();
}

}  // namespace game::Sablecrest
