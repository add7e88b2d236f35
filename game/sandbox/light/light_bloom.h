// Lets bright light glow beyond itself: it is spread over ever smaller pictures, and back.
#pragma once

#include <array>

#include "engine/drawing/material.h"
#include "engine/drawing/render_texture.h"
#include "game/sandbox/light/pass_parameters.h"

namespace game {

class LightBloom {
 public:
    explicit LightBloom(const PassParameters& parameters);
    ~LightBloom();
    LightBloom(const LightBloom&) = delete;
    LightBloom& operator=(const LightBloom&) = delete;

    // Each is half as large as the one before, and the first half as large as the light.
    std::array<Ref<RenderTexture>, 16> textures;
    // Makes them. False when the light is too small for all of them.
    bool Setup(glm::ivec2 size);

    // The light with what glows around it; itself where there is no room for that.
    const RenderTexture& Of(const RenderTexture& light);

 private:
    const PassParameters& parameters_;
    Ref<Material> m_BloomMaterial, m_ApplyBoomMaterial;
};

// Makes a target, unless there is one of that size already.
void Allocate(Ref<RenderTexture>& target, glm::ivec2 size);
// The numbers tell how it is blended with what was there: see Material.
Ref<Material> MakePassMaterial(const char* shader, int source, int below);

}  // namespace game
