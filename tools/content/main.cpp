// Makes the package that the game loads from the content that people edit, and bundles from parts of a
// package.

#include <exception>
#include <string_view>

#include <fmt/core.h>

#include "tools/content/bundles.h"
#include "tools/content/package.h"

int main(int argc, char** argv) {
    const bool packs = argc > 4 && std::string_view(argv[1]) == "--bundles";
    if (argc != 3 && !packs) {
        fmt::print(stderr,
                   "usage: build-content CONTENT PACKAGE\n"
                   "       build-content --bundles PACKAGE NEW-PACKAGE NAME=PLACE,PLACE...\n");
        return 2;
    }
    try {
        if (!packs) return BuildPackage(argv[1], argv[2]) ? 0 : 1;
        PackBundles(argv[2], argv[3], {argv + 4, argv + argc});
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
