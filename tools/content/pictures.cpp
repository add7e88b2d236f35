#include "tools/content/pictures.h"

#include <cerrno>
#include <stdexcept>

#include <spawn.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/screen/picture.h"
#include "tools/content/emoji.h"

namespace {

// A file that stands in memory only: what a program reads or writes, without the danger that both sides wait.
class MemoryFile {
 public:
    MemoryFile() : handle(memfd_create("picture", MFD_CLOEXEC)) {
        if (handle < 0) throw std::runtime_error("there is no memory left");
    }
    MemoryFile(const MemoryFile&) = delete;
    MemoryFile& operator=(const MemoryFile&) = delete;
    ~MemoryFile() { close(handle); }

    void Fill(std::string_view bytes) const {
        size_t done = 0;
        while (done < bytes.size()) {
            const ssize_t written = write(handle, bytes.data() + done, bytes.size() - done);
            if (written <= 0) throw std::runtime_error("there is no memory left");
            done += static_cast<size_t>(written);
        }
        lseek(handle, 0, SEEK_SET);
    }

    std::string Read() const {
        std::string bytes(static_cast<size_t>(lseek(handle, 0, SEEK_END)), '\0');
        const ssize_t size = pread(handle, bytes.data(), bytes.size(), 0);
        bytes.resize(size > 0 ? static_cast<size_t>(size) : 0);
        return bytes;
    }

    const int handle;
};

}  // namespace

std::string DrawPicture(std::string_view svg) {
    const MemoryFile drawing, picture, complaints;
    drawing.Fill(PlaceEmoji(svg));

    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, drawing.handle, STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&files, picture.handle, STDOUT_FILENO);
    posix_spawn_file_actions_adddup2(&files, complaints.handle, STDERR_FILENO);
    std::string program = "rsvg-convert", unlimited = "--unlimited";  // embedded pictures make long texts
    char* const arguments[] = {program.data(), unlimited.data(), nullptr};
    pid_t process = 0;
    const int failure = posix_spawnp(&process, program.c_str(), &files, nullptr, arguments, environ);
    posix_spawn_file_actions_destroy(&files);
    if (failure != 0)
        throw std::runtime_error("rsvg-convert can't be started; it is in the package librsvg2-bin");

    int result = 0;
    while (waitpid(process, &result, 0) < 0 && errno == EINTR) {
    }
    const std::string bytes = picture.Read();
    if (result != 0 || bytes.empty()) throw std::runtime_error("it can't be drawn: " + complaints.Read());
    engine::Picture drawn = engine::Picture::Decode(bytes);
    drawn.ColorClearPixels();
    return drawn.EncodePng();
}
