/*
 * Draws SVG files with rsvg-convert and packs the pixels as .dyn files. A plain drawing goes
 * through Draw, VisibleArea and Pack. One with layers is first searched for its top-level groups;
 * each is then drawn without the others, and the areas of all are joined before the wanted one is
 * packed. Pack notes the size before the cut and how far the middle moved, so that a cut picture
 * can still be shown in its old place.
 */
#include "tools/content/pictures.h"

#include <algorithm>
#include <climits>
#include <sstream>
#include <stdexcept>

#include <fmt/core.h>

#include "engine/drawing/dyn_file.h"
#include "engine/screen/picture.h"
#include "tools/content/drawings.h"
#include "tools/programs.h"

using namespace engine;

namespace {

Picture Draw(std::string_view svg, const std::filesystem::path& drawings) {
    const MemoryFile picture;
    Run({"rsvg-convert", "--output", picture.path()}, PlaceDrawings(svg, drawings));
    return Picture::Decode(picture.Read());
}

// Reads the numbers in an attribute of the drawing's root element. False when it has none of that name.
template <class Numbers>
bool ReadAttribute(std::string_view svg, std::string_view name, Numbers& numbers) {
    // Only the text of the root's opening tag is searched, so an attribute of the same name
    // further inside doesn't count.
    std::string_view root = svg.substr(svg.find("<svg"));
    root = root.substr(0, root.find('>'));
    const std::string begin = fmt::format("{}=\"", name);
    const size_t found = root.find(begin);
    if (found == root.npos) return false;

    root.remove_prefix(found + begin.size());
    std::istringstream text{std::string(root.substr(0, root.find('"')))};
    for (int i = 0; i < Numbers::length(); i++) text >> numbers[i];
    // Refuses too few numbers and anything left over: for a pivot, "0.5 0" passes, while "0.5" and
    // "0.5 0 1" throw.
    if (!text || !(text >> std::ws).eof())
        throw std::runtime_error(fmt::format("{} needs {} numbers", name, Numbers::length()));
    return true;
}

// A part of a picture, in its pixels: what lies beyond `right` and `top` no longer belongs to it.
struct Area {
    int left, bottom, right, top;
};

// Where something can be seen, and one clear pixel around it: without that, edges are jagged when the picture
// is turned. Of nothing at all, the pixel in the middle is left.
Area VisibleArea(const Picture& picture) {
    // Begins inside out, so that the first visible pixel sets all four sides. A single one at 5, 3
    // gives 5, 3, 6, 4, and with the clear border 4, 2, 7, 5.
    Area area{picture.width, picture.height, 0, 0};
    for (int y = 0; y < picture.height; y++) {
        for (int x = 0; x < picture.width; x++) {
            if (picture.At(x, y).a == 0) continue;
            area = {std::min(area.left, x), std::min(area.bottom, y), std::max(area.right, x + 1), y + 1};
        }
    }
    const int middleX = picture.width / 2, middleY = picture.height / 2;
    // Any visible pixel makes `right` at least 1, so 0 means that none was found.
    if (area.right == 0) return {middleX, middleY, middleX + 1, middleY + 1};
    return {std::max(area.left - 1, 0), std::max(area.bottom - 1, 0), std::min(area.right + 1, picture.width),
            std::min(area.top + 1, picture.height)};
}

Picture Cut(const Picture& picture, const Area& area) {
    Picture cut(area.right - area.left, area.top - area.bottom);
    for (int y = 0; y < cut.height; y++)
        for (int x = 0; x < cut.width; x++) cut.At(x, y) = picture.At(area.left + x, area.bottom + y);
    return cut;
}

// The bytes of a .dyn file that shows the area.
std::string Pack(const Picture& drawn, const Area& area, DynFile::Part part) {
    Picture picture = Cut(drawn, area);
    picture.ColorClearPixels();
    const std::string png = picture.EncodePng();
    part.rect = {0, 0, picture.width, picture.height};
    part.originWidth = drawn.width;
    part.originHeight = drawn.height;

    DynFile file;
    file.width = picture.width;
    file.height = picture.height;
    file.originWidth = drawn.width;
    file.originHeight = drawn.height;
    // From the middle of the whole drawing to the middle of the area. Of 100 pixels in width, the
    // part from 10 to 50 gives (10 + 50 - 100) / 2 = -20, for its middle is at 30 and not at 50.
    file.offset = Vec2(area.left + area.right - drawn.width, area.bottom + area.top - drawn.height) * 0.5f;
    file.spriteInfos = {part};
    file.png = png;
    return file.Write();
}

// A top-level group, from the "<" of its opening tag up to just behind its closing tag. `to` is 0
// while the group is still open.
struct Layer {
    std::string name;
    // Where it stands in the text.
    size_t from, to;
};

// Counts how deep the tags are nested: 1 is directly inside the root. In <svg><g
// id="Lid"><path/></g></svg> the group opens at depth 1, the path changes nothing, and "</g>"
// comes back to 1 and ends the layer.
std::vector<Layer> FindLayers(std::string_view svg) {
    std::vector<Layer> layers;
    int depth = 0;
    for (size_t at = svg.find("<svg"); at < svg.size(); at = svg.find('<', at + 1)) {
        if (svg.substr(at).starts_with("<!--")) {
            // Tags within a comment would upset the depth.
            at = svg.find("-->", at);
            continue;
        }
        const size_t end = std::min(svg.find('>', at), svg.size() - 1);
        const std::string_view tag = svg.substr(at, end + 1 - at);
        if (tag.starts_with("</")) {
            if (--depth == 1 && !layers.empty() && layers.back().to == 0) layers.back().to = end + 1;
            continue;
        }
        // The id has to be the first attribute, exactly in this spelling. Other elements at this
        // depth are no layers and stay in the picture of every layer.
        if (depth == 1 && tag.starts_with("<g id=\"")) {
            const std::string_view name = tag.substr(7);
            layers.push_back({std::string(name.substr(0, name.find('"'))), at, 0});
        }
        if (!tag.ends_with("/>")) depth++;
    }
    return layers;
}

}  // namespace

std::string PackPicture(std::string_view svg, const std::string& name,
                        const std::filesystem::path& drawings) {
    const Picture drawn = Draw(svg, drawings);
    DynFile::Part part{.name = name};
    // Both are measured on the whole picture, so it stays whole.
    const bool hasBorder = ReadAttribute(svg, "data-border", part.border);
    // Asked apart from the test below, where "||" would skip the pivot of a drawing that has a
    // border.
    const bool hasPivot = ReadAttribute(svg, "data-pivot", part.pivot);
    const Area area = hasBorder || hasPivot ? Area{0, 0, drawn.width, drawn.height} : VisibleArea(drawn);
    return Pack(drawn, area, part);
}

std::vector<std::string> LayersOf(std::string_view svg) {
    std::vector<std::string> names;
    for (const Layer& layer : FindLayers(svg)) names.push_back(layer.name);
    return names;
}

std::string PackLayer(std::string_view svg, const std::string& layer, const std::filesystem::path& drawings) {
    const std::vector<Layer> layers = FindLayers(svg);
    Picture wanted;
    Area shown{INT_MAX, INT_MAX, 0, 0};
    // All layers are drawn even though one is wanted, since the cut depends on every one of them:
    // areas from 10 to 40 and from 30 to 80 are both cut from 10 to 80.
    for (const Layer& each : layers) {
        std::string alone(svg);
        // From the last to the first, because erasing moves all text behind it and would make
        // later positions wrong.
        for (auto other = layers.rbegin(); other != layers.rend(); ++other)
            if (other->name != each.name) alone.erase(other->from, other->to - other->from);
        Picture drawn = Draw(alone, drawings);
        const Area area = VisibleArea(drawn);
        shown = {std::min(shown.left, area.left), std::min(shown.bottom, area.bottom),
                 std::max(shown.right, area.right), std::max(shown.top, area.top)};
        if (each.name == layer) wanted = std::move(drawn);
    }
    return Pack(wanted, shown, {.name = layer});
}
