#include "tools/content/pictures.h"

#include <algorithm>
#include <cerrno>
#include <sstream>
#include <stdexcept>

#include <fmt/core.h>
#include <spawn.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/drawing/dyn_file.h"
#include "engine/screen/picture.h"
#include "tools/content/emoji.h"

using namespace engine;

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

Picture Draw(std::string_view svg) {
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
    return Picture::Decode(bytes);
}

// Reads the numbers in an attribute of the drawing's root element. False when it has none of that name.
template <class Numbers>
bool ReadAttribute(std::string_view svg, std::string_view name, Numbers& numbers) {
    std::string_view root = svg.substr(svg.find("<svg"));
    root = root.substr(0, root.find('>'));
    const std::string begin = fmt::format("{}=\"", name);
    const size_t found = root.find(begin);
    if (found == root.npos) return false;

    root.remove_prefix(found + begin.size());
    std::istringstream text{std::string(root.substr(0, root.find('"')))};
    for (int i = 0; i < Numbers::length(); i++) text >> numbers[i];
    if (!text || !(text >> std::ws).eof())
        throw std::runtime_error(fmt::format("{} needs {} numbers", name, Numbers::length()));
    return true;
}

// A part of a picture, in its pixels: what lies beyond `right` and `top` no longer belongs to it.
struct Area {
    int left, bottom, right, top;
};

// Where something can be seen, and one clear pixel around it: without that, edges are jagged when the picture
// is turned. Of nothing at all, the pixel in the middle is left.
Area VisibleArea(const Picture& picture) {
    Area area{picture.width, picture.height, 0, 0};
    for (int y = 0; y < picture.height; y++) {
        for (int x = 0; x < picture.width; x++) {
            if (picture.At(x, y).a == 0) continue;
            area = {std::min(area.left, x), std::min(area.bottom, y), std::max(area.right, x + 1), y + 1};
        }
    }
    const int middleX = picture.width / 2, middleY = picture.height / 2;
    if (area.right == 0) return {middleX, middleY, middleX + 1, middleY + 1};
    return {std::max(area.left - 1, 0), std::max(area.bottom - 1, 0), std::min(area.right + 1, picture.width),
            std::min(area.top + 1, picture.height)};
}

Picture Cut(const Picture& picture, const Area& area) {
    Picture cut(area.right - area.left, area.top - area.bottom);
    for (int y = 0; y < cut.height; y++)
        for (int x = 0; x < cut.width; x++) cut.At(x, y) = picture.At(area.left + x, area.bottom + y);
    return cut;
}

}  // namespace

std::string PackPicture(std::string_view svg, const std::string& name) {
    const Picture drawn = Draw(svg);
    DynFile::Part part{.name = name, .originWidth = drawn.width, .originHeight = drawn.height};
    // Both are measured on the whole picture, so it stays whole.
    const bool hasBorder = ReadAttribute(svg, "data-border", part.border);
    const bool hasPivot = ReadAttribute(svg, "data-pivot", part.pivot);
    const Area area = hasBorder || hasPivot ? Area{0, 0, drawn.width, drawn.height} : VisibleArea(drawn);

    Picture picture = Cut(drawn, area);
    picture.ColorClearPixels();
    const std::string png = picture.EncodePng();
    part.rect = {0, 0, picture.width, picture.height};

    DynFile file;
    file.width = picture.width;
    file.height = picture.height;
    file.originWidth = drawn.width;
    file.originHeight = drawn.height;
    file.offset = Vec2(area.left + area.right - drawn.width, area.bottom + area.top - drawn.height) * 0.5f;
    file.spriteInfos = {part};
    file.png = png;
    return file.Write();
}
