#include "game/sound/init_audio.h"

#include "game/data/resources_manager.h"
#include "game/sound/bank/audio_mixer.h"
#include "game/sound/bank/sound_bank.h"
#include "game/sound/bank/sound_file_util.h"
#include "game/sound/sound_library.h"

namespace game {

using namespace PVLibraryTarnSound;
using PVLibraryTarnAssetBundle::ResourcesManager;

// All files of the bank stand in one text.
static Ref<Asset> LoadFromBank(std::string_view path) {
    static Ref<SoundBank> bank;
    if (!bank) bank = ResourcesManager::Load<SoundBank>(SoundFileUtil::GetAudioClipFolder() + "Bank.txt");
    return bank ? bank->Find(path) : nullptr;
}

void InitAudio::Init() {
    using Library = PVLibraryTarnSound::SoundManager;
    Library::RegisterLoadClipCallBack(
        [](std::string_view path) { return ResourcesManager::Load<SoundClip>(path); });
    Library::RegisterLoadAssetCallBack(LoadFromBank);
    Library::RegisterLoadSubAssetByPathAndName([](std::string_view path,
                                                  std::string_view name) -> Ref<Asset> {
        const Ref<Asset> mixer = LoadFromBank(path);
        return mixer ? AudioMixerExtension::GetAudioMixerGroupByName(dynamic_cast<AudioMixer&>(*mixer), name)
                     : nullptr;
    });
    // Not when the first sound is due: it takes longer than half a frame.
    LoadFromBank({});
}

}  // namespace game
