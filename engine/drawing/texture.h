// A picture that can be drawn.
#pragma once

#include "engine/base/math.h"
#include "engine/screen/picture.h"
#include "engine/storage/resources.h"

namespace engine {

class Texture : public Asset {
 public:
    // Makes one at run time.
    static Ref<Texture> Create(Picture picture);

    ~Texture() override;

    // In pixels.
    int width() const { return width_; }
    int height() const { return height_; }
    Vec2 size() const { return {width_, height_}; }

    // Its pixels, read back at once.
    Picture Read() const;

    // Its number on the graphics card, where it goes when it is first drawn. Only the painter asks.
    unsigned OnCard() const;

 private:
    explicit Texture(Picture picture);
    // Takes all textures back from the card.
    static void LeaveCard();

    int width_, height_;
    // Here until it is on the card.
    mutable Picture picture_;
    mutable unsigned card_ = 0;
};

}  // namespace engine
