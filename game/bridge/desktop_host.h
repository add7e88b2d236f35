// A desktop as the game's host: it shows messages within the game, opens links, keeps photos, and says of all
// else that it has none.
#pragma once

#include <deque>
#include <functional>
#include <string>

#include "engine/base/ref.h"
#include "game/bridge/host.h"
#include "game/bridge/message_box.h"

namespace game::PAVEN {

class DesktopHost final : public Host {
 public:
    std::string Call(const HostCall& call) override;

    // Lets the child choose a photo, and tells its path; an empty one when they would rather not. The game's
    // own album fills it in.
    static inline std::function<void(std::function<void(const std::string& path)> onChosen)> openAlbum;

 private:
    void OpenAlbum(int tag);
    // A text of the package is shown here: its first line is the title. All other links are for the browser.
    void Open(const std::string& link);

    struct Asked {
        int action, tag;
        MessageBox::Question question;
    };

    // There is one box at a time, and one for each action: a newer one takes the place of the older, whose
    // answer nobody would hear.
    void Ask(Asked asked);
    void ShowNext();
    // Takes the box off the screen; its question stays.
    void TakeDown();
    void Answer(bool agreed);

    // The first is the one on the screen.
    std::deque<Asked> asked_;
    Ref<MessageBox> box_;
};

}  // namespace game::PAVEN
