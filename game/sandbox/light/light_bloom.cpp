#include "game/sandbox/light/light_bloom.h"

namespace game {

void Allocate(Ref<RenderTexture>& target, glm::ivec2 size) {
    if (target && target->size() == Vec2(size)) return;
    if (target) target->Release();
    target = RenderTexture::Create(size.x, size.y);
}

Ref<Material> MakePassMaterial(const char* shader, int source, int below) {
    Ref<Material> material = Material::Create(shader);
    material->Set("_BlendSrc", static_cast<float>(source));
    material->Set("_BlendDst", static_cast<float>(below));
    return material;
}

LightBloom::LightBloom(const PassParameters& parameters)
    : parameters_(parameters),
      m_BloomMaterial(MakePassMaterial("PAVEN/Internal/Bloom", 1, 1)),
      m_ApplyBoomMaterial(MakePassMaterial("PAVEN/Internal/ApplyBloom", 1, 1)) {}

LightBloom::~LightBloom() {
    for (const Ref<RenderTexture>& level : textures)
        if (level) level->Release();
}

bool LightBloom::Setup(glm::ivec2 size) {
    for (int i = 0; i < parameters_.iterations; i++) {
        if (size.y < 4) return false;
        Allocate(textures.at(i), size /= 2);
    }
    return true;
}

const RenderTexture& LightBloom::Of(const RenderTexture& light) {
    int levels = 0;
    while (levels < parameters_.iterations && textures[levels]) levels++;
    if (levels == 0) return light;

    m_BloomMaterial->Set("_Filter", parameters_.Filter());
    m_BloomMaterial->Set("_BloomIntensity", parameters_.GammaToLinearSpaceIntensity());
    m_ApplyBoomMaterial->Set("_BloomIntensity", parameters_.intensity);
    enum Step { Prefilter, Down, Up };
    const auto blit = [&](const RenderTexture& from, RenderTexture& to, Step step) {
        if (step != Up) to.Clear();
        m_BloomMaterial->Set("_Step", static_cast<float>(step));
        to.Copy(from, m_BloomMaterial.get());
    };
    blit(light, *textures[0], Prefilter);
    for (int i = 1; i < levels; i++) blit(*textures[i - 1], *textures[i], Down);
    for (int i = levels - 2; i >= 0; i--) blit(*textures[i + 1], *textures[i], Up);
    textures[0]->Copy(light, m_ApplyBoomMaterial.get());
    return *textures[0];
}

}  // namespace game
