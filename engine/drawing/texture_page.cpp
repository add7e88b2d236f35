#include "engine/drawing/texture_page.h"

#include <algorithm>
#include <memory>
#include <utility>

#include <GLES3/gl3.h>

#include "engine/drawing/on_gpu.h"
#include "engine/screen/screen.h"

namespace engine {

namespace {

std::vector<std::unique_ptr<TexturePage>> pages;

struct SparePage final : OnGpu {
    std::unique_ptr<TexturePage> page;
    void LeaveGpu() override { page = nullptr; }
};
SparePage& spare() {
    // Never destroyed: some pictures end with the program.
    static SparePage& the = *new SparePage;
    return the;
}

// The picture with its outermost pixels once more around it: smooth drawing mixes them in.
Picture WithBorder(const Picture& picture) {
    Picture wide(picture.width + 2, picture.height + 2);
    for (int y = 0; y < wide.height; y++) {
        const int from = std::clamp(y - 1, 0, picture.height - 1);
        wide.At(0, y) = picture.At(0, from);
        wide.At(wide.width - 1, y) = picture.At(picture.width - 1, from);
        std::copy_n(&picture.pixels[static_cast<size_t>(from) * picture.width], picture.width,
                    &wide.At(1, y));
    }
    return wide;
}

}  // namespace

TexturePage::TexturePage() {
    glGenTextures(1, &texture_);
    glBindTexture(GL_TEXTURE_2D, texture_);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, size, size);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

TexturePage::~TexturePage() { glDeleteTextures(1, &texture_); }

TexturePage::Spot TexturePage::Put(const Picture& picture) {
    const Picture wide = WithBorder(picture);
    Spot spot;
    for (const auto& page : pages)
        if (!spot.page) spot = page->Find(wide.width, wide.height);
    if (!spot.page) {
        std::unique_ptr<TexturePage> page = std::move(spare().page);
        if (!page) page = std::make_unique<TexturePage>();
        spot = pages.emplace_back(std::move(page))->Find(wide.width, wide.height);
    }

    spot.page->pictures_++;
    glBindTexture(GL_TEXTURE_2D, spot.page->texture_);
    glTexSubImage2D(GL_TEXTURE_2D, 0, spot.x, spot.y, wide.width, wide.height, GL_RGBA, GL_UNSIGNED_BYTE,
                    wide.pixels.data());
    return spot;
}

void TexturePage::Spare() {
    // Without a screen there is no GPU yet.
    if (!spare().page && Screen::isOpen()) spare().page = std::make_unique<TexturePage>();
}

const TexturePage::Part* TexturePage::Part::Take(int itsWidth, int itsHeight) {
    if (taken || width < itsWidth || height < itsHeight) return nullptr;
    if (halves.empty()) {
        const int right = width - itsWidth, above = height - itsHeight;
        if (right == 0 && above == 0) {
            taken = true;
            return this;
        }
        // The larger rest stays whole.
        if (right > above) {
            halves = {{x, y, itsWidth, height}, {x + itsWidth, y, right, height}};
        } else {
            halves = {{x, y, width, itsHeight}, {x, y + itsHeight, width, above}};
        }
    }
    const Part* first = halves[0].Take(itsWidth, itsHeight);
    return first ? first : halves[1].Take(itsWidth, itsHeight);
}

void TexturePage::Part::Free(int itsX, int itsY) {
    taken = false;
    if (halves.empty()) return;
    const bool isInSecond = itsX >= halves[1].x && itsY >= halves[1].y;
    halves[isInSecond].Free(itsX, itsY);
    if (halves[0].isFree() && halves[1].isFree()) halves.clear();
}

TexturePage::Spot TexturePage::Find(int width, int height) {
    const Part* part = all_.Take(width, height);
    return part ? Spot{this, part->x, part->y, width, height} : Spot();
}

void TexturePage::Free(const Spot& spot) {
    TexturePage& page = *spot.page;
    page.all_.Free(spot.x, spot.y);
    if (--page.pictures_ == 0) std::erase_if(pages, [&](const auto& each) { return each.get() == &page; });
}

}  // namespace engine
