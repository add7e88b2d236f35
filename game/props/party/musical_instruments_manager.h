// The party's band. All its tracks begin together when the page is there, and are only muted and heard again,
// so that any two of them are in time.
#pragma once

#include <cstdint>

#include "engine/scene/component.h"

namespace game::MusicalInstruments {

using namespace engine;

enum class MusicalInstrument : int32_t { piano, cello, guitar, drumkit };
ENUM_NAMES(MusicalInstrument, piano, cello, guitar, drumkit)

class MusicalInstrumentsManager final : public Component {
 public:
    // That of the scene; made when there is none.
    static MusicalInstrumentsManager& instance();

    // Where each is heard. The piano has no track.
    Ref<SceneObject> celloSoundsTF, guitarSoundsTF, drumkitSoundsTF;

    Ref<SceneObject>* soundsOf(MusicalInstrument musicalInstrument);

    void ChangeMusicalInstrumentState(MusicalInstrument musicalInstrument, bool isOpen);

    void OnFirstFrame() override { Start(Begin()); }

 private:
    Routine Begin();
    Routine Change(MusicalInstrument musicalInstrument, bool isOpen);

    static inline Ref<MusicalInstrumentsManager> _instance;
    bool isInit = false;
};

}  // namespace game::MusicalInstruments
