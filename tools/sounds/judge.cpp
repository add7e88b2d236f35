#include "tools/sounds/judge.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <numeric>
#include <set>
#include <sstream>
#include <utility>
#include <vector>

#include <fmt/core.h>

#include "tools/sounds/score.h"

namespace {

double Sum(const std::vector<double>& power) { return std::accumulate(power.begin(), power.end(), 0.0); }

struct Note {
    int start = 0, end = 0;
    // Counts half tones: 60 is the C in the middle of a piano.
    int pitch = 0;
    int channel = 0;

    bool SoundsAt(int time) const { return start <= time && time < end; }
};

// The tuned notes of a piece, in the order of their start.
struct Piece {
    std::vector<Note> notes;
    int beatsInBar = 4;
    // How long one lasts, in the unit of the notes' times.
    int beat = 480;
};

Piece ReadPiece(const std::string& text) {
    constexpr int drumChannel = 10, firstUntuned = 112, lastUntuned = 119;
    Piece piece;
    int division = 480, unit = 4;
    std::set<int> untuned = {drumChannel};
    std::map<std::pair<int, int>, int> begun;
    std::istringstream lines(ListNotes(text));
    for (std::string line; std::getline(lines, line);) {
        int time = 0, channel = 0, value = 0;
        const auto is = [&](const char* form) {
            return std::sscanf(line.c_str(), form, &time, &channel, &value) == 3;
        };
        if (const size_t at = line.find("division="); at != line.npos)
            division = std::stoi(line.substr(at + 9));
        std::sscanf(line.c_str(), "Time=%*d Time signature=%d/%d", &piece.beatsInBar, &unit);
        if (is("Time=%d Program, chan=%d program=%d") && value >= firstUntuned && value <= lastUntuned)
            untuned.insert(channel);
        if (is("Time=%d Note on, chan=%d pitch=%d")) begun[{channel, value}] = time;
        if (is("Time=%d Note off, chan=%d pitch=%d"))
            piece.notes.push_back({begun[{channel, value}], time, value, channel});
    }
    piece.beat = division * 4 / unit;
    std::erase_if(piece.notes, [&](const Note& note) { return untuned.contains(note.channel); });
    std::stable_sort(piece.notes.begin(), piece.notes.end(),
                     [](const Note& a, const Note& b) { return a.start < b.start; });
    return piece;
}

std::string NameOf(int pitch) {
    constexpr const char* names[] = {"C", "C#", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"};
    return fmt::format("{}{}", names[pitch % 12], pitch / 12 - 1);
}

std::string JudgeChord(const std::set<int>& chord) {
    constexpr int lowC = 48;
    std::string faults;
    for (int low : chord) {
        for (int high : chord) {
            if (high - low == 1 || high - low == 13)
                faults += fmt::format("  {} and {} clash", NameOf(low), NameOf(high));
            if (low < lowC && high > low && high - low < 5)
                faults += fmt::format("  {} and {} are muddy", NameOf(low), NameOf(high));
        }
    }
    return faults;
}

// The channel whose notes are the lowest on average.
int FindBass(const std::vector<Note>& notes) {
    std::map<int, std::pair<double, int>> sums;
    for (const Note& note : notes) {
        sums[note.channel].first += note.pitch;
        sums[note.channel].second++;
    }
    const auto average = [](const auto& entry) { return entry.second.first / entry.second.second; };
    return std::min_element(sums.begin(), sums.end(),
                            [&](const auto& a, const auto& b) { return average(a) < average(b); })
        ->first;
}

}  // namespace

std::string JudgeSound(const Sound& sound) {
    const SoundFilter high = SoundFilter::HighPass(6000), smallSpeaker = SoundFilter::HighPass(300);
    const double wait =
        sound.isLoop ? 0 : 1000.0 * static_cast<double>(FindStart(sound, Peak(sound) / 10)) / Sound::rate;
    const double loudness = Loudness(sound), peak = 2 * Decibels(Peak(sound));
    const double shrill = Decibels(Sum(Power(sound, {high, high})) / Sum(Power(sound, {})));
    const double lost = Loudness(sound, {smallSpeaker, smallSpeaker}) - loudness;

    const auto mark = [](bool isWrong) { return isWrong ? '!' : ' '; };
    return fmt::format(
        "{}{:5.2f} s {} {}answers after {:3.0f} ms  loud {:5.1f}  peak {:5.1f}  {}above 6 kHz {:5.1f}  "
        "{}small speaker {:5.1f}\n",
        mark(sound.isLoop && sound.seconds() < 3), sound.seconds(), sound.isLoop ? "loop" : "once",
        mark(wait > 50), wait, loudness, peak, mark(shrill > -20), shrill, mark(lost < -6), lost);
}

std::string JudgeVoices(const std::string& notes) {
    std::string header;
    std::vector<std::pair<std::string, std::string>> voices;
    std::istringstream lines(notes);
    for (std::string line; std::getline(lines, line);) {
        if (line.starts_with("V:")) {
            voices.emplace_back(line, "");
        } else {
            (voices.empty() ? header : voices.back().second) += line + "\n";
        }
    }
    std::string result;
    double first = 0;
    for (const auto& [name, itsNotes] : voices) {
        const double loudness = Loudness(PlayNotes(header + itsNotes));
        if (result.empty()) first = loudness;
        result += fmt::format("    {:5.1f} dB  {}\n", loudness - first, name);
    }
    return result;
}

std::string JudgeHarmony(const std::string& notes) {
    const Piece piece = ReadPiece(notes);
    if (piece.notes.empty()) return "";
    const int bass = FindBass(piece.notes);
    const int lead =
        std::min_element(piece.notes.begin(), piece.notes.end(), [](const Note& a, const Note& b) {
            return a.channel < b.channel;
        })->channel;

    std::string result;
    int topBefore = 0, bottomBefore = 0;
    for (int beat = 0; beat * piece.beat < piece.notes.back().end; beat++) {
        // A little later than its start, when all of its notes have begun.
        const int now = beat * piece.beat + piece.beat / 16;
        std::set<int> chord;
        int top = 0, bottom = 0;
        for (const Note& note : piece.notes) {
            if (note.SoundsAt(now)) chord.insert(note.pitch);
            if (note.SoundsAt(now) && note.channel == lead) top = std::max(top, note.pitch);
            if (note.start <= now && note.channel == bass) bottom = note.pitch;
        }
        std::string faults = JudgeChord(chord);
        if (lead != bass && top && bottom) {
            const int apart = (top - bottom) % 12, apartBefore = (topBefore - bottomBefore) % 12;
            const bool bothMoved = topBefore && top != topBefore && bottom != bottomBefore;
            if (bothMoved && apart == apartBefore && (apart == 0 || apart == 7))
                faults += apart == 0 ? "  parallel octaves" : "  parallel fifths";
            topBefore = top;
            bottomBefore = bottom;
        }
        if (!faults.empty())
            result += fmt::format("    bar {}, beat {}:{}\n", beat / piece.beatsInBar + 1,
                                  beat % piece.beatsInBar + 1, faults);
    }
    return result;
}
