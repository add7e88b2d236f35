/*
 * Writes a TMPInfo into a label: first the words, then the look through SetStyle, which both ways
 * of setting share.
 */
#include "game/panels/tmp_info.h"

#include <fmt/args.h>
#include <fmt/core.h>

#include "engine/ui/text.h"
#include "game/panels/i18n.h"

namespace game {

static void SetStyle(Text& label, const TMPInfo& info) {
    if (info.material) {
        label.materials = {info.material};
    } else if (info.color != Color(0, 0, 0, 0)) {
        // Four zeros mean that no colour was given, so (0, 0, 0, 1) is applied but (0, 0, 0, 0) is
        // not.
        label.color = info.color;
    }
}

void TMPInfoExtensions::Set(Text& label, const TMPInfo& info) {
    label.text = info.i18NKey.empty() ? info.text : I18N::Get(info.i18NKey);
    SetStyle(label, info);
}

void TMPInfoExtensions::SetFormat(Text& label, const TMPInfo& info, const std::vector<std::string>& args) {
    fmt::dynamic_format_arg_store<fmt::format_context> parts;
    for (const std::string& arg : args) parts.push_back(arg);
    // "{0} of {1}" with "3" and "5" gives "3 of 5". A place without an argument makes fmt throw.
    label.text = fmt::vformat(info.text, parts);
    SetStyle(label, info);
}

}  // namespace game
