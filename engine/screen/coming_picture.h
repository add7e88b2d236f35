// A picture from a file, whose pixels are read beside the frames, several pictures at once. Its size is known
// from the start.
#pragma once

#include <memory>
#include <string_view>

#include "engine/screen/picture.h"

namespace engine {

class ComingPicture {
 public:
    // Nothing comes.
    ComingPicture() = default;
    // Takes the bytes of a PNG or JPEG file. Throws std::runtime_error when they can't be a whole picture.
    explicit ComingPicture(std::string_view file);

    int width() const { return width_; }
    int height() const { return height_; }
    explicit operator bool() const { return reading_ != nullptr; }

    // The picture, once; it waits if need be. Throws std::runtime_error when it is damaged.
    Picture Take();

 private:
    struct Reading;
    class Readers;

    int width_ = 0, height_ = 0;
    std::shared_ptr<Reading> reading_;
};

}  // namespace engine
