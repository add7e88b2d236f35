// A file that comes bit by bit. Of all that stand for the same file, one writes, and the next one waits for
// it.
#pragma once

#include <cstdint>
#include <cstdio>
#include <span>
#include <string>

namespace game {

// All this throws std::system_error when the disk doesn't want to.
class GrowingFile {
 public:
    explicit GrowingFile(std::string path);
    ~GrowingFile();
    GrowingFile(const GrowingFile&) = delete;
    GrowingFile& operator=(const GrowingFile&) = delete;

    // What is on the disk by now; 0 when there is no such file.
    int64_t length() const;
    // Goes on writing at that byte; what lies behind it is gone. The folder and the file are made when they
    // are missing.
    void Open(int64_t from);
    void Write(std::span<const char> bytes);
    // Brings everything to the disk.
    void Flush();
    void Close();
    void Delete();

 private:
    void Check(bool isWell) const;

    const std::string path_;
    std::FILE* file_ = nullptr;
};

}  // namespace game
