// The kinds of painters. Each tells only in what it differs from a brush that is printed all along the way.
#include <array>
#include <cmath>
#include <deque>
#include <utility>

#include "engine/base/random.h"
#include "game/painting/texture_painter.h"

namespace game {

namespace {

constexpr Color white{1, 1, 1, 1};

// Its colour drifts on with each print.
struct LinePainter : TexturePainter {
    Color NextColor() override {
        const std::vector<Color>& colors = pen_.penColors;
        if (colors.size() < 2) return color_;
        const float part = frameTime * pen_.changeRate;
        color_ = Mix(color_, colors[aim_], std::clamp(part, 0.0f, 1.0f));
        sinceAim_ += part;
        if (sinceAim_ > 1) {
            sinceAim_ = 0;
            aim_ = (aim_ + 1) % colors.size();
        }
        return color_;
    }
    void OnNewColors() override {
        aim_ = 0;
        sinceAim_ = 0;
    }

 private:
    size_t aim_ = 0;
    float sinceAim_ = 0;
};

struct EraserPainter : LinePainter {
    EraserPainter() { staysInRegion_ = false; }
};

// Sprays once a frame, also while the finger rests. The drops fall in another way each time.
struct SprayPainter : LinePainter {
    void Tap(Vec2 point) override { Spray(point); }
    void Segment(Vec2, Vec2 to) override { Spray(to); }

 private:
    void Spray(Vec2 point) {
        Texture* drops = texture(0);
        if (drops && IsSeen(point, SizeOf(*drops)))
            Put(*drops, point, SizeOf(*drops), NextColor(), Random::Float(0, 360));
    }
};

// Has another colour with each tap, and keeps it for the stroke.
template <class Painter>
struct SimpleColor : Painter {
    void Tap(Vec2 point) override {
        this->color_ = this->pen_.penColors[next_];
        next_ = (next_ + 1) % this->pen_.penColors.size();
        const bool stays = std::exchange(this->staysInRegion_, false);
        Painter::Tap(point);
        this->staysInRegion_ = stays;
    }
    Color NextColor() override { return this->color_; }
    void OnNewColors() override { next_ = 0; }

 private:
    size_t next_ = 0;
};

// A white core in a wide light. The cores of the last segments are printed again over the newer light.
struct GlowLinePainter : LinePainter {
    GlowLinePainter() { staysInRegion_ = false; }

    void Tap(Vec2 point) override {
        if (!texture(0) || !texture(1)) return;
        PutLight(point);
        PutCore(point, true);
        cores_ = {{point}};
        end_ = point;
    }
    void Segment(Vec2, Vec2 to) override {
        if (!texture(0) || !texture(1)) return;
        // A slow hand's way is gathered first: the cores of very short segments would soon be forgotten,
        // while new light still falls on them.
        const Vec2 size = SizeOf(*texture(0));
        if (glm::distance(end_, to) < std::min(size.x, size.y) / 2) return;
        const Vec2 from = std::exchange(end_, to);
        std::vector<Vec2> fresh;
        EachStep(*texture(0), from, to, [&](Vec2 point) {
            if (!IsSeen(point, SizeOf(*texture(0)))) return;
            PutLight(point);
            fresh.push_back(point);
        });
        for (const std::vector<Vec2>& segment : cores_)
            for (const Vec2 core : segment) PutCore(core, false);
        for (const Vec2 core : fresh) PutCore(core, true);
        Remember(std::move(fresh));
    }

 private:
    void PutLight(Vec2 point) {
        constexpr float width = 6;
        Put(*texture(1), point, SizeOf(*texture(0)) * width, NextColor()).marksSparkles = false;
    }
    void PutCore(Vec2 point, bool isNew) {
        Put(*texture(0), point, SizeOf(*texture(0)), white).marksSparkles = isNew;
    }
    void Remember(std::vector<Vec2> segment) {
        constexpr size_t mostSegments = 6, mostCores = 10;
        if (segment.size() > mostCores) segment.erase(segment.begin(), segment.end() - mostCores);
        cores_.push_back(std::move(segment));
        if (cores_.size() > mostSegments) cores_.pop_front();
    }

    std::deque<std::vector<Vec2>> cores_;
    // As far as the stroke is painted.
    Vec2 end_{0, 0};
};

// Three lines side by side, each in its own colour.
struct MoreLinePainter : TexturePainter {
    MoreLinePainter() { staysInRegion_ = false; }

    void Tap(Vec2) override { ends_.clear(); }
    void Segment(Vec2 from, Vec2 to) override {
        Texture* brush = texture(0);
        if (!brush || from == to) return;
        constexpr float distance = 20;
        const Vec2 along = glm::normalize(to - from), left = Vec2(-along.y, along.x) * distance;
        const std::array ends{to, to - left, to + left};
        if (!ends_.empty()) {
            for (size_t line = 0; line < ends.size(); line++) {
                const std::vector<Color>& colors = pen_.penColors;
                const Vec2 start = line == 0 ? from : ends_[line];
                // Each has as many prints as the one in the middle.
                for (float part = 0; part < 1; part += StepOf(*brush) / glm::distance(from, to)) {
                    const Vec2 at = start + (ends[line] - start) * part, size = SizeOf(*brush);
                    if (IsSeen(at, size)) Put(*brush, at, size, colors[line % colors.size()]);
                }
            }
        }
        ends_.assign(ends.begin(), ends.end());
    }

 private:
    std::vector<Vec2> ends_;
};

// A pattern comes out under the brush, as large as it is, again and again.
struct GlitterLinePainter : TexturePainter {
    Color NextColor() override { return white; }
    Source source() const override {
        return pen_.sourceTex ? Source{pen_.sourceTex, canvasSize / pen_.sourceTex->size()} : Source();
    }
};

// A picture comes out. One that is smaller than the canvas is stretched over it.
struct ScribblePainter : GlitterLinePainter {
    Source source() const override {
        const Source pattern = GlitterLinePainter::source();
        return {pattern.texture, glm::min(pattern.part, Vec2(1))};
    }
};

// The whole picture comes out, also when it is larger than the canvas.
struct MagicPainter : GlitterLinePainter {
    Source source() const override { return {pen_.sourceTex}; }
};

// Fills the region at once.
struct BucketPainter : TexturePainter {
    void Tap(Vec2) override { Put(*paint_, canvasSize / 2.0f, canvasSize, color_); }
    void Segment(Vec2, Vec2) override {}

 private:
    const Ref<Texture> paint_ = Texture::Create(Picture(1, 1, white));
};

// Prints one of its pictures wherever it is tapped.
struct StickerPainter : TexturePainter {
    void Tap(Vec2 point) override {
        picture_ = Random::Int(0, static_cast<int>(pen_.penTexs.size()));
        PutPicture(point);
    }
    void Segment(Vec2, Vec2) override {}

 protected:
    virtual void PutPicture(Vec2 point) {
        Texture* picture = texture(picture_);
        if (picture && IsSeen(point, SizeOf(*picture))) Put(*picture, point, SizeOf(*picture), white);
    }
    // The last one that was printed.
    size_t picture_ = 0;
};

// Another one of some things, and not the same twice, unless there is no other.
size_t Another(size_t last, size_t first, size_t end) {
    size_t index = first;
    do {
        index = Random::Int(static_cast<int>(first), static_cast<int>(end));
    } while (index == last && end - first > 1);
    return index;
}

// Prints another picture each time that the stroke has become so much longer.
struct SequenceImagePainter : StickerPainter {
    void Tap(Vec2 point) override {
        sincePicture_ = 0;
        StickerPainter::Tap(point);
    }
    void Segment(Vec2 from, Vec2 to) override {
        const Texture* last = texture(picture_);
        if (!last || from == to) return;
        sincePicture_ += glm::distance(from, to);
        // Once it is time for one, all steps that are left have theirs, too.
        if (sincePicture_ >= pen_.changeRate) sincePicture_ = 0;
        if (sincePicture_ > 0) return;
        EachStep(*last, from, to, [&](Vec2 point) {
            picture_ = Another(picture_, 0, pen_.penTexs.size());
            PutPicture(point);
        });
    }

 protected:
    void PutPicture(Vec2 point) override {
        constexpr float mostTurned = 5;
        const float angle = Random::Float(-mostTurned, mostTurned);
        Texture* picture = texture(picture_);
        if (!picture) return;
        // It has room to turn in a square; without turning, it fills that.
        const Vec2 size = SizeOf(*picture), square(glm::length(size));
        if (!IsSeen(point, square)) return;
        Put(*picture, point, pen_.imgRotate ? size : square, white, pen_.imgRotate ? angle : 0);
    }

 private:
    float sincePicture_ = 0;
};

// A line with pictures beside it. The first texture is the line's.
struct ImageLinePainter : TexturePainter {
    ImageLinePainter() { staysInRegion_ = false; }

    void Segment(Vec2 from, Vec2 to) override {
        DrawLine(from, to);
        const float length = glm::distance(from, to);
        sincePicture_ += length;
        if (sincePicture_ < pen_.changeRate && sincePicture_ != 0) return;
        sincePicture_ = 1;
        if (length == 0 || pen_.penTexs.size() < 2) return;
        picture_ = Another(picture_, 1, pen_.penTexs.size());
        Texture* picture = texture(picture_);
        if (!picture) return;
        constexpr float timesAsLarge = 3;
        const Vec2 size = SizeOf(*picture) * timesAsLarge, way = glm::abs(to - from) / length;
        const Vec2 middle = to + Beside({way.y, way.x}) * Distance(size);
        if (IsSeen(middle, size)) Put(*picture, middle, size, color_);
    }

 protected:
    virtual void DrawLine(Vec2 from, Vec2 to) { TexturePainter::Segment(from, to); }
    // How far from the line the picture's middle lies.
    virtual float Distance(Vec2 size) const { return std::max(size.x, size.y) / 2 + RandomDistance(); }
    float RandomDistance() const { return Random::Float(pen_.discrete.x, pen_.discrete.y); }
    // On which side, when this is up and to the right: either one, by chance.
    virtual Vec2 Beside(Vec2 side) const {
        return Vec2(side.x, -side.y) * (Random::Int(0, 2) == 0 ? -1.0f : 1.0f);
    }

    size_t picture_ = 0;

 private:
    float sincePicture_ = 0;
};

// By turns.
struct RelatedImageLinePainter : ImageLinePainter {
    Vec2 Beside(Vec2 side) const override { return picture_ % 2 == 0 ? side : -side; }
};
struct URImageLinePainter : ImageLinePainter {
    Vec2 Beside(Vec2 side) const override { return side; }
};
struct DLImageLinePainter : ImageLinePainter {
    Vec2 Beside(Vec2 side) const override { return -side; }
};

// The line is made of dots.
struct DottedImageLinePainter : ImageLinePainter {
    void DrawLine(Vec2 from, Vec2 to) override {
        constexpr float step = 5;
        const float length = glm::distance(from, to);
        for (float at = 0; at < length; at += step) {
            sinceDot_ += step;
            if (sinceDot_ < step * pen_.drawLerpDamp) continue;
            sinceDot_ = 1;
            Stamp(from + (to - from) * (at / length));
        }
    }
    float Distance(Vec2) const override { return RandomDistance(); }

 private:
    float sinceDot_ = 0;
};

template <class Painter>
std::unique_ptr<TexturePainter> Make() {
    return std::make_unique<Painter>();
}

}  // namespace

std::unique_ptr<TexturePainter> TexturePainter::Create(PaintTypes type, bool magic) {
    switch (type) {
        case PaintTypes::None:
            return nullptr;
        case PaintTypes::Line:
            return Make<LinePainter>();
        case PaintTypes::GlitterLine:
            return Make<GlitterLinePainter>();
        case PaintTypes::Scribble:
            return magic ? Make<MagicPainter>() : Make<ScribblePainter>();
        case PaintTypes::SequenceImage:
            return Make<SequenceImagePainter>();
        case PaintTypes::Bucket:
            return Make<BucketPainter>();
        case PaintTypes::Spray:
            return Make<SprayPainter>();
        case PaintTypes::GlowLine:
            return Make<GlowLinePainter>();
        case PaintTypes::Eraser:
            return Make<EraserPainter>();
        case PaintTypes::MoreLine:
            return Make<MoreLinePainter>();
        case PaintTypes::SCLine:
            return Make<SimpleColor<LinePainter>>();
        case PaintTypes::SCSpray:
            return Make<SimpleColor<SprayPainter>>();
        case PaintTypes::SCGlowLine:
            return Make<SimpleColor<GlowLinePainter>>();
        case PaintTypes::ImageLine:
            return Make<ImageLinePainter>();
        case PaintTypes::RelatedImageLine:
            return Make<RelatedImageLinePainter>();
        case PaintTypes::URImageLine:
            return Make<URImageLinePainter>();
        case PaintTypes::DLImageLine:
            return Make<DLImageLinePainter>();
        case PaintTypes::DottedImageLine:
            return Make<DottedImageLinePainter>();
        case PaintTypes::StickerPainter:
            return Make<StickerPainter>();
    }
    return nullptr;
}

}  // namespace game
