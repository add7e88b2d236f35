#include "engine/app/machine.h"

#include <fstream>

#include <malloc.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <GLES3/gl3.h>
#include <fmt/core.h>

#include "engine/screen/screen.h"

namespace engine {

namespace {

constexpr double megabyte = 1 << 20;

std::string FirstLine(const char* file) {
    std::string line;
    std::getline(std::ifstream(file), line);
    return line.empty() ? "unknown" : line;
}

double PageSize() { return static_cast<double>(sysconf(_SC_PAGESIZE)); }

std::string AskGpu(GLenum what) {
    const GLubyte* text = Screen::isOpen() ? glGetString(what) : nullptr;
    return text ? reinterpret_cast<const char*>(text) : "unknown";
}

}  // namespace

std::string Machine::maker() { return FirstLine("/sys/class/dmi/id/sys_vendor"); }
std::string Machine::model() { return FirstLine("/sys/class/dmi/id/product_name"); }

std::string Machine::processor() {
    std::ifstream file("/proc/cpuinfo");
    for (std::string line; std::getline(file, line);)
        if (line.starts_with("model name") && line.find(": ") != line.npos)
            return line.substr(line.find(": ") + 2);
    return "unknown";
}

std::string Machine::system() {
    utsname name{};
    return uname(&name) == 0 ? fmt::format("{} {}", name.sysname, name.release) : "unknown";
}

float Machine::memory() {
    return static_cast<float>(static_cast<double>(sysconf(_SC_PHYS_PAGES)) * PageSize() / megabyte);
}

float Machine::usedMemory() {
    std::ifstream file("/proc/self/statm");
    double total = 0, resident = 0;
    file >> total >> resident;
    return static_cast<float>(resident * PageSize() / megabyte);
}

float Machine::heapMemory() {
    return static_cast<float>(static_cast<double>(mallinfo2().uordblks) / megabyte);
}

void Machine::ReturnMemory() { malloc_trim(0); }

std::string Machine::gpu() { return AskGpu(GL_RENDERER); }
std::string Machine::gpuVersion() { return AskGpu(GL_VERSION); }

}  // namespace engine
