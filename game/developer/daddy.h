// The developers' console: all that the program has logged since its start, and buttons for commands. It
// opens by itself when something goes wrong, or when eight fingers are down.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/log.h"
#include "engine/ui/graphic.h"
#include "game/developer/rich_text.h"

struct ImGuiContext;

namespace engine {
class Texture;
}

namespace game::TarnToolBag::WhoIsYourDaddy {

using namespace engine;

enum class PrintType { Error, Warning, Normal, All };

class Daddy final : public Graphic {
 public:
    // How logged lines, and the answers of commands, are written.
    static constexpr const char *ERROR = "{0}:\n<color=red>{1}</color>",
                                *WARNING = "{0}:\n<color=yellow>{1}</color>",
                                *NORMAL = "{0}:\n<color=white>{1}</color>", *DONE = ">>> DONE <<<\n",
                                *MSG = ">> {0}", *MSG_1 = "    {0}", *MSG_2 = "     {0}";

    float BackgroundOpacity = 0.5f;
    // Its alpha has no effect.
    Color BackgroundColor{0, 0, 0, 1};
    // Kept free around buttons and texts, in pixels.
    int padding = 5;

    MORE_FIELDS(Graphic, BackgroundOpacity, BackgroundColor, padding)

    bool isOpen = false;
    // Is the log shown, or the commands?
    bool isLogWindowOpen = false;
    // Which part of the log.
    PrintType mPrintType = PrintType::All;
    // How far that is scrolled, in pixels from the top left.
    Vec2 scrollPos{1, 1};
    // Stands on the button that leads to the end.
    float heightValue = 0;
    RichText errorLog, warningLog, normalLog, allLog;

    // Makes one when there is none.
    static void Start();
    // The one there is, or a new one as the package has it.
    static Ref<Daddy> Instance();
    // The time as it stands in the log.
    static std::string Now();

    void OpenOrCloseWindow(bool isOpenNow) { isLogWindowOpen = isOpenNow; }
    // Takes over how it is to look.
    void InspectorGUIUpdated();

    // --- Commands

    static void ShowLogWindow() { Instance()->OpenOrCloseWindow(true); }
    static void HideThis() { Instance()->isOpen = false; }

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;
    bool TouchedAt(Vec2 point) const override { return isOpen && Graphic::TouchedAt(point); }

 private:
    void Record(LogKind kind, std::string_view text);
    void MakeLetters();
    void Feel() const;
    // Answers the one that was pressed, if any.
    std::function<void()> ShowCommands() const;
    void ShowBar();
    void ShowLog();
    // Also by a finger on it.
    void ScrollLog();
    const RichText& shownLog() const;
    void Paint(Painter& painter, Color color) override;

    // Another one was there already.
    bool destroying = false;
    // What the library that draws it keeps.
    std::unique_ptr<ImGuiContext, void (*)(ImGuiContext*)> context_{nullptr, nullptr};
    Ref<Texture> letters_;
    // Where it was last told to scroll to.
    Vec2 asked_{0, 0};
};

}  // namespace game::TarnToolBag::WhoIsYourDaddy
