// The samples of a sound, decoded as they are needed. Of music only the last seconds are kept.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include <vorbis/vorbisfile.h>

namespace engine {

struct Recording {
    // Takes the bytes of an Ogg Vorbis file. Throws std::runtime_error with what is wrong with them.
    explicit Recording(std::string_view bytes);
    ~Recording();
    Recording(const Recording&) = delete;
    Recording& operator=(const Recording&) = delete;

    // Decodes what lies between. What is damaged is left out, and what is missing then is silence.
    void Reach(int64_t begin, int64_t end);
    // Gives back the memory of all that was decoded, until it is needed again.
    void Forget();

    // Silence where nothing is decoded.
    float At(int64_t place, int channel) const {
        const auto index = static_cast<size_t>((place - first_) * channels + (channels > 1 ? channel : 0));
        return index < samples.size() ? samples[index] / 32768.f : 0;
    }

    int channels = 0;
    // In samples of one channel.
    int64_t length = 0;
    // Those that are decoded now. Those of the channels take turns.
    std::vector<int16_t> samples;

 private:
    void Open();
    void Close();

    // What the decoder reads from.
    static size_t Read(void* to, size_t size, size_t count, void* self);
    static int Seek(void* self, ogg_int64_t offset, int origin);
    static long Tell(void* self);

    std::string bytes_;
    size_t at_ = 0;
    OggVorbis_File file_;
    bool isOpen_ = false;
    // Where in the sound the decoded samples begin.
    int64_t first_ = 0;
    // Do they reach to its end?
    bool hasEnded_ = false;
};

}  // namespace engine
