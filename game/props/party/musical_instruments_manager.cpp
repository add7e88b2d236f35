#include "game/props/party/musical_instruments_manager.h"

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "game/foundation/data_page.h"
#include "game/sound/audio_manager.h"
#include "game/sound/sound_manager.h"

namespace game::MusicalInstruments {

COMPONENT(MusicalInstrumentsManager, "MusicalInstruments.MusicalInstrumentsManager");

// "P005Party_Cello"
static std::string TrackOf(MusicalInstrument musicalInstrument) {
    std::string name = NameOf(musicalInstrument);
    name[0] = static_cast<char>(std::toupper(name[0]));
    return "P005Party_" + name;
}

MusicalInstrumentsManager& MusicalInstrumentsManager::instance() {
    if (!_instance)
        _instance = SceneObject::Create("[MusicalInstrumentsManager]")->Add<MusicalInstrumentsManager>();
    return *_instance;
}

Ref<SceneObject>* MusicalInstrumentsManager::soundsOf(MusicalInstrument musicalInstrument) {
    switch (musicalInstrument) {
        case MusicalInstrument::cello:
            return &celloSoundsTF;
        case MusicalInstrument::guitar:
            return &guitarSoundsTF;
        case MusicalInstrument::drumkit:
            return &drumkitSoundsTF;
        case MusicalInstrument::piano:
            break;
    }
    return nullptr;
}

Routine MusicalInstrumentsManager::Begin() {
    co_await Until([] {
        return DataPage::instance().progress() == 1 && AudioManager::instance()->sceneLoadedNCanPlaySound;
    });
    LogError("Instruments : Start");
    for (const auto each : {MusicalInstrument::cello, MusicalInstrument::guitar, MusicalInstrument::drumkit})
        if (const SceneObject* place = soundsOf(each)->get()) SoundManager::PlaySound(TrackOf(each), place);
    isInit = true;
}

void MusicalInstrumentsManager::ChangeMusicalInstrumentState(MusicalInstrument musicalInstrument,
                                                             bool isOpen) {
    Start(Change(musicalInstrument, isOpen));
}

Routine MusicalInstrumentsManager::Change(MusicalInstrument musicalInstrument, bool isOpen) {
    co_await Until([this] { return isInit; });
    const Ref<SceneObject>* place = soundsOf(musicalInstrument);
    if (place && *place)
        SoundManager::PlaySound(TrackOf(musicalInstrument) + (isOpen ? "_UnMute" : "_Mute"), place->get());
}

}  // namespace game::MusicalInstruments
