#include "engine/base/files.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <system_error>
#include <utility>

#include "engine/base/log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

// An open file, closed at the end of its block.
class OpenFile {
 public:
    OpenFile(const fs::path& path, int flags) : handle_(open(path.c_str(), flags | O_CLOEXEC, 0666)) {}
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;
    ~OpenFile() {
        if (handle_ >= 0) close(handle_);
    }

    explicit operator bool() const { return handle_ >= 0; }

    // Appends up to `count` bytes to the text. Answers how many came: 0 at the end, -1 for an error.
    ssize_t Read(std::string& bytes, size_t count) {
        size_t before = bytes.size();
        bytes.resize(before + count);
        ssize_t got = Retry([&] { return read(handle_, bytes.data() + before, count); });
        bytes.resize(before + static_cast<size_t>(std::max<ssize_t>(got, 0)));
        return got;
    }

    bool WriteAll(std::string_view bytes) {
        while (!bytes.empty()) {
            ssize_t written = Retry([&] { return write(handle_, bytes.data(), bytes.size()); });
            if (written < 0) return false;
            bytes.remove_prefix(static_cast<size_t>(written));
        }
        return true;
    }

    // Waits until everything written has reached the disk.
    bool Flush() {
        return Retry([&] { return fsync(handle_); }) == 0;
    }

    // Some disks tell only here that they are full.
    bool Close() { return close(std::exchange(handle_, -1)) == 0; }

 private:
    // A signal may break off any of these calls.
    static ssize_t Retry(auto call) {
        ssize_t result = call();
        while (result < 0 && errno == EINTR) result = call();
        return result;
    }

    int handle_;
};

std::string Reason(int error) { return std::generic_category().message(error); }

// The file behind a link, which is to be replaced instead of the link.
fs::path BehindLinks(fs::path path) {
    constexpr int mostLinks = 40;
    std::error_code error;
    for (int links = 0; links < mostLinks && fs::is_symlink(path, error); links++)
        path = path.parent_path() / fs::read_symlink(path, error);
    return path;
}

// A new name is safe only when the folder has reached the disk too. Some file systems need and know no such
// step.
bool FlushFolderOf(const fs::path& path) {
    OpenFile folder(path.has_parent_path() ? path.parent_path() : ".", O_RDONLY | O_DIRECTORY);
    if (!folder || folder.Flush() || errno == EINVAL) return true;
    LogError("{} may be lost when the power fails now: {}", path.string(), Reason(errno));
    return false;
}

}  // namespace

std::optional<std::string> ReadFile(const fs::path& path) {
    OpenFile file(path, O_RDONLY);
    if (!file && errno == ENOENT) return std::nullopt;
    std::string bytes;
    ssize_t got = -1;
    if (file) {
        std::error_code error;
        uintmax_t size = fs::file_size(path, error);
        // One more than the size, so that the first read already finds the end.
        size_t piece = error ? 4096 : static_cast<size_t>(size) + 1;
        while ((got = file.Read(bytes, piece)) > 0) {
        }
    }
    if (got == 0) return bytes;
    LogError("{} can't be read: {}", path.string(), Reason(errno));
    return std::nullopt;
}

std::optional<std::string> ReadKeptFile(const fs::path& path) {
    std::error_code error;
    if (fs::is_other(path, error)) {
        SetAside(path);
        return std::nullopt;
    }
    return ReadFile(path);
}

bool WriteFile(const fs::path& path, std::string_view bytes) {
    fs::path target = BehindLinks(path);
    fs::path fresh = target;
    fresh += ".new";

    OpenFile file(fresh, O_WRONLY | O_CREAT | O_TRUNC);
    bool written = file && file.WriteAll(bytes) && file.Flush() && file.Close() &&
                   rename(fresh.c_str(), target.c_str()) == 0;
    if (!written) {
        int error = errno;
        unlink(fresh.c_str());
        LogError("{} can't be written: {}", path.string(), Reason(error));
        return false;
    }
    return FlushFolderOf(target);
}

bool ReplaceFolder(const fs::path& path, const fs::path& fresh) {
    // A folder can't be renamed onto one with files, but the two can exchange their names.
    const bool replaced = rename(fresh.c_str(), path.c_str()) == 0 ||
                          renameat2(AT_FDCWD, fresh.c_str(), AT_FDCWD, path.c_str(), RENAME_EXCHANGE) == 0;
    if (!replaced) {
        LogError("{} can't be replaced: {}", path.string(), Reason(errno));
        return false;
    }
    std::error_code error;
    fs::remove_all(fresh, error);
    return FlushFolderOf(path);
}

bool SetAside(const fs::path& path) {
    std::error_code error;
    fs::path aside = path;
    aside += ".damaged";
    for (int number = 2; fs::exists(fs::symlink_status(aside, error)); number++) {
        aside = path;
        aside += fmt::format(".damaged{}", number);
    }
    fs::rename(path, aside, error);
    if (error) {
        LogError("{} can't be set aside: {}", path.string(), error.message());
        return false;
    }
    LogWarning("{} is damaged and now lies in {}", path.string(), aside.filename().string());
    return true;
}

}  // namespace engine
