// Letters for texts, from fonts that are installed on the machine.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/screen/picture.h"
#include "engine/storage/resources.h"

namespace engine {

// Read from a .font file, like {"files": ["Quicksand-Bold.ttf"], "weight": 0.02}.
class Font final : public Asset {
 public:
    // What the first file has no letter for is taken from the next. All strokes become thicker and rounder by
    // the weight on each side. Throws when none of the files is installed.
    explicit Font(std::vector<std::string> files, float weight = 0);

    // What texts are written in that name no other: "Font/Default" of the package.
    static Ref<Font> Default();
    // Where this machine has a font file of that name; empty when it has none.
    static std::string FileOf(const std::string& name);

    // All lengths here are in letters of size 1; a capital is about 0.7 high then.

    // How far letters reach above and below the line that they stand on.
    float ascent() const { return ascent_; }
    float descent() const { return descent_; }
    float Measure(std::string_view line) const;

    // A line in white, and where on the picture it begins.
    struct Drawn {
        Picture picture;
        Vec2 begin;
    };
    // Draws a line in letters of so many pixels.
    Drawn Draw(std::string_view line, float size) const;

 private:
    // A part of a line that is all from one file.
    struct Run {
        const std::string* file;
        std::string text;
    };
    std::vector<Run> Divide(std::string_view line) const;

    std::vector<std::string> files_;
    float weight_, ascent_, descent_;
};

}  // namespace engine
