// A shader with the values for it. A renderer without a material is drawn plainly.
#pragma once

#include <string>

#include "engine/drawing/property_block.h"
#include "engine/storage/resources.h"

namespace engine {

class Shader;

// In files: {"shader": "Cup", "_Progress": 0.5, "_Color": "#ff8800", "_ToTex": "Contents/Common/Tea"}
//
// "_BlendSrc" and "_BlendDst" tell how much of it and of what lies below are added up: 0 nothing, 1 all, 3 as
// much as its colour has, 5 as much as it is solid, 10 as much as it is clear. Left out, they are 5 and 10.
// With 0 and 1 it is an eraser; with 0 and 3 its colour multiplies what lies below, whose alpha stays.
class Material final : public Asset, public PropertyBlock {
 public:
    // By the shader's name; an empty one is the plain shader.
    static Ref<Material> Create(std::string shader = "");
    Ref<Material> Copy() const;

    const std::string& shader() const { return shaderName_; }
    // All values stay.
    void shader(std::string name);

    // What was set, or what the shader has for it.
    float GetFloat(std::string_view name) const;
    Color GetColor(std::string_view name) const;
    Ref<Texture> GetTexture(std::string_view name) const;

    // For the painter.
    Shader& program() const { return *shader_; }

 private:
    friend class Renderer;

    Material() = default;

    // What was set, or the shader's own.
    template <class T>
    const T* Find(std::string_view name) const;

    std::string shaderName_;
    Ref<Shader> shader_;
    // The renderer whose own it is, by id.
    uint32_t owner_ = 0;
};

}  // namespace engine
