// A whole texture on a canvas, such as a photo or what the child has painted.
#pragma once

#include "engine/drawing/texture.h"
#include "engine/ui/graphic.h"

namespace engine {

class RawImage : public Graphic {
 public:
    // Without one, the rectangle is filled with the colour.
    Ref<Texture> texture;

    MORE_FIELDS(Graphic, texture)

    // Makes the rectangle as large as the texture.
    void SizeToTexture();

 protected:
    void Paint(Painter& painter, Color color) override;
};

}  // namespace engine
