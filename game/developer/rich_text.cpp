#include "game/developer/rich_text.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "engine/base/numbers.h"

namespace game::TarnToolBag::WhoIsYourDaddy {

namespace {

// "red" or "#ff0000"; white when it is neither.
Color32 ColorOf(std::string_view name) {
    constexpr std::pair<std::string_view, uint32_t> known[] = {{"red", 0xff0000},  {"yellow", 0xffff00},
                                                               {"lime", 0x00ff00}, {"blue", 0x0000ff},
                                                               {"cyan", 0x00ffff}, {"black", 0x000000}};
    const auto found = std::ranges::find(known, name, &std::pair<std::string_view, uint32_t>::first);
    uint32_t bits = 0xffffff;
    if (found != std::end(known))
        bits = found->second;
    else if (name.starts_with('#') && name.size() == 7)
        bits = ReadNumber<uint32_t>(name.substr(1), 16).value_or(bits);
    return {static_cast<uint8_t>(bits >> 16), static_cast<uint8_t>(bits >> 8), static_cast<uint8_t>(bits),
            255};
}

// Takes over what the mark between "<" and ">" says. False when it is none.
bool Follow(std::string_view mark, RichText::Look& look) {
    constexpr std::string_view color = "color=";
    if (mark == "b" || mark == "/b") {
        look.thick = mark == "b";
    } else if (mark.starts_with(color)) {
        look.color = std::min<int>(look.color + 1, look.colors.size() - 1);
        look.colors[look.color] = ColorOf(mark.substr(color.size()));
    } else if (mark == "/color") {
        look.color = std::max(look.color - 1, 0);
    } else {
        return false;
    }
    return true;
}

// Where the next row begins, so that each can be read without moving it: a long line goes on after a blank,
// or else after any letter, but not within a mark.
size_t EndOfRow(std::string_view text) {
    constexpr size_t longest = 120, least = longest / 2;
    const std::string_view row = text.substr(0, longest + 1);
    const size_t end = std::min(row.find('\n'), row.size());
    if (end <= longest) return end;
    if (const size_t blank = row.find_last_of(' ', longest - 1); blank != row.npos && blank >= least)
        return blank + 1;
    size_t cut = longest;
    if (const size_t mark = row.rfind('<', longest - 1);
        mark != row.npos && mark >= least && row.find('>', mark) >= longest)
        cut = mark;
    // A letter's further bytes begin with the bits 10.
    while (cut > least && (row[cut] & 0xc0) == 0x80) cut--;
    return cut;
}

}  // namespace

RichText::Look RichText::Read(std::string_view line, Look look, const Show& show) {
    const auto tell = [&](std::string_view part) {
        if (show && !part.empty()) show(part, look);
    };
    for (size_t from = 0;;) {
        const size_t begin = line.find('<', from), end = line.find('>', begin);
        if (end == line.npos) return tell(line), look;
        Look next = look;
        from = begin + 1;
        if (!Follow(line.substr(from, end - from), next)) continue;
        tell(line.substr(0, begin));
        look = next;
        line.remove_prefix(end + 1);
        from = 0;
    }
}

void RichText::Append(std::string_view text) {
    if (lines_.empty()) lines_.emplace_back();
    while (true) {
        const std::string_view row = text.substr(0, EndOfRow(text));
        lines_.back().text += row;
        end_ = Read(row, end_, nullptr);
        text.remove_prefix(row.size());
        if (text.empty()) return;
        if (text.front() == '\n') text.remove_prefix(1);
        lines_.push_back({"", end_});
    }
}

}  // namespace game::TarnToolBag::WhoIsYourDaddy
