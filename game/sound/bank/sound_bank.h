// The bank as people write it, in content/Sounds/Bank.txt:
//
//     BGM_2D                      music, limit 1
//         BGM_P001Main
//     Things                      limit 24
//         Common_Eat
//         Common_Bounce           pitch -0.06 0.06
//     VO_Npc001                   voice, random, shuffle
//         VO_Npc001_1
//         VO_Npc001_2
//     on Night                    volume BGM_2D -6 fade 1; stop Things fade 0.5
//
// A line without lines below it is the clip of that name, wherever that lies below the bank's folder. One
// with lines below it is a group, or else `random`, `sequence` or `blend`. For all clips below hold
//
//     music, voice    what it is; both are ended by themselves when they start anew
//     loop            goes on until it is stopped
//     here            sounds at its object, softer from afar, and ends with it
//     around          sounds everywhere, but ends with its object
//
// and for the line itself
//
//     limit 3         as many play at once; the newest one takes the place of the eldest. Sounds that play
//                     once have this by themselves
//     pitch 0.9       or between 1 - 0.06 and 1 + 0.06: pitch -0.06 0.06. The same for volume
//     delay 0.5       seconds before it begins
//     muted           is not heard before it is unmuted
//     shuffle, reverse, continue    how a group goes through its children
//
// and every field of the container, under its own name: `mMaxDistance 30`.
//
// What can play is an event, too, which never starts twice in the same moment. Each line X also gives X_Stop,
// X_Mute and X_UnMute. `on` writes out an event of its own, or takes the place of one of those: its actions
// are those of ExecuteSoundType, with the container, the value that it sets, and after that `fade 1`,
// `delay 1`, `chance 50`, `unless X` (not while that one plays; `unless X 2`: in its first two seconds) and
// `except X`.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/storage/resources.h"

namespace game::PVLibraryTarnSound {

using namespace engine;

class SoundBank final : public Asset {
 public:
    // What is wrong in the text is logged, and that line left out.
    explicit SoundBank(std::string_view text);

    // One of the bank's files, by the path that the sounds ask for; null when it is none.
    Ref<Asset> Find(std::string_view file) const;

 private:
    class Reader;

    void Put(const std::string& file, const Ref<Asset>& asset);

    std::unordered_map<std::string, Ref<Asset>> files_;
};

}  // namespace game::PVLibraryTarnSound
