#include "game/foundation/string_utils.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <string>

#include "engine/base/numbers.h"
#include "engine/base/text_parts.h"

namespace game {

static bool TakeFirst(std::string_view& text, std::string_view part) {
    if (!text.starts_with(part)) return false;
    text.remove_prefix(part.size());
    return true;
}

static bool TakeLast(std::string_view& text, std::string_view part) {
    if (!text.ends_with(part)) return false;
    text.remove_suffix(part.size());
    return true;
}

static void Trim(std::string_view& text) {
    constexpr std::string_view blanks = " \t\n\v\f\r";
    text.remove_prefix(std::min(text.size(), text.find_first_not_of(blanks)));
    text = text.substr(0, text.find_last_not_of(blanks) + 1);
}

template <class Number>
static bool Parse(std::string_view text, Number& number) {
    constexpr std::string_view currency = "¤";
    number = 0;
    Trim(text);
    const bool inBrackets = text.starts_with('(') && text.ends_with(')');
    if (inBrackets) text = text.substr(1, text.size() - 2);
    TakeFirst(text, currency) || TakeLast(text, currency);
    Trim(text);
    bool isNegative = inBrackets;
    if (!inBrackets) {
        isNegative = TakeFirst(text, "-") || (!TakeFirst(text, "+") && TakeLast(text, "-"));
        if (!isNegative) TakeLast(text, "+");
    }
    TakeFirst(text, currency);

    // Commas group the digits before the point.
    std::string digits;
    const size_t point = text.find_first_of(".eE");
    for (size_t i = 0; i < text.size(); i++)
        if (text[i] != ',' || i == 0 || i > point) digits += text[i];
    if (digits.empty() || digits.find_first_not_of("0123456789.eE+-") != digits.npos || digits[0] == '-')
        return false;

    const auto value = engine::ReadNumber<Number>(digits);
    if (value) number = isNegative ? -*value : *value;
    return value.has_value();
}

bool StringUtils::TryParseFloat(std::string_view text, float& number) { return Parse(text, number); }

bool StringUtils::TryParseDouble(std::string_view text, double& number) { return Parse(text, number); }

bool StringUtils::TryParseInt(std::string_view text, int& number) {
    number = 0;
    double value = 0;
    if (!Parse(text, value) || value != std::trunc(value)) return false;
    if (value < std::numeric_limits<int>::min() || value > std::numeric_limits<int>::max()) return false;
    number = static_cast<int>(value);
    return true;
}

std::optional<std::vector<float>> StringUtils::Numbers(std::string_view text, size_t count) {
    std::string parts(text);
    std::ranges::replace(parts, '|', ',');
    std::vector<float> numbers;
    for (const std::string& part : engine::Split(parts, ","))
        if (float number = 0; TryParseFloat(part, number)) numbers.push_back(number);
    if (numbers.size() != count) return {};
    return numbers;
}

}  // namespace game
