// A picture that can be drawn.
#pragma once

#include <cstdint>

#include "engine/base/math.h"
#include "engine/drawing/on_card.h"
#include "engine/drawing/texture_page.h"
#include "engine/screen/picture.h"
#include "engine/storage/resources.h"

namespace engine {

// What shows between its pixels when it is drawn larger: a mixture, or none.
enum class Filter : uint8_t { Smooth, Point };
// What lies beyond its edges: more of the edge, or the picture again.
enum class Wrap : uint8_t { Clamp, Repeat };

class Texture : public Asset, OnCard {
 public:
    // Makes one at run time.
    static Ref<Texture> Create(Picture picture);

    ~Texture() override;

    // In pixels.
    int width() const { return width_; }
    int height() const { return height_; }
    Vec2 size() const { return {width_, height_}; }

    Filter filter() const { return filter_; }
    void filter(Filter filter);
    Wrap wrap() const { return wrap_; }
    void wrap(Wrap wrap);

    // Its pixels, read back at once; or only some of them, counted from the bottom left.
    Picture Read() const;
    Picture Read(const Rect& part) const;
    // Exchanges its picture; the new one may have another size.
    void Write(Picture picture);

    // --- For the painter

    // Where it lies on the graphics card: small ones share large textures there.
    struct Place {
        unsigned texture = 0;
        // From the whole texture's 0 0 to 1 1.
        Vec2 origin{0, 0}, size{1, 1};
        // Greater than that of every other place until then, whenever there is another picture.
        uint64_t look = 0;
    };
    const Place& place() const {
        if (!place_.texture) GoToCard();
        return place_;
    }
    // The same when it needs a texture of its own.
    const Place& ownPlace() const;

 protected:
    // One that is `alone` never shares a texture on the card.
    explicit Texture(Picture picture, bool alone = false);

    virtual void GiveUpPlace() const;
    // What is drawn with it now is another picture than before.
    void ChangeLook() const;

 private:
    void LeaveCard() override;
    void GoToCard() const;
    // Brings its place on the card in line with its filter and wrap.
    void Settle();
    void SetSampling() const;

    int width_, height_;
    Filter filter_ = Filter::Smooth;
    Wrap wrap_ = Wrap::Clamp;
    mutable bool alone_;
    // Here until it goes to the card.
    mutable Picture picture_;
    // Where that is; texture 0 stands for memory.
    mutable Place place_;
    // Its part of a shared texture; none when it has its own.
    mutable TexturePage::Spot spot_;
};

}  // namespace engine
