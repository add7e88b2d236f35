// The file beside its target in which a download grows. While it is interrupted, its end tells how old the
// content is, so that the next attempt can ask whether there is a newer one.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "game/data/growing_file.h"

namespace game {

class ContentDownload {
 public:
    // In bytes: 32 digits that count the time in ten millionths of a second since the year 1.
    static constexpr int64_t FILE_LAST_MODIFIED_SIZE = 32;
    static constexpr size_t BUFFER_SIZE = 1024;
    static constexpr std::string_view TEMP_EXTENSION_NAME = ".download";

    // Opens what an earlier attempt has left, or an empty file. Throws when the disk doesn't want to.
    explicit ContentDownload(std::string fullName);

    // Seconds since 1970; nothing when nobody knows.
    std::optional<int64_t> lastModified;
    // Bytes that stood here before this attempt.
    int64_t lastTimeCompletedLength() const { return lastTimeCompletedLength_; }

    void Write(std::span<const char> bytes);
    // Begins with nothing again.
    void Empty();
    // Puts the file in its target's place.
    void Complete();
    // Leaves the file for a later attempt, or deletes it when nobody could tell whether it is still good.
    void Interrupt();

 private:
    void OpenFile();

    const std::string fileFullName_, temporaryName_;
    GrowingFile file_;
    int64_t lastTimeCompletedLength_ = 0;
};

}  // namespace game
