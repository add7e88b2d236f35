// What a label says, and how it looks, told in data.
#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/drawing/material.h"
#include "engine/scene/fields.h"

namespace engine {
class Text;
}

namespace game {

using namespace engine;

struct TMPInfo {
    // The key of a word in I18N goes before the text.
    std::string text, i18NKey;
    // A material goes before the colour. Without either, the label keeps the look it has.
    Ref<Material> material;
    Color color{0, 0, 0, 0};

    FIELDS(text, i18NKey, material, color)
};

class TMPInfoExtensions {
 public:
    static void Set(Text& label, const TMPInfo& info);
    // Takes the text with these in place of {0}, {1} and so on.
    static void SetFormat(Text& label, const TMPInfo& info, const std::vector<std::string>& args);
};

}  // namespace game
