// Text with marks for colours and thick letters, as the game's log has it: "<color=#00ff00>sent:</color>
// <b>leave</b>".
#pragma once

#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/screen/picture.h"

namespace game::TarnToolBag::WhoIsYourDaddy {

using namespace engine;

class RichText {
 public:
    struct Look {
        // The colour in use is the last one; those before come back when its mark ends.
        std::array<Color32, 4> colors{Color32(255, 255, 255, 255)};
        int color = 0;
        bool thick = false;
    };
    struct Line {
        // With its marks, which count on from line to line.
        std::string text;
        Look look;
    };

    // Goes on where the text ends. Long lines take several rows.
    void Append(std::string_view text);
    void Clear() { *this = {}; }
    const std::vector<Line>& lines() const { return lines_; }

    // Hands out what stands between a line's marks, and answers how the next line begins.
    using Show = std::function<void(std::string_view part, const Look& look)>;
    static Look Read(std::string_view line, Look look, const Show& show);

 private:
    std::vector<Line> lines_;
    Look end_;
};

}  // namespace game::TarnToolBag::WhoIsYourDaddy
