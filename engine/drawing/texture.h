// A picture that can be drawn.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/math.h"
#include "engine/drawing/on_gpu.h"
#include "engine/drawing/texture_page.h"
#include "engine/screen/coming_picture.h"
#include "engine/storage/resources.h"

namespace engine {

// How it is sampled when it is drawn larger: with smooth or with hard pixels.
enum class Filter : uint8_t { Smooth, Point };
// What lies beyond its edges: more of the edge, or the picture again.
enum class Wrap : uint8_t { Clamp, Repeat };

class Texture : public Asset, OnGpu {
 public:
    // Makes one at run time.
    static Ref<Texture> Create(Picture picture);
    // From a file: its pixels may come later, but before anybody sees them.
    static Ref<Texture> Create(ComingPicture picture);

    ~Texture() override;

    // In pixels.
    int width() const { return width_; }
    int height() const { return height_; }
    Vec2 size() const { return {width_, height_}; }

    Filter filter() const { return filter_; }
    void filter(Filter filter);
    Wrap wrap() const { return wrap_; }
    void wrap(Wrap wrap);

    // Its pixels, read back at once; or only some of them, counted from the bottom left. Throws
    // std::runtime_error when the GPU never had room for it.
    Picture Read() const;
    Picture Read(const Rect& part) const;
    // Is something seen there, if only glass? Shadows don't count. Only what was painted on the GPU is read
    // back for it.
    bool IsSolid(int x, int y) const;
    // Is its picture still being read? Whoever looks at it now waits for that.
    bool coming() const { return static_cast<bool>(coming_); }
    // Exchanges its picture; the new one may have another size.
    void Write(Picture picture);

    // --- For the painter

    // Where it lies on the GPU. Small textures are packed together into large ones there.
    struct Place {
        unsigned texture = 0;
        // In texture coordinates: the whole GPU texture goes from 0 0 to 1 1.
        Vec2 origin{0, 0}, size{1, 1};
        // The version of its pixels. All textures count together: a change gives the highest number so far.
        uint64_t version = 0;
    };
    const Place& place() const {
        if (!place_.texture) GoToGpu();
        return place_;
    }
    // The same, but in a GPU texture that it shares with no other.
    const Place& ownPlace() const;

 protected:
    // One that is `alone` never shares a GPU texture.
    explicit Texture(Picture picture, bool alone = false);

    virtual void GiveUpPlace() const;
    // Gives it a new version: its pixels have changed.
    void CountVersion() const;

 private:
    explicit Texture(ComingPicture picture);

    void LeaveGpu() override;
    void GoToGpu() const;
    void NoteSolid(const Picture& picture) const;
    // Waits for its pixels, if they are still to come.
    void Arrive() const;
    // Applies a change of filter or wrap to what lies on the GPU.
    void Settle();
    void SetSampling() const;

    int width_, height_;
    Filter filter_ = Filter::Smooth;
    Wrap wrap_ = Wrap::Clamp;
    mutable bool alone_;
    // Its pixels, until they are uploaded.
    mutable Picture picture_;
    mutable ComingPicture coming_;
    // One bit for each pixel; empty until somebody asks after they were painted.
    mutable std::vector<uint64_t> solid_;
    // Its texture is 0 before the upload.
    mutable Place place_;
    // Its part of a shared GPU texture; empty when it has its own.
    mutable TexturePage::Spot spot_;
};

}  // namespace engine
