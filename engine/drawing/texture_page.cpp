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

TexturePage::Spot TexturePage::Find(int width, int height) {
    const auto take = [&](Row& row) -> Spot {
        const auto gap =
            std::ranges::find_if(row.gaps, [&](const Row::Gap& each) { return each.width >= width; });
        if (gap == row.gaps.end()) return {};
        const Spot spot{this, gap->x, row.y, width, height};
        gap->x += width;
        gap->width -= width;
        return spot;
    };

    // A row that is much higher would waste its room, as long as there are others.
    for (Row& row : rows_)
        if (row.height >= height && row.height <= height * 5 / 4 + 4)
            if (const Spot spot = take(row); spot.page) return spot;
    const int top = rows_.empty() ? 0 : rows_.back().y + rows_.back().height;
    if (top + height <= size) return take(rows_.emplace_back(Row{top, height}));
    for (Row& row : rows_)
        if (row.height >= height)
            if (const Spot spot = take(row); spot.page) return spot;
    return {};
}

void TexturePage::Free(const Spot& spot) {
    TexturePage& page = *spot.page;
    if (--page.pictures_ == 0) {
        std::erase_if(pages, [&](const auto& each) { return each.get() == &page; });
        return;
    }
    Row& row = *std::ranges::find(page.rows_, spot.y, &Row::y);
    row.gaps.push_back({spot.x, spot.width});
    std::ranges::sort(row.gaps, {}, &Row::Gap::x);
    for (size_t i = row.gaps.size() - 1; i > 0; i--) {
        Row::Gap& left = row.gaps[i - 1];
        if (left.x + left.width != row.gaps[i].x) continue;
        left.width += row.gaps[i].width;
        row.gaps.erase(row.gaps.begin() + i);
    }
    // Empty rows at the top make room for others of any height.
    while (!page.rows_.empty() && page.rows_.back().gaps.size() == 1 &&
           page.rows_.back().gaps[0].width == size)
        page.rows_.pop_back();
}

}  // namespace engine
