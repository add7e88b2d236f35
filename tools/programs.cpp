#include "tools/programs.h"

#include <cerrno>
#include <filesystem>
#include <stdexcept>

#include <fmt/core.h>
#include <spawn.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

MemoryFile::MemoryFile(std::string_view bytes) : handle(memfd_create("content", MFD_CLOEXEC)) {
    if (handle < 0) throw std::runtime_error("there is no memory left");
    while (!bytes.empty()) {
        const ssize_t written = write(handle, bytes.data(), bytes.size());
        if (written <= 0) throw std::runtime_error("there is no memory left");
        bytes.remove_prefix(static_cast<size_t>(written));
    }
    lseek(handle, 0, SEEK_SET);
}

MemoryFile::~MemoryFile() { close(handle); }

std::string MemoryFile::path() const { return fmt::format("/proc/{}/fd/{}", getpid(), handle); }

std::string MemoryFile::Read() const {
    std::string bytes(static_cast<size_t>(lseek(handle, 0, SEEK_END)), '\0');
    const ssize_t size = pread(handle, bytes.data(), bytes.size(), 0);
    bytes.resize(size > 0 ? static_cast<size_t>(size) : 0);
    return bytes;
}

std::string Run(std::vector<std::string> command, std::string_view input) {
    const MemoryFile in(input), out;
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, in.handle, STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&files, out.handle, STDOUT_FILENO);
    posix_spawn_file_actions_adddup2(&files, out.handle, STDERR_FILENO);
    std::vector<char*> arguments;
    for (std::string& argument : command) arguments.push_back(argument.data());
    arguments.push_back(nullptr);
    pid_t process = 0;
    const int failure = posix_spawnp(&process, arguments[0], &files, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&files);
    if (failure != 0) throw std::runtime_error(command[0] + " can't be started: is it installed?");

    int result = 0;
    while (waitpid(process, &result, 0) < 0 && errno == EINTR) {
    }
    std::string text = out.Read();
    if (result != 0)
        throw std::runtime_error(std::filesystem::path(command[0]).filename().string() + " says: " + text);
    return text;
}
