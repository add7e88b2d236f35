// How pictures are coloured, pixel by pixel.
//
// A shader is a file below "Shaders" in the package, with the ending .glsl, and is named after it. It answers
// a pixel's colour; what stands around it is added by the engine:
//
//     // Fills a cup up to a height.
//     uniform float _Progress = 0.5;
//     uniform vec4 _Color = vec4(1, 0.5, 0, 1);
//     uniform sampler2D _ToTex = white;
//
//     vec4 Paint() {
//         vec4 color = Picture() * tint;
//         return uv.y < _Progress ? color * _Color : color;
//     }
//
// Materials set the uniforms by name; one that they leave out has the value given here (of a texture: white,
// black or clear). Picture() is the picture's colour at this pixel, `tint` the renderer's, and `uv` the place
// in the picture: 0 0 is its bottom left, 1 1 its top right. To look at the picture elsewhere, read
// texture(_MainTex, place).
#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/drawing/on_gpu.h"
#include "engine/drawing/property_block.h"
#include "engine/storage/resources.h"

namespace engine {

class Shader final : public Asset, OnGpu {
 public:
    explicit Shader(std::string source);
    ~Shader() override;

    // The one that draws what has no material, and the one that draws the shape of masks.
    static Shader& Plain();
    static Shader& Mask();

    // What a uniform is when no material sets it.
    const PropertyBlock& defaults() const { return defaults_; }

    // --- For the painter

    // Does it look at its picture elsewhere than where it draws? That picture can't share a texture then.
    bool roams() const { return roams_; }
    // The textures that it reads beside its picture.
    const std::vector<std::string>& textures() const { return textures_; }

    // Brings it to the GPU. False when it can't be compiled, which is logged.
    bool GoToGpu();
    // Lets the GPU draw with it, and sets all that it reads.
    void Use(Vec4 view, const PropertyStack& properties) const;

 private:
    struct Uniform {
        std::string name;
        int place;
        unsigned type;
        int count;
    };

    void LeaveGpu() override;

    std::string source_;
    PropertyBlock defaults_;
    std::vector<std::string> textures_;
    bool roams_, broken_ = false;
    unsigned program_ = 0;
    int view_ = 0;
    std::vector<Uniform> uniforms_;
};

}  // namespace engine
