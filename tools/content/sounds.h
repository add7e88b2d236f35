// Scores become the sounds that the game plays: content/Sounds/Things/Common_Eat.sco becomes Common_Eat.ogg.
// How they are written is told in tools/sounds/score.h.
#pragma once

#include <filesystem>
#include <string>

// Is this file a score?
bool IsScore(const std::filesystem::path& source);

// Changes with all that its sound is made from. Only then is it made again, for that takes long.
std::string ScoreState(const std::filesystem::path& score);

// Answers the bytes of the sound. Throws std::runtime_error with the reason.
std::string PackScore(const std::filesystem::path& score);
