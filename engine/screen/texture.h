// A picture that can be drawn.
#pragma once

#include <cstdint>

#include "engine/screen/picture.h"
#include "engine/storage/resources.h"

namespace engine {

class Texture final : public Asset {
public:
    // Makes one at run time.
    static Ref<Texture> Create(Picture picture);

    ~Texture() override;

    // In pixels.
    int width() const { return width_; }
    int height() const { return height_; }

    // Its pixels, read back at once.
    Picture Read() const;
};

}  // namespace engine
