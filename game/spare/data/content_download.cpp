#include "game/spare/data/content_download.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <stdexcept>

#include <fmt/core.h>

#include "engine/base/log.h"
#include "engine/base/numbers.h"

namespace game {

using namespace engine;

namespace {

constexpr int64_t ticksPerSecond = 10'000'000;
// From the year 1 to 1970.
constexpr int64_t secondsBefore1970 = 62'135'596'800;

// The time at the end of a file. Throws when there is none.
int64_t ReadLastModified(const std::string& path, int64_t at) {
    std::string digits(ContentDownload::FILE_LAST_MODIFIED_SIZE, ' ');
    std::ifstream file(path, std::ios::binary);
    file.seekg(at).read(digits.data(), ContentDownload::FILE_LAST_MODIFIED_SIZE);
    const auto ticks = ReadNumber<int64_t>(digits);
    if (!ticks) throw std::runtime_error("the end tells no time");
    return *ticks / ticksPerSecond - secondsBefore1970;
}

}  // namespace

ContentDownload::ContentDownload(std::string fullName)
    : fileFullName_(std::move(fullName)),
      temporaryName_(fileFullName_ + std::string(TEMP_EXTENSION_NAME)),
      file_(temporaryName_) {
    try {
        OpenFile();
    } catch (const std::exception& error) {
        LogError("WebRequestDownload - OpenFile:{}\n{}", error.what(), temporaryName_);
        file_.Delete();
        Empty();
    }
}

void ContentDownload::OpenFile() {
    const int64_t length = file_.length() - FILE_LAST_MODIFIED_SIZE;
    if (length > 0) {
        Log("WebRequestDownload - OpenFile - read old file\n{}", temporaryName_);
        try {
            lastModified = ReadLastModified(temporaryName_, length);
            lastTimeCompletedLength_ = length;
        } catch (const std::runtime_error& error) {
            Log("WebRequestDownload - ReadLastModified: {}", error.what());
        }
    } else {
        Log("WebRequestDownload - OpenFile - create new file\n{}", temporaryName_);
    }
    file_.Open(lastTimeCompletedLength_);
}

void ContentDownload::Write(std::span<const char> bytes) {
    file_.Write(bytes);
    file_.Flush();
}

void ContentDownload::Empty() {
    lastTimeCompletedLength_ = 0;
    lastModified.reset();
    file_.Open(0);
}

void ContentDownload::Complete() {
    file_.Close();
    std::filesystem::rename(temporaryName_, fileFullName_);
}

void ContentDownload::Interrupt() {
    if (lastModified) {
        Write(fmt::format("{:032}", (*lastModified + secondsBefore1970) * ticksPerSecond));
        file_.Close();
    } else {
        file_.Delete();
    }
}

}  // namespace game
