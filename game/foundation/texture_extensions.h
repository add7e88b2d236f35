// Copies of textures: smaller, cropped, or cut out. Sizes are in pixels, counted from the bottom left.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"

namespace engine {
class Asset;
class Material;
class Texture;
}  // namespace engine

namespace game::PAVEN::Extensions {

using namespace engine;

// Made smaller by a factor below 1; from 1 on it is the texture itself.
Ref<Texture> Scale(const Ref<Texture>& texture, float scale, const Ref<Material>& material = nullptr);
Ref<Texture> Resize(const Ref<Texture>& src, int targetX, int targetY, const Ref<Material>& mat = nullptr);

// A part of an atlas, of which only so much counts. Beyond its edges they go on. Null when the part is empty.
Ref<Texture> CreateTextureFromAtlas(const Texture& atlas, const Rect& rect, int fullWidth, int fullHeight);

// Cuts off that many rows and columns; -1 cuts off what is clear. When nothing would be left, it is a whole
// copy.
Ref<Texture> TrimCustom(const Texture& src, int up = -1, int down = -1, int left = -1, int right = -1);
// How many rows and columns are clear: up, down, left, right. When all is clear, the two in the middle are
// without end.
std::array<int, 4> GetTrimMaxValue(const Texture& texture);

std::string SafeEncodePNG(const Texture& texture);

// Where the texture lies when it is fitted into the middle of a box and scaled there. A side of 0 is free.
Rect BestFit(const Texture& tex, float width, float height, float scale = 1, bool isRotate = false);

// Null for those that are no textures.
std::vector<Ref<Texture>> ToTextureArray(const std::vector<Ref<Asset>>& assets);

}  // namespace game::PAVEN::Extensions
