// A texture that can be drawn into.
#pragma once

#include "engine/drawing/corners.h"
#include "engine/drawing/texture.h"

namespace engine {

class Material;

class RenderTexture final : public Texture {
 public:
    // Starts clear.
    static Ref<RenderTexture> Create(int width, int height);
    ~RenderTexture() override;

    void Clear(Color color = {0, 0, 0, 0});
    // Takes over another texture, stretched to its own size. Without a material, what is clear there is clear
    // here, too; a material may blend with what was here.
    void Copy(const Texture& from, const Material* material = nullptr);
    // Draws a texture onto a rectangle, in pixels from the bottom left.
    void Draw(const Rect& rect, const Texture& texture, Color color = {}, const Material* material = nullptr);
    // The same onto any four points.
    void Draw(const Corners& corners, const Texture& texture, Color color = {},
              const Material* material = nullptr);

    // Gives its memory free. From here on it is null for all who remember it.
    void Release();

    // For the painter: lets what is drawn go here. Its masks need memory of their own.
    void Bind(bool withMasks);

 private:
    RenderTexture(int width, int height);

    void GiveUpPlace() const override;

    mutable unsigned frame_ = 0, masks_ = 0;
};

}  // namespace engine
