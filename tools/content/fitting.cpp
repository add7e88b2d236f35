/*
 * Checks whether a thing may be put into a slot, first by the slot's lists of kinds and then by
 * size. The thing's size comes from its collider, or from the area of its pictures when it has a
 * body shape. The slot's width comes from its board or a collider. A refusal goes to Fail with a
 * message that names both.
 */
#include "tools/content/fitting.h"

#include <algorithm>
#include <limits>
#include <optional>

#include "engine/base/fail.h"
#include "engine/drawing/dyn_file.h"
#include "tools/files.h"

namespace fs = std::filesystem;
using engine::Fail, engine::Rect, engine::Value, engine::Vec2;

namespace {

// The pictures of a thing, and the area that they cover.
class Look {
 public:
    Look(const fs::path& package, bool withHidden) : package_(package), withHidden_(withHidden) {}

    void Add(const std::string& picture, Vec2 origin, Vec2 scale) {
        const fs::path file = package_ / (picture + ".dyn");
        // A picture without a name or file adds nothing, so the area may stay empty.
        if (picture.empty() || !fs::exists(file)) return;
        const std::string bytes = ReadBytes(file);
        const auto drawn = engine::DynFile::Read(bytes);
        const auto& part = drawn.spriteInfos.at(0);
        // The middle is measured from the pivot, in pixels. For an original size of 200 by 100, a
        // pivot of (0.5, 0) and no offset it is (0, 50), which at 100 pixels per unit is half a
        // unit above the origin.
        const Vec2 middle = Vec2(part.originWidth, part.originHeight) * (0.5f - part.pivot) + drawn.offset,
                   half = Vec2(part.rect.z, part.rect.w) * 0.5f;
        const Vec2 unit = scale / static_cast<float>(part.pixelsPerUnit);
        const Rect place{origin + (middle - half) * unit, origin + (middle + half) * unit};
        area_ = area_ ? area_->With(place) : place;
    }
    void AddBelow(const Value& object, Vec2 origin, Vec2 scale) {
        // A hidden object hides its children as well, since the descent stops here.
        if (!withHidden_ && !object["active"].asBool(true)) return;
        Add(object["components"]["Engine.SpriteRenderer"]["sprite"].asText(), origin, scale);
        for (const Value& child : object["children"].asList())
            AddBelow(child, origin + PairOf(child["position"], {0, 0}) * scale,
                     scale * PairOf(child["scale"], {1, 1}));
    }

    Vec2 size() const { return area_ ? area_->size() : Vec2(0, 0); }

 private:
    // Only a reference, so the path must outlive the look.
    const fs::path& package_;
    bool withHidden_;
    std::optional<Rect> area_;
};

// How large the game will find the thing: see Sandbox.BodyShape.
Vec2 SizeOf(const Value& thing, const fs::path& package) {
    const Value::List& parts = thing["children"].asList();
    const auto main = std::ranges::find(parts, Value("Main"), [](const Value& part) { return part["name"]; });
    // Without a child named Main the size is zero.
    if (main == parts.end()) return {0, 0};
    const Value& shape = thing["components"]["Sandbox.BodyShape"];
    const Vec2 scale = PairOf(thing["scale"], {1, 1});
    if (shape.isNothing()) return PairOf((*main)["components"]["Engine.BoxCollider"]["size"], {1, 1}) * scale;

    // A packet is smaller than what is in it.
    const bool isPacket = !thing["components"]["PetSnack"].isNothing();
    Look look(package, !isPacket);
    // Main's own position and scale are left out, as the descent starts at the origin with a scale
    // of 1.
    look.AddBelow(*main, {0, 0}, {1, 1});
    look.Add(shape["picture"].asText(), {0, 0}, {1, 1});
    // What can be worn looks like the picture of its own name.
    if (look.size().x == 0)
        look.Add("Contents/DressUp/" + thing["components"]["Sandbox.SandboxObject"]["variety"].asText() +
                     "/" + thing["name"].asText(),
                 {0, 0}, {1, 1});
    // A packet keeps the bare size of its visible pictures, without the least touch size or the
    // addition below.
    if (look.size().x == 0 || isPacket) return look.size() * scale;
    constexpr float below = 0.1f;
    const Vec2 least(static_cast<float>(shape["leastTouch"].asNumber(1))),
        size = look.size() * static_cast<float>(shape["size"].asNumber(1));
    // A look of 0.4 by 2 with the default factors becomes 1 by 2.1 before scaling. The thing's
    // scale comes last, so it also changes the least size and the added height.
    return (Vec2(std::max(size.x, least.x), std::max(size.y, least.y)) + Vec2(0, below)) * scale;
}

float WidthOf(const Value& slot) {
    const Value& board = slot["components"]["Sandbox.Board"];
    if (!board.isNothing()) return static_cast<float>(board["width"].asNumber(2));
    // The slot itself serves unless a child has the name given in placeCollider.
    const Value* place = &slot;
    for (const Value& child : slot["children"].asList())
        if (child["name"] == slot["components"]["Sandbox.SandboxSlot"]["placeCollider"]) place = &child;
    const Value& box = (*place)["components"]["Engine.BoxCollider"];
    // Without a collider the width is infinite, so nothing is too wide.
    return box.isNothing() ? std::numeric_limits<float>::infinity() : PairOf(box["size"], {1, 1}).x;
}

}  // namespace

Vec2 PairOf(const Value& value, Vec2 fallback) {
    const Value::List& both = value.asList();
    if (both.size() < 2) return fallback;
    return {static_cast<float>(both[0].asNumber()), static_cast<float>(both[1].asNumber())};
}

void CheckFits(const Value& thing, const Value& slot, Vec2 scale, const fs::path& package) {
    const Value& configs = slot["components"]["Sandbox.SandboxSlot"]["configs"];
    const std::string& name = thing["name"].asText();
    Value kind = thing["components"]["Sandbox.SandboxObject"]["variety"];
    // A thing without a variety is looked up in the lists by its own name.
    if (kind.asText().empty()) kind = name;
    const auto has = [&](const char* list) {
        const Value::List& kinds = configs["list"][list].asList();
        return std::ranges::find(kinds, kind) != kinds.end();
    };
    const std::string& where = slot["name"].asText();
    // An empty white list allows every kind. These refusals come before the extra list, which
    // therefore can't overrule them but only spares a kind the check of its size.
    if (has("blackList") || (!configs["list"]["whiteList"].asList().empty() && !has("whiteList")))
        Fail("the slot \"{}\" takes no {}", where, name);
    if (has("extraList")) return;

    Vec2 size = SizeOf(thing, package);
    const Value& place = configs["place"];
    const Value& property = thing["components"]["Sandbox.SandboxObject"]["configs"]["property"];
    // A stick that is stood up takes its height as width and its width as height.
    if (place["isStandStickUp"].asBool() && property["isStick"].asBool()) std::swap(size.x, size.y);
    // The scale given applies to the width alone. A greatest height that is absent, zero or
    // negative sets no limit, whereas the width counts unless isLimitWidth is turned off.
    const float width = WidthOf(slot) * scale.x, height = static_cast<float>(place["maxHeight"].asNumber(-1));
    if (place["isLimitWidth"].asBool(true) && size.x > width)
        Fail("{} is {:.2f} wide, and the slot \"{}\" only {:.2f}", name, size.x, where, width);
    if (height > 0 && size.y > height)
        Fail("{} is {:.2f} high, and the slot \"{}\" only takes {:.2f}", name, size.y, where, height);
}
