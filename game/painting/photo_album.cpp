#include "game/painting/photo_album.h"

#include <algorithm>
#include <utility>

#include "engine/app/desktop.h"
#include "engine/base/background.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/screen/large_jpeg.h"
#include "engine/ui/ui_rect.h"
#include "game/bridge/desktop_host.h"

namespace game {

namespace fs = std::filesystem;

COMPONENT(PhotoAlbum, "PhotoAlbum");

[[maybe_unused]] static const bool isRegistered = [] {
    PAVEN::DesktopHost::openAlbum = PhotoAlbum::Open;
    return true;
}();

void PhotoAlbum::Open(OnChosen onChosen) {
    const auto made = Resources::Load<Template>("Contents/p008_Doodling/Prefabs/PhotoAlbum");
    SceneObject* object = made ? made->Make() : nullptr;
    if (!object) return onChosen("");
    object->Need<PhotoAlbum>().onChosen_ = std::move(onChosen);
}

void PhotoAlbum::OnFirstFrame() {
    leave->onClick.Add(this, [this] { Choose(""); });
    Start(ShowPictures());
}

std::vector<fs::path> PhotoAlbum::NewestPictures(size_t count) {
    // A folder can be as deep and as full as it likes.
    constexpr int deepest = 4, mostFiles = 20'000;
    std::vector<std::pair<fs::file_time_type, fs::path>> found;
    std::error_code error;
    fs::recursive_directory_iterator at(PicturesFolder(), fs::directory_options::skip_permission_denied,
                                        error);
    for (int files = 0; !error && at != fs::recursive_directory_iterator() && files < mostFiles; files++) {
        const std::string ending = Lower(at->path().extension().string());
        std::error_code unknown;
        if ((ending == ".jpg" || ending == ".jpeg" || ending == ".png") && at->is_regular_file(unknown))
            found.emplace_back(at->last_write_time(unknown), at->path());
        if (at.depth() >= deepest) at.disable_recursion_pending();
        at.increment(error);
    }
    std::ranges::sort(found, std::greater());
    std::vector<fs::path> newest;
    for (size_t i = 0; i < std::min(count, found.size()); i++) newest.push_back(found[i].second);
    return newest;
}

Routine PhotoAlbum::ShowPictures() {
    // Some may be damaged; others take their places.
    WorkOut<std::vector<fs::path>> search([count = places.size() * 2] { return NewestPictures(count); });
    co_await search;
    size_t shown = 0;
    for (const fs::path& path : search.Take()) {
        if (shown == places.size()) break;
        const Vec2 room = places[shown]->rect().size();
        WorkOut<Picture> reading([path, room] {
            // Cut to the shape of its place, and then made as large: a long thin one would be huge before.
            const Picture photo =
                Picture::Decode(SmallerJpeg(ReadFile(path).value_or(""), room), Picture::anyLength);
            const Vec2 size{photo.width, photo.height},
                part = glm::max(room * std::min(size.x / room.x, size.y / room.y), Vec2(1));
            Picture cut(static_cast<int>(part.x), static_cast<int>(part.y));
            for (int y = 0; y < cut.height; y++)
                for (int x = 0; x < cut.width; x++)
                    cut.At(x, y) =
                        photo.At(x + (photo.width - cut.width) / 2, y + (photo.height - cut.height) / 2);
            return cut.Shrunk(static_cast<int>(room.x), static_cast<int>(room.y));
        });
        co_await reading;
        try {
            Image& place = *places[shown];
            place.sprite = Sprite::Create(Texture::Create(reading.Take()));
            place.object().active(true);
            place.object().Need<Button>().onClick.Add(this, [this, path] { Choose(path.string()); });
            shown++;
        } catch (const std::exception& damaged) {
            Log("{}: {}", path.string(), damaged.what());
        }
    }
    nothing->active(shown == 0);
}

void PhotoAlbum::Choose(const std::string& path) {
    // Two fingers may tap at once; the first one counts.
    if (const OnChosen onChosen = std::exchange(onChosen_, nullptr)) {
        onChosen(path);
        Destroy(&object());
    }
}

}  // namespace game
