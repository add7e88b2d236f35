// Short texts become the sounds that the game plays: notes (.abc) and noises (.sco).
//
// NOTES are music in ABC notation, which "man abc2midi" tells. Copy a piece. Each voice names its instrument
// and how loud it is:
//
//     %%loop                       it goes on for ever; without this line it plays once
//     V:1 name="Clarinet"
//     %%MIDI program 71
//     %%MIDI control 7 86
//
// "!mp!" or "!f!" before a note makes softer or louder what follows in its voice, and "[Q:1/4=80]" in the
// first voice slows down or hastens all.
//
// Keys are C, F and G major and A minor: tuned noises have only C, D, E, G and A, which fit them all.
// Soft programs: 8 celesta, 10 music box, 11 vibraphone, 12 marimba, 24 guitar, 33 bass, 45 plucked strings,
// 46 harp, 70 bassoon, 71 clarinet, 73 flute, 74 recorder, 75 pan flute.
//
// NOISES are lines that each play one of the instruments in content/Sounds/instruments.orc, which tells them:
//
//     ; A rubber ball on the floor.
//     ;;loop 6                     it goes on for ever, in rounds of 6 s; leave it out for a sound that ends
//     i "knock"  0  0.1  -4  190  0.2
//     i "boing"  0  0.4  0   290
//
// Layer two or three: a hit, a body, some air. Even noises of a loop last half a second longer than a round.
//
// The folder tells how loud the sound is in the game; "%%louder 3" or ";;louder 3" adds 3 dB.
#pragma once

#include <filesystem>
#include <string>

#include "tools/sounds/sound.h"

// Plays a score: cuts off the silence around it, or lays the end of a loop over its start, and makes it as
// loud as its folder asks. Throws std::runtime_error with the reason.
Sound PlayScore(const std::filesystem::path& score);

// Only plays the notes in a text.
Sound PlayNotes(const std::string& text);

// All that happens in such notes, a line each, as "mftext" writes it.
std::string ListNotes(const std::string& text);

// The bytes of an Ogg Vorbis file.
std::string PackSound(const Sound& sound);
