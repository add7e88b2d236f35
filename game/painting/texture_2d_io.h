// Pictures that the child made, as files and as textures. Each texture is a new one.
#pragma once

#include <functional>
#include <string>

#include "engine/drawing/render_texture.h"
#include "engine/motion/routine.h"

namespace engine {
class Component;
}

namespace game {

using namespace engine;

class Texture2DIO {
 public:
    // Without an alpha channel, all pixels are solid.
    enum TextureFormat { RGBA32, ARGB32, RGB24 };
    using OnFinish = std::function<void(Ref<Texture>)>;

    // --- Files

    // Null when there is none, or when it has no more than 512 pixels. What is always shown smaller than it
    // was painted is made so here, or its lines would be grainy.
    static Ref<Texture> LoadTexture2DByIO(const std::string& url, float scale = 1);
    // The same for one of unknown size, from which the function tells how much smaller it is shown.
    static Ref<Texture> LoadTexture2DByIO(const std::string& url,
                                          const std::function<float(Vec2 size)>& scaleOf);
    // Writes a PNG file, with the folders above it. The component runs it.
    static void SaveTexture(Component& hoster, Ref<Texture> texture, std::string url);
    // Throws when it can't be written: whoever waits for it ends, too.
    static Routine SaveTextureCoroutine(Ref<Texture> texture, std::string url);

    // --- Reading back what was painted; null when there is nothing to read

    static Ref<Texture> RenderTextureToTexture2D(const Ref<RenderTexture>& rt, TextureFormat format);
    static void RenderTextureToTexture2DCallback(const Ref<RenderTexture>& rt, const OnFinish& onFinish,
                                                 TextureFormat format);
    static Routine RenderTextureToTexture2DCoroutine(Ref<RenderTexture> rt, OnFinish onFinish,
                                                     TextureFormat format);
    // A part of it, in pixels from the bottom left.
    static Ref<Texture> ClipRenderTextureToTexture2D(const Ref<RenderTexture>& rt, const Rect& rect,
                                                     bool isTransparent);

    // --- Copies

    static void RenderingTexture2D(const Texture& t, RenderTexture& rt) { rt.Copy(t); }
    // Larger or smaller by a factor.
    static Ref<Texture> ZoomTexture2D(const Ref<Texture>& src, float scale);
    static Ref<Texture> TextureToTexture2D(const Texture& texture) { return Texture::Create(texture.Read()); }
    // Clear pixels get the colour of solid ones up to four steps away, and stay clear.
    static Ref<Texture> FixTransparency(const Texture& tex);

    // --- A dress that was painted over has to be read afresh: nothing is remembered

    static void AddToCache(const std::string& /*key*/, const Ref<Texture>& /*texture*/) {}
    static void Clear() {}
};

}  // namespace game
