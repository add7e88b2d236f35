#include "engine/audio/sound_clip.h"

#include "engine/audio/mixer.h"
#include "engine/audio/recording.h"

namespace engine {

namespace {

Ref<Asset> ReadSoundClip(std::string_view bytes, const std::string&) {
    auto recording = std::make_shared<Recording>(bytes);
    Ref<SoundClip> clip = new SoundClip;
    clip->recording = std::move(recording);
    return clip;
}

}  // namespace

ASSET(SoundClip, ReadSoundClip, ".ogg");

double SoundClip::length() const { return static_cast<double>(recording->length) / Mixer::rate; }

void SoundClip::ForgetUnheard() {
    for (const SoundClip* clip : Listed<SoundClip>::all()) {
        const Mixer::Hold hold;
        if (clip->recording.use_count() == 1) clip->recording->Forget();
    }
}

}  // namespace engine
