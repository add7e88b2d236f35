// The newest pictures of the player's own folder, from which a child takes one by a tap. It stands in for the
// album that a tablet has.
#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace game {

using namespace engine;

class PhotoAlbum final : public Component {
 public:
    using OnChosen = std::function<void(const std::string& path)>;

    // Opens it, and tells what was taken: an empty path when the child has left it.
    static void Open(OnChosen onChosen);

    // Where the pictures go, which decides how many there are; what leaves; and what is shown when there are
    // none.
    std::vector<Ref<Image>> places;
    Ref<Button> leave;
    Ref<SceneObject> nothing;

    FIELDS(places, leave, nothing)

    void OnFirstFrame() override;
    void OnDestroy() override { Choose(""); }

 private:
    // Those of a folder and its folders, the newest first.
    static std::vector<std::filesystem::path> NewestPictures(size_t count);
    Routine ShowPictures();
    void Choose(const std::string& path);

    OnChosen onChosen_;
};

}  // namespace game
