// Keeps the dress that a child paints, as the rooms are kept: some seconds after a stroke has begun, and at
// once when the first one is done or the game may end.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/painting/dress_pictures.h"
#include "game/painting/painter_canvas.h"

namespace game {

// Stands beside the painting page, which tells it what happens.
class DressKeeper final : public Component {
 public:
    // The dress that DoodlingSceneInfo names, with the parts that it has, and the folder with its pictures.
    void Open(std::string folder, std::vector<Ref<PainterCanvas>> parts);

    // A stroke begins. Also a long one is kept while it goes on.
    void BeginStroke();
    // So many steps more can be taken back.
    void Add(int steps);
    void TakeBack();

    // Waits until the disk has all of it, or has refused it, which DoodlingSceneInfo tells.
    Routine Keep();
    // Nothing stays on the disk of a new dress that was kept before all was taken back.
    Routine Discard();
    // Keeps it, or discards it, while everybody waits: no frame may follow.
    void KeepNow();

    void OnFrame() override;
    void OnFocus(bool focused) override {
        if (!focused) KeepNow();
    }

 private:
    bool isDue() const { return isNew_ || isStroke_; }
    // Of what is painted on its parts. It stays the same while a finger only rests there.
    uint64_t version() const;
    Routine Write();
    // Hands over what the parts look like, once the disk has taken what came before.
    void Begin(DressPictures pictures);
    void End();
    // Takes a new dress back from the disk, if this visit has put it there and nothing is left on it.
    void Erase() const;

    std::string folder_;
    std::vector<Ref<PainterCanvas>> parts_;
    // How much has been painted on it in this visit.
    int steps_ = 0;
    // Has something changed that is not on its way to the disk, and does a stroke go on?
    bool isNew_ = false, isStroke_ = false;
    double due_ = 0;
    // What the disk has, or gets.
    uint64_t written_ = 0;

    RoutineHandle writing_;
    std::optional<DressSaving> saving_;
};

}  // namespace game
