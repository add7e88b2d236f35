// Lays a photo of the child's own over the dress, to be moved, and stamped on all parts at once.
#pragma once

#include <string>

#include "game/painting/painting_hand.h"

namespace game {

class Paster;

class PhotoImport final : public Component {
 public:
    Ref<PaintingHand> PaintersTs;
    // What holds the photo while it lies there.
    Ref<SceneObject> Pasters;
    FIELDS(PaintersTs, Pasters)

    // Lets the child choose one.
    void OnImport();
    // Stamps the one that lies there.
    void ClearPaster() const;

    // It is on the dress now.
    Event<> onStamp;
    // There is no photo any more, or the child did not want one.
    Event<> onEnd;

 private:
    // From the lower edge of the skirt to the upper one of the body, in the world.
    Rect room() const;
    Routine OnImportFromAlbum(std::string address);
    void ShowPaster();
    void DoPaster() const;

    // As it lies there at first.
    Ref<Texture> photo_;
    Ref<Paster> curPaster;
};

}  // namespace game
