// What the program runs on. Texts are "unknown", and numbers 0, where the machine does not tell.
#pragma once

#include <string>

namespace engine {

class Machine {
 public:
    // Who made it, and what they call it: "LENOVO", "ThinkPad X1". The name that its owner gave it is
    // nobody's business.
    static std::string maker();
    static std::string model();
    static std::string processor();
    static std::string system();

    // In megabytes: all that it has, what the program takes of it, and what of that its own objects fill.
    static float memory();
    static float usedMemory();
    static float heapMemory();
    // Gives back to the system what its objects have left.
    static void ReturnMemory();

    // What draws the pictures, the language in which it is told what to draw, and the version of both.
    static std::string gpu();
    static std::string gpuLanguage() { return "OpenGLES3"; }
    static std::string gpuVersion();
};

}  // namespace engine
