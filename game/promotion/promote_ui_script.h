// A page that lists other games: first a button, and behind it banners that turn by themselves, over a table.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/motion/ease.h"
#include "engine/ui/button.h"
#include "engine/ui/ui_rect.h"
#include "game/panels/library/safe_area_fitter.h"
#include "game/promotion/display_model.h"

namespace engine {
class Template;
}

namespace game {

class MoreGameButtonScript;
class PageView;

// Sits on a canvas with a scaler. Its second child is kept within the safe area.
class PromoteUIScript final : public PVLibraryTarnUGUI::SafeAreaFitter {
 public:
    using GetModel = std::function<DisplayModel()>;
    using GetModels = std::function<std::vector<DisplayModel>()>;

    PromoteUIScript() { Sim = PVLibraryTarnUGUI::SimDevice::iPhoneX; }

    // The list, and what dims the page behind it.
    Ref<UiRect> P2, bgPanel;
    // Keeps fingers off while something moves.
    Ref<UiRect> Mask;
    // What is pushed up and down, with the banners' view and the table in it. The banners lie side by side.
    Ref<UiRect> root, bannerView, bannerRoot, tableRoot;
    Ref<Button> close;
    std::string closeSound = "CommonUI_Close";

    MORE_FIELDS(SafeAreaFitter, P2, bgPanel, Mask, root, bannerView, bannerRoot, tableRoot, close, closeSound)

    // Made when it is first asked for.
    MoreGameButtonScript& MoreGameButton();

    // Shows the button alone. The list asks the promotion for its games, not these three.
    void OpenP1(bool chinese, const GetModel& getTexAction, const GetModels& getBanners,
                const GetModels& getTables);
    // Opens the list. The action is called when it has closed again.
    void OnClickMoreGame(std::function<void()> onClickClose);
    // Are there games to list? Only those that can be shown count.
    bool IsDataValid();
    Routine Close();
    void CloseAll();
    // Adverts open by themselves.
    void OpenInterstitial() {}

    void OnCreate() override;
    void OnFrame() override;

 private:
    void ClickP1();
    void FetchData();
    Routine OpenP2();
    Routine SlideP2(float height, Ease ease);
    Routine FadeBackground(float alpha);
    void ShowBanners();
    void ShowTable();
    void FitSafeArea();

    Ref<Template> buttonTemplate_;
    Ref<MoreGameButtonScript> mMoreGameButton;
    Ref<UiRect> Panel;
    Rect LastSafeArea;
    // Opens or closes the list.
    RoutineHandle moving_;
    Ref<PageView> mPageView;
    // Seconds since the last banner came.
    float t = 0;
    float bannerHeight = 0;
    bool isChinese = false;
    std::function<void()> mOnClickClose;
    std::vector<DisplayModel> _banners, _tables;
};

}  // namespace game
