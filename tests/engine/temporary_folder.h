// A folder of its own for a test, gone with it.
#pragma once

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>
#include <string_view>
#include <system_error>

class TemporaryFolder {
 public:
    TemporaryFolder() {
        std::string name = std::filesystem::temp_directory_path() / "kite-XXXXXX";
        path = mkdtemp(name.data());
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;
    // Work in the background may still write there, and a file that it renames can't be removed.
    ~TemporaryFolder() {
        std::error_code error;
        for (int tries = 0; tries < 100; tries++)
            if (std::filesystem::remove_all(path, error); !error) return;
    }

    std::filesystem::path path;

    // Puts a file into it, with the folders on the way.
    std::filesystem::path Put(std::string_view name, std::string_view content) const {
        std::filesystem::path file = path / name;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file, std::ios::binary) << content;
        return file;
    }
};
