// Tools for developers that take a text and answer one. None has a button.
#pragma once

#include <string>
#include <string_view>

namespace game::TarnToolBag::WhoIsYourDaddy {

class DaddyCommands {
 public:
    static std::string LoadScene(std::string_view sceneName);
    // Which clips there are to hear, and whether they play.
    static std::string ShowPlayingSound(std::string_view para);
    // Does nothing yet.
    static std::string CheckGameObjectExist(std::string_view path);

    // Store "key,value" in the preferences, and tell what was there before. A value that is no number changes
    // nothing.
    static std::string WriteKeyStringValue(std::string_view vals);
    static std::string WriteKeyIntValue(std::string_view vals);
    static std::string WriteKeyFloatValue(std::string_view vals);
};

}  // namespace game::TarnToolBag::WhoIsYourDaddy
