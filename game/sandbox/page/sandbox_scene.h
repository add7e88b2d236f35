// The component of the pages on which a child plays with things and characters: builds their world as it was
// left, and writes down what becomes of it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "game/frame/pages/pbase.h"

namespace game::Sandbox {

class SandboxScene : public PBase {
 public:
    // --- For those who make the world that the game comes with

    // People and pets wait in the cart in the order of their tables.
    void UpdateHumanAndPetListPriority();
    // What was changed becomes what the game comes with.
    void CopyObjectSerializeDatasToProject();

    FIELDS(_currentScene, UpdateHumanAndPetListPriority, CopyObjectSerializeDatasToProject)

    PageNumber currentScene() const { return _currentScene; }
    std::string currentSceneID() const { return NameOf(_currentScene); }
    PageNumber GetPageNumber() const override { return _currentScene; }

    // Raised when a page with a wand mat can be played: that shows what the child has just painted.
    static inline Event<> onCheckDiyIsComplete;
    // Raised when the page or the game ends, before the world is written: whoever moves a thing into a slot
    // puts it there now.
    static inline Event<> onLeave;

    void OnQuit() override;

 protected:
    void Initialize() override;
    void Deinitialize() override;
    Routine Preload() override;
    void StartGame() override;
    void OnWillQuitApplication() override;
    void OnFocusChanged(bool isFocus) override;

 private:
    // --- The steps of Preload

    Routine MakeInterface();
    // Gives what stands in the scene's own file its names, and what became of it.
    Routine NameSceneObjects();
    // Brings all others, those that were carried here, too.
    Routine RestoreObjects();
    // The ids of all that came from other pages, with what they hold.
    std::vector<std::string> GuestIds() const;

    // --- When it ends

    void OnWillGotoPage();
    // Puts all that is carried or on its way to where it belongs, and writes everything down.
    static void LeaveWorld();
    static void OnTrimMemory();

    // Which page it is.
    PageNumber _currentScene = PageNumber::None;
};

}  // namespace game::Sandbox
