// Makes the package that the game loads from the content that people edit: build-content CONTENT PACKAGE

#include <exception>

#include <fmt/core.h>

#include "tools/content/package.h"

int main(int argc, char** argv) {
    if (argc != 3) {
        fmt::print(stderr, "usage: build-content CONTENT PACKAGE\n");
        return 2;
    }
    try {
        return BuildPackage(argv[1], argv[2]) ? 0 : 1;
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
