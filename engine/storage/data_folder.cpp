#include "engine/storage/data_folder.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <system_error>

#include "engine/base/fail.h"
#include "engine/base/utf8.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

fs::path current;
// Held open until the program ends, however it ends: the lock goes with it.
int lock = -1;

[[noreturn]] void Refuse(const fs::path& folder, int error) {
    switch (error) {
        case EWOULDBLOCK:
            Fail("The game is already open. Please play on there, or close it first.");
        case EACCES:
        case EPERM:
        case EROFS:
            Fail("The game may not write in the folder {}. Please allow it, or choose another folder.",
                 folder.string());
        case ENOSPC:
        case EDQUOT:
            Fail(
                "The disk is full: nothing that your child makes could be kept. Please make some room "
                "first.");
        default:
            Fail("The folder {} can't be used: {}.", folder.string(), std::generic_category().message(error));
    }
}

void Make(const fs::path& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    if (error) Refuse(folder, error.value());
}

// What was there before can be written over even on a full disk, so this is a new file, about as large as all
// that is kept in one go.
void TryToKeep(const fs::path& folder) {
    const fs::path trial = folder / "trial";
    const std::string bytes(64 << 10, '.');
    const int file = open(trial.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0666);
    if (file < 0) Refuse(folder, errno);
    const ssize_t written = write(file, bytes.data(), bytes.size());
    int error = 0;
    if (written < 0 || fsync(file) != 0)
        error = errno;
    else if (written < std::ssize(bytes))
        error = ENOSPC;
    close(file);
    unlink(trial.c_str());
    if (error) Refuse(folder, error);
}

}  // namespace

fs::path DataFolder::Usual(std::string title) {
    title = Lower(title);
    std::ranges::replace(title, ' ', '-');
    // A relative path does not count there.
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && fs::path(data).is_absolute()) return fs::path(data) / title;
    const char* home = std::getenv("HOME");
    if (!home) Fail("Your home folder is not known. Please choose a folder for the game.");
    return fs::path(home) / ".local/share" / title;
}

void DataFolder::Open(const fs::path& folder, const std::vector<std::string>& within) {
    if (lock >= 0) close(lock);
    lock = -1;
    // However it is written, it has one name: by that, paths are known to lead into it.
    current = fs::absolute(folder).lexically_normal();
    if (!current.has_filename()) current = current.parent_path();

    Make(current);
    lock = open((current / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666);
    if (lock < 0) Refuse(current, errno);
    // Disks that know no locks are used without.
    if (flock(lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) Refuse(current, errno);
    TryToKeep(current);
    for (const std::string& name : within) {
        Make(current / name);
        TryToKeep(current / name);
    }
}

const fs::path& DataFolder::path() { return current; }

}  // namespace engine
