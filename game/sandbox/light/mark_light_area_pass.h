// Lights up a finished picture, as ViewLight does with what is on the screen.
#pragma once

#include "game/sandbox/light/light_bloom.h"

namespace game {

class MarkLightAreaPass {
 public:
    // Without a material to blend with, which is told, it leaves pictures as they are.
    explicit MarkLightAreaPass(const PassParameters& parameters,
                               Ref<Material> blitMaterial = Material::Create("PAVEN/Internal/BlitColor"));

    // `lightDepth` tells how much light there is, over the whole picture.
    void Execute(RenderTexture& picture, const Texture& lightDepth);

 private:
    const PassParameters& parameters_;
    Ref<Material> blitMaterial_;
};

}  // namespace game
