#include "game/data/growing_file.h"

#include <cerrno>
#include <condition_variable>
#include <filesystem>
#include <mutex>
#include <set>
#include <system_error>
#include <utility>

namespace game {

namespace fs = std::filesystem;

namespace {

// Never destroyed, because downloads may go on to the very end.
struct Writing {
    std::mutex mutex;
    std::condition_variable ended;
    std::set<std::string> paths;
};

Writing& writing() {
    static Writing& writing = *new Writing;
    return writing;
}

}  // namespace

GrowingFile::GrowingFile(std::string path) : path_(std::move(path)) {
    std::unique_lock lock(writing().mutex);
    writing().ended.wait(lock, [&] { return writing().paths.insert(path_).second; });
}

GrowingFile::~GrowingFile() {
    if (file_) std::fclose(file_);
    std::scoped_lock lock(writing().mutex);
    writing().paths.erase(path_);
    writing().ended.notify_all();
}

int64_t GrowingFile::length() const {
    std::error_code error;
    const uintmax_t length = fs::file_size(path_, error);
    return error ? 0 : static_cast<int64_t>(length);
}

void GrowingFile::Open(int64_t from) {
    if (file_) Close();
    const fs::path folder = fs::path(path_).parent_path();
    if (!folder.empty()) fs::create_directories(folder);
    if (from > 0) fs::resize_file(path_, static_cast<uintmax_t>(from));
    file_ = std::fopen(path_.c_str(), from > 0 ? "abe" : "wbe");
    Check(file_);
}

void GrowingFile::Write(std::span<const char> bytes) {
    Check(file_ && std::fwrite(bytes.data(), 1, bytes.size(), file_) == bytes.size());
}

void GrowingFile::Flush() { Check(file_ && std::fflush(file_) == 0); }

void GrowingFile::Close() {
    // Some disks tell only here that they are full.
    if (file_) Check(std::fclose(std::exchange(file_, nullptr)) == 0);
}

void GrowingFile::Delete() {
    std::error_code none;
    fs::remove(path_, none);
}

void GrowingFile::Check(bool isWell) const {
    if (!isWell) throw std::system_error(errno, std::generic_category(), path_);
}

}  // namespace game
