/*
 * Does the work behind the shared helpers, which mostly stand alone. OnUpClick hangs two handlers
 * on the object's EventTriggerListener: the press shrinks it, the release grows it back, and the
 * end of that motion tells the click. Texts become numbers through Parse, which throws on a bad
 * piece. MoveDirectory sends both paths through FolderOf before it compares them.
 */
#include "game/foundation/extensions.h"

#include <algorithm>
#include <filesystem>

#include <fmt/chrono.h>
#include <glm/common.hpp>

#include "engine/base/log.h"
#include "engine/base/text_parts.h"
#include "engine/drawing/camera.h"
#include "engine/motion/tween.h"
#include "engine/screen/screen.h"
#include "engine/ui/ui_rect.h"
#include "game/foundation/event_trigger_listener.h"
#include "game/foundation/string_utils.h"
#include "game/foundation/transform_utility.h"

namespace game::PAVEN::Extensions {

namespace fs = std::filesystem;

void OnUpClick(SceneObject& go, std::function<void(SceneObject&, PointerEvent&)> onClick, bool doScale) {
    // All buttons share it.
    static const std::string id = "common_button_rotate";
    const auto press = [=](SceneObject& button, PointerEvent&) {
        if (doScale) ScaleTo(button, {0.8f, 0.8f}, 0.1f).Ease(Ease::InBack).Id(id);
    };
    const auto release = [=](SceneObject& button, PointerEvent& event) {
        const auto click = [=, target = Ref<SceneObject>(button), finger = Ref<PointerEvent>(event)] {
            // A press that was broken off, by a change of the page perhaps, is none.
            if (finger->canClick && !IsTweening(id) && onClick) onClick(*target, *finger);
        };
        // The click hangs on the end of this motion, which therefore runs even without doScale:
        // 0.1 s of delay and 0.1 s of motion make the 0.2 s after the release.
        ScaleTo(button, {1, 1}, 0.1f).Delay(0.1f).Ease(Ease::OutBack).Id(id).OnComplete(click);
    };
    MODULE::EventTriggerListener::Get(go).SetCommonClick(press, release);
}

static auto CountVisibleCorners(const UiRect& rect, const Camera& camera) {
    return std::ranges::count_if(rect.corners(), [&](Vec2 corner) {
        const Vec2 at = camera.ToScreen(corner), size = Screen::size();
        // Zero is inside, the size itself outside: on a screen 1920 wide, x = 1919 counts and 1920
        // does not.
        return at.x >= 0 && at.x < size.x && at.y >= 0 && at.y < size.y;
    });
}

bool IsFullyVisibleFrom(const UiRect& rect, const Camera& camera) {
    return CountVisibleCorners(rect, camera) == 4;
}

bool IsVisibleFrom(const UiRect& rect, const Camera& camera) { return CountVisibleCorners(rect, camera) > 0; }

std::string GetHierarchyPath(const SceneObject& object) { return object.path(); }

SceneObject* FindByHierarchyPath(std::string_view path) {
    const size_t slash = path.find('/');
    // Without a slash this takes the whole path, and the root itself is the answer; "Home/Bed" is
    // split into "Home" and "Bed".
    SceneObject* root = TransformUtility::FindRoot(path.substr(0, slash));
    return root && slash != path.npos ? root->FindPath(path.substr(slash + 1)) : root;
}

std::string FormatPath(std::string_view path) {
    return ReplaceAll(ReplaceAll(std::string(path), "\\", "/"), "//", "/");
}

template <class Number>
static Number Parse(std::string_view piece, bool (*tryParse)(std::string_view, Number&)) {
    Number number = 0;
    if (!tryParse(piece, number)) throw std::invalid_argument(fmt::format("\"{}\" is no number", piece));
    return number;
}

std::vector<float> ToFloatArray(std::string_view text, char delimiter) {
    std::vector<float> numbers;
    for (const std::string& piece : Split(text, {&delimiter, 1}))
        numbers.push_back(Parse<float>(piece, StringUtils::TryParseFloat));
    return numbers;
}

std::vector<int> ToIntArray(std::string_view text, char delimiter) {
    std::vector<int> numbers;
    for (const std::string& piece : Split(text, {&delimiter, 1})) {
        Log("===>{}    with {}", piece, delimiter);
        numbers.push_back(Parse<int>(piece, StringUtils::TryParseInt));
    }
    return numbers;
}

// A tm counts years from 1900 and months from 0: 124, 0 and 5 begin the text with "20240105".
std::string GetPavenDateString(const std::tm& date) { return fmt::format("{:%Y%m%d%H%M%S}", date); }

Rect IntersectionWith(const Rect& rect, const Rect& other) {
    // For 0 to 3 and 5 to 9 this gives 5 to 3, a size of -2.
    return {glm::max(rect.min, other.min), glm::min(rect.max, other.max)};
}

void DeleteDirectory(const std::string& path) { fs::remove_all(path); }

// As it is on the disk, without a "/" at the end.
static fs::path FolderOf(std::string_view path) {
    path = path.substr(0, path.find_last_not_of("\\ ") + 1);
    const fs::path folder = fs::weakly_canonical(path);
    return folder.has_filename() ? folder : folder.parent_path();
}

void MoveDirectory(std::string_view source, std::string_view target) {
    const fs::path from = FolderOf(source), to = FolderOf(target);
    // Compared part by part: /a/b and /a/bc pass, /a/b and /a/b/c do not. The source is deleted at
    // the end, and a target within it would go too.
    const auto [end, toEnd] = std::ranges::mismatch(from, to);
    if (end == from.end() || toEnd == to.end())
        throw std::invalid_argument(fmt::format("{} can't be moved to {}", from.string(), to.string()));

    // Listed before anything moves, since changing folders under a running iterator may make it
    // miss files. A link to a folder is moved as a link.
    std::vector<fs::path> files;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(from))
        if (entry.is_symlink() || !entry.is_directory()) files.push_back(entry.path());
    for (const fs::path& file : files) {
        const fs::path place = to / file.lexically_relative(from);
        fs::create_directories(place.parent_path());
        fs::rename(file, place);
    }
    // Reached only when every move worked; an error before this throws and leaves in the source
    // what has not moved yet.
    fs::remove_all(from);
}

}  // namespace game::PAVEN::Extensions
