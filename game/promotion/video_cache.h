// Films of adverts, kept as files: none is shown before it is whole.
#pragma once

#include <set>
#include <string>

#include "engine/motion/routine.h"
#include "engine/scene/component.h"

namespace game::MoreGame {

using namespace engine;

class VideoCache final : public Component {
 public:
    // Where the film of that address lies, or will.
    static std::string GetVideoFullLocalPath(const std::string& url);
    static bool IsCached(const std::string& url);

    // Fetches it, unless it is there or on its way.
    void Fetch(const std::string& url);

 private:
    static std::string GetVideoShortLocalPath(const std::string& url);
    Routine Download(std::string url);

    std::set<std::string> downloading_;
};

}  // namespace game::MoreGame
