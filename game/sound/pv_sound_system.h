// Drives all that sounds, once a frame.
#pragma once

#include "engine/scene/component.h"
#include "game/sound/play/play_container_system.h"

namespace game::PVLibraryTarnSound {

class PVSoundSystem {
 public:
    static PVSoundSystem& Instance();

    // The component that drives it; made anew when its object was destroyed.
    static void MakeSureScript();
    void OnUpdate();

    PlayContainerSystem& playContainerSystem() { return plays_; }

 private:
    PlayContainerSystem plays_;
};

class PVSoundSystemScript final : public Component {
 public:
    void OnFrame() override { PVSoundSystem::Instance().OnUpdate(); }
};

}  // namespace game::PVLibraryTarnSound
