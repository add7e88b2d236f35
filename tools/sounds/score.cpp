#include "tools/sounds/score.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <map>
#include <optional>
#include <sstream>
#include <stdexcept>

#include <fmt/core.h>

#include "tools/files.h"
#include "tools/programs.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* font = "/usr/share/sounds/sf3/MuseScore_General_Lite.sf3";

// How loud sounds are, by folder.
const std::map<std::string, double> levels = {
    {"Lasting", -25}, {"Music", -24}, {"Things", -16}, {"Touches", -20}, {"Voices", -15},
};

double ReadNumber(const std::string& text) {
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    if (end == text.c_str()) throw std::runtime_error(fmt::format("\"{}\" is no number", text));
    return number;
}

// Finds "%%louder 3" among notes or ";;louder 3" among noises, and answers what follows the word.
std::optional<std::string> FindOption(const std::string& text, std::string_view name) {
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        if (!line.starts_with("%%") && !line.starts_with(";;")) continue;
        std::istringstream words(line.substr(2));
        std::string word, value;
        words >> word >> value;
        if (word == name) return value;
    }
    return {};
}

std::vector<float> ReadSamples(const MemoryFile& file) {
    const std::string bytes = file.Read();
    std::vector<float> samples(bytes.size() / sizeof(float));
    std::memcpy(samples.data(), bytes.data(), samples.size() * sizeof(float));
    return samples;
}

// Lays what sounds on after the end of a loop over its start, as if it had been played before.
void CloseLoop(Sound& sound, double seconds) {
    const auto length = static_cast<size_t>(std::llround(seconds * Sound::rate)) * sound.channels;
    if (length == 0) throw std::runtime_error("the loop has no length");
    std::vector<float> once(length);
    for (size_t i = 0; i < sound.samples.size(); i++) once[i % length] += sound.samples[i];
    sound.samples = std::move(once);
    sound.isLoop = true;
}

void WriteMidi(const std::string& text, const MemoryFile& midi) {
    const MemoryFile notes(text);
    std::istringstream remarks(Run({"abc2midi", notes.path(), "-o", midi.path()}));
    // It reports success whatever happens.
    for (std::string line; std::getline(remarks, line);)
        if (line.starts_with("Error") || line.starts_with("Warning")) throw std::runtime_error(line);
}

// How long the notes last: all voices end together, a few ticks behind the last bar.
double MeasureNotes(const std::string& text) {
    // The seconds of a quarter, by the quarter from which on they hold.
    std::map<double, double> tempos;
    double division = 480, end = 0, length = 0;
    std::istringstream lines(ListNotes(text));
    for (std::string line; std::getline(lines, line);) {
        if (const size_t at = line.find("division="); at != line.npos)
            division = ReadNumber(line.substr(at + 9));
        const char* form = "Time=%lf Tempo, microseconds-per-MIDI-quarter-note=%lf";
        if (std::sscanf(line.c_str(), form, &end, &length) == 2) tempos[end / division] = length / 1e6;
    }
    double seconds = 0, until = std::floor(end / division * 4) / 4;
    for (auto tempo = tempos.rbegin(); tempo != tempos.rend(); ++tempo) {
        seconds += (until - tempo->first) * tempo->second;
        until = tempo->first;
    }
    return seconds;
}

// Without any note, the player of noises plays silence for ever.
bool HasNotes(const std::string& text) {
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);)
        if (const size_t start = line.find_first_not_of(" \t"); start != line.npos && line[start] == 'i')
            return true;
    return false;
}

Sound PlayNoises(const fs::path& score, const std::string& text) {
    if (!HasNotes(text)) throw std::runtime_error("there is no note in it");
    const MemoryFile noises;
    const fs::path instruments = score.parent_path().parent_path() / "instruments.orc";
    Run({"csound", "-d", "-m0", "-+msg_color=0", "-h", "-f", "-o", noises.path(), instruments, score});
    Sound sound{ReadSamples(noises)};
    if (const auto loop = FindOption(text, "loop")) CloseLoop(sound, ReadNumber(*loop));
    return sound;
}

// A touch must be answered at once, and nobody hears the last of an echo.
void CutSilence(Sound& sound) {
    const float peak = Peak(sound);
    const size_t start = FindStart(sound, peak / 100);
    size_t end = sound.samples.size();
    while (std::abs(sound.samples[end - 1]) < peak / 1000) end--;
    end = (end + sound.channels - 1) / sound.channels;
    sound.samples = {sound.samples.begin() + static_cast<ptrdiff_t>(start * sound.channels),
                     sound.samples.begin() + static_cast<ptrdiff_t>(end * sound.channels)};

    constexpr float swelling = Sound::rate / 2000, fading = Sound::rate / 50;
    for (size_t i = 0; i < sound.samples.size(); i++) {
        const auto at = static_cast<float>(i / sound.channels),
                   left = static_cast<float>(sound.length()) - at;
        sound.samples[i] *= std::min(1.0f, (at + 1) / swelling) * std::min(1.0f, left / fading);
    }
}

// To be heard, short knocks would need high peaks. These are bent down, which the ear takes for warmth.
void SetLoudness(Sound& sound, double loudness) {
    constexpr double bend = 0.35, highest = 0.7;
    const double gain = std::pow(10, (loudness - Loudness(sound)) / 20);
    for (float& sample : sound.samples) {
        double strength = std::abs(sample) * gain;
        if (strength > bend)
            strength = bend + (highest - bend) * std::tanh((strength - bend) / (highest - bend));
        sample = static_cast<float>(std::copysign(strength, sample));
    }
}

}  // namespace

std::string ListNotes(const std::string& text) {
    const MemoryFile midi;
    WriteMidi(text, midi);
    return Run({"mftext", midi.path()});
}

Sound PlayNotes(const std::string& text) {
    const MemoryFile midi, music, settings(fmt::format("load {} 0\n", font));
    WriteMidi(text, midi);
    std::vector<std::string> player = {"fluidsynth", "-v", "-n", "-i", "-f", settings.path()};
    // Without the first three it unpacks the whole font, which takes seconds.
    for (const char* setting : {"synth.default-soundfont=", "synth.dynamic-sample-loading=1",
                                "player.reset-synth=0", "synth.chorus.active=0", "synth.reverb.room-size=0.5",
                                "synth.reverb.damp=0.5", "synth.reverb.level=0.6", "synth.reverb.width=0.8"})
        player.insert(player.end(), {"-o", setting});
    player.insert(player.end(), {"-r", std::to_string(Sound::rate), "-g", "0.6", "-O", "float", "-T", "raw",
                                 "-F", music.path(), midi.path()});
    const std::string events = Run(player);
    if (events.find("channel has no preset") != events.npos)
        throw std::runtime_error("a voice has no instrument: it needs a %%MIDI program");

    Sound sound{ReadSamples(music), 2};
    if (FindOption(text, "loop")) CloseLoop(sound, MeasureNotes(text));
    return sound;
}

Sound PlayScore(const fs::path& score) {
    const std::string text = ReadBytes(score), folder = score.parent_path().filename();
    const auto level = levels.find(folder);
    if (level == levels.end())
        throw std::runtime_error(fmt::format("no level is told for the folder {}", folder));

    Sound sound = score.extension() == ".abc" ? PlayNotes(text) : PlayNoises(score, text);
    if (!std::all_of(sound.samples.begin(), sound.samples.end(),
                     [](float sample) { return std::isfinite(sample); }))
        throw std::runtime_error("an instrument has gone wild");
    if (Peak(sound) < 0.001f) throw std::runtime_error("it is silent");
    if (!sound.isLoop) CutSilence(sound);
    SetLoudness(sound, level->second + ReadNumber(FindOption(text, "louder").value_or("0")));
    return sound;
}

std::string PackSound(const Sound& sound) {
    std::string bytes;
    for (float sample : sound.samples) {
        const long value = std::lround(sample * 32767);
        bytes += {static_cast<char>(value & 255), static_cast<char>(value >> 8)};
    }
    const MemoryFile packed;
    Run({"oggenc", "-Q", "-r", "-B", "16", "-R", std::to_string(Sound::rate), "-C",
         std::to_string(sound.channels), "-q", "3", "-s", "1", "-o", packed.path(), "-"},
        bytes);
    return packed.Read();
}
