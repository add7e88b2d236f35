// The way to the painting page, for scripts on a screen of 960 by 540.
#pragma once

#include <string_view>

namespace game {

// Through the bedroom, whose mat leads to a summer dress.
constexpr std::string_view toPaintingPage = R"(
wait for StartBtn 20
tap StartBtn
wait for WandMat 20
wait 2
press 1 100 400
move 1 900 400 0.5
release 1
wait 1
wait for Main/Sprite/002 30
tap WandMat
wait for PaintersTs 40
wait 4
)";

}  // namespace game
