#include "game/painting/texture_2d_io.h"

#include <array>
#include <chrono>
#include <exception>
#include <future>

#include "engine/base/fail.h"
#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "game/bridge/writable_files.h"

namespace game {

using PAVEN::WritableFiles;

// --- Files

Ref<Texture> Texture2DIO::LoadTexture2DByIO(const std::string& url, float scale) {
    return LoadTexture2DByIO(url, [scale](Vec2) { return scale; });
}

Ref<Texture> Texture2DIO::LoadTexture2DByIO(const std::string& url,
                                            const std::function<float(Vec2 size)>& scaleOf) {
    constexpr int tooFew = 512;
    if (!WritableFiles::IsPathExist(url)) {
        Log("Not Exist: {}", url);
        return nullptr;
    }
    try {
        Picture picture = Picture::Decode(WritableFiles::ReadFile(url).value_or(""));
        if (picture.width * picture.height <= tooFew) return nullptr;
        const float scale = scaleOf({picture.width, picture.height});
        if (scale < 1) picture = picture.Shrunk(scale);
        const Ref<Texture> texture = Texture::Create(std::move(picture));
        texture->path = url.substr(url.rfind('/') + 1);
        return texture;
    } catch (const std::exception& error) {
        LogError("{}: {}", url, error.what());
        return nullptr;
    }
}

void Texture2DIO::SaveTexture(Component& hoster, Ref<Texture> texture, std::string url) {
    hoster.Start(SaveTextureCoroutine(std::move(texture), std::move(url)));
}

Routine Texture2DIO::SaveTextureCoroutine(Ref<Texture> texture, std::string url) {
    const std::string folder = url.substr(0, url.rfind('/'));
    if (!WritableFiles::IsPathExist(folder) && !WritableFiles::CreatePath(folder))
        Fail("Create Path {} fail!!", folder);
    // That takes longer than a frame. Once begun, it comes to its end, whatever becomes of the routine.
    std::future<bool> written = std::async(std::launch::async, [picture = texture->Read(), url] {
        return WritableFiles::WriteFile(url, picture.EncodePng());
    });
    co_await Until([&] { return written.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
    if (!written.get()) Fail("{} can't be written", url);
}

// --- Reading back

Ref<Texture> Texture2DIO::RenderTextureToTexture2D(const Ref<RenderTexture>& rt, TextureFormat format) {
    if (!rt) return nullptr;
    return ClipRenderTextureToTexture2D(rt, {{0, 0}, rt->size()}, format != RGB24);
}

void Texture2DIO::RenderTextureToTexture2DCallback(const Ref<RenderTexture>& rt, const OnFinish& onFinish,
                                                   TextureFormat format) {
    const Ref<Texture> texture = RenderTextureToTexture2D(rt, format);
    if (texture && onFinish) onFinish(texture);
}

Routine Texture2DIO::RenderTextureToTexture2DCoroutine(Ref<RenderTexture> rt, OnFinish onFinish,
                                                       TextureFormat format) {
    co_await EndOfFrame();
    RenderTextureToTexture2DCallback(rt, onFinish, format);
}

Ref<Texture> Texture2DIO::ClipRenderTextureToTexture2D(const Ref<RenderTexture>& rt, const Rect& rect,
                                                       bool isTransparent) {
    if (!rt) {
        LogError("Clip RenderTexture: Texture is Null!");
        return nullptr;
    }
    try {
        Picture picture = rt->Read(rect);
        if (!isTransparent)
            for (Color32& pixel : picture.pixels) pixel.a = 255;
        return Texture::Create(std::move(picture));
    } catch (const std::exception& error) {
        LogError("What was painted can't be read back: {}", error.what());
        return nullptr;
    }
}

// --- Copies

Ref<Texture> Texture2DIO::ZoomTexture2D(const Ref<Texture>& src, float scale) {
    if (!src) return nullptr;
    const auto scaled = [=](int length) { return static_cast<int>(static_cast<float>(length) * scale); };
    const int width = scaled(src->width()), height = scaled(src->height());
    if (width < 1 || height < 1) return nullptr;
    const Ref<RenderTexture> copy = RenderTexture::Create(width, height);
    copy->Copy(*src);
    const Ref<Texture> zoomed = TextureToTexture2D(*copy);
    zoomed->path = src->path;
    return zoomed;
}

Ref<Texture> Texture2DIO::FixTransparency(const Texture& tex) {
    constexpr int steps = 4;
    Picture picture = tex.Read();
    const auto count = static_cast<std::ptrdiff_t>(picture.pixels.size());
    std::vector<bool> filled(picture.pixels.size());
    for (std::ptrdiff_t i = 0; i < count; i++) {
        filled[i] = picture.pixels[i].a > 0;
        if (!filled[i]) picture.pixels[i] = {};
    }
    // The last pixel of a row has the first of the next one as a neighbour.
    const std::array<std::ptrdiff_t, 4> neighbours{-1, 1, -picture.width, picture.width};
    for (int step = 0; step < steps; step++) {
        const std::vector<Color32> before = picture.pixels;
        const std::vector<bool> filledBefore = filled;
        for (std::ptrdiff_t i = 0; i < count; i++) {
            if (filledBefore[i]) continue;
            int red = 0, green = 0, blue = 0, near = 0;
            for (const std::ptrdiff_t way : neighbours) {
                if (i + way < 0 || i + way >= count || !filledBefore[i + way]) continue;
                const Color32 color = before[i + way];
                red += color.r;
                green += color.g;
                blue += color.b;
                near++;
            }
            if (near == 0) continue;
            const auto mean = [near](int sum) { return static_cast<uint8_t>(sum / near); };
            picture.pixels[i] = {mean(red), mean(green), mean(blue), 0};
            filled[i] = true;
        }
    }
    const Ref<Texture> fixed = Texture::Create(std::move(picture));
    fixed->path = tex.path;
    return fixed;
}

}  // namespace game
