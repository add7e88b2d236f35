// Programs of others that help to build the content.
#pragma once

#include <string>
#include <string_view>
#include <vector>

// A file that stands in memory only: what a program reads or writes, without the danger that both sides wait.
class MemoryFile {
 public:
    explicit MemoryFile(std::string_view bytes = {});
    MemoryFile(const MemoryFile&) = delete;
    MemoryFile& operator=(const MemoryFile&) = delete;
    ~MemoryFile();

    // By this name other programs find it.
    std::string path() const;
    std::string Read() const;

    const int handle;
};

// Runs a program and answers what it says. When it fails or can't be started, throws a std::runtime_error
// with that.
std::string Run(std::vector<std::string> command, std::string_view input = {});
