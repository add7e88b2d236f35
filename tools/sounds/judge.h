// What can be known of a sound without hearing it.
#pragma once

#include <string>

#include "tools/sounds/sound.h"

// One line of measures, with an exclamation mark before what is likely wrong: a sound that comes late after a
// touch, is shrill, gets lost on a small speaker, or goes round too soon.
std::string JudgeSound(const Sound& sound);

// How much louder than the first each voice of a piece is when it plays alone, a line each. The first should
// lead by 3 to 10 dB.
std::string JudgeVoices(const std::string& notes);

// A line for each beat that sounds wrong: notes that clash, low ones that are too close, and the first voice
// moving along with the lowest one, an octave or a fifth apart.
std::string JudgeHarmony(const std::string& notes);
