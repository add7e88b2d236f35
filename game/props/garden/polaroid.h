// The instant camera: a tap takes a photo of the garden, and a card with it drops out.
#pragma once

#include <string>

#include "game/foundation/camera_snapshot.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustomActionPolaroid final : public Component {
 public:
    std::string soundEventName;

    FIELDS(soundEventName)

    void TakePhoto();

    void OnFirstFrame() override;

 private:
    Routine Shoot();
    // With the photo that has none yet; also when the child leaves while that is still being written.
    void DropCard();

    Ref<SandboxObject> _sandboxObject;
    // Takes the page's camera; null when that has none.
    Ref<CameraSnapshot> _snapshot;
    std::string _photoKey;
};

}  // namespace game::Sandbox
