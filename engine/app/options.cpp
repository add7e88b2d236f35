#include "engine/app/options.h"

#include <cstdio>
#include <string_view>

#include <fmt/core.h>

#include "engine/base/numbers.h"
#include "engine/base/text_parts.h"

namespace engine {

namespace {

bool ReadSize(std::string_view text, Options& options) {
    options.width = ReadNumber<int>(TakeUntil(text, "x")).value_or(0);
    options.height = ReadNumber<int>(text).value_or(0);
    return options.width > 0 && options.height > 0;
}

struct Option {
    std::string_view name;
    // What follows it; empty when nothing does.
    std::string_view value;
    std::string_view meaning;
    // Says whether the value fits.
    bool (*read)(Options& options, std::string_view value);
};

constexpr Option known[] = {
    {"--window", "", "plays in a window instead of the full screen",
     [](Options& options, std::string_view) { return options.screen = ScreenKind::Window, true; }},
    {"--headless", "", "needs no display, and runs as fast as the machine can",
     [](Options& options, std::string_view) { return options.screen = ScreenKind::Offscreen, true; }},
    {"--size", "1920x1080", "the size of the picture",
     [](Options& options, std::string_view value) { return ReadSize(value, options); }},
    {"--data", "DIR", "the folder in which everything is kept",
     [](Options& options, std::string_view value) { return options.data = value, !value.empty(); }},
    {"--script", "FILE", "plays by itself, as the file tells",
     [](Options& options, std::string_view value) { return options.script = value, !value.empty(); }},
    {"--seed", "N", "makes chance repeat itself",
     [](Options& options, std::string_view value) {
         return (options.seed = ReadNumber<uint64_t>(value)).has_value();
     }},
    {"--language", "en|zh", "instead of the machine's own",
     [](Options& options, std::string_view value) {
         return options.language = value, value == "en" || value == "zh";
     }},
    {"--channel", "NAME", "through whom the program reached the player",
     [](Options& options, std::string_view value) { return options.channel = value, !value.empty(); }},
    {"--developer", "", "brings the developers' tools within reach",
     [](Options& options, std::string_view) { return options.developer = true; }},
};

const Option* Find(std::string_view name) {
    for (const Option& option : known)
        if (option.name == name) return &option;
    return nullptr;
}

std::nullopt_t TellKnown() {
    fmt::print(stderr, "What can be said:\n");
    for (const Option& option : known)
        fmt::print(stderr, "  {:22}{}\n", fmt::format("{} {}", option.name, option.value), option.meaning);
    return std::nullopt;
}

std::nullopt_t Refuse(const std::string& reason) {
    fmt::print(stderr, "{}. ", reason);
    return TellKnown();
}

}  // namespace

std::optional<Options> ReadOptions(int count, char** words) {
    Options options;
    for (int at = 1; at < count; at++) {
        if (std::string_view(words[at]) == "--help") return TellKnown();
        const Option* option = Find(words[at]);
        if (!option) return Refuse(fmt::format("\"{}\" is unknown", words[at]));
        std::string_view value;
        if (!option->value.empty()) {
            if (++at == count) return Refuse(fmt::format("{} needs {}", option->name, option->value));
            value = words[at];
        }
        if (!option->read(options, value))
            return Refuse(fmt::format("{} needs {}, not \"{}\"", option->name, option->value, value));
    }
    return options;
}

}  // namespace engine
