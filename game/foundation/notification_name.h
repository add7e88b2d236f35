// What parts of the game tell each other through the NotificationCenter, with what is told beside it.
#pragma once

#include <string_view>

namespace game {

struct NotificationName {
    using Name = std::string_view;

    static constexpr Name OnClickNext = "OnClickNext";
    static constexpr Name OnClickPrevious = "OnClickPrevious";
    static constexpr Name OnClickHome = "OnClickHome";
    static constexpr Name OnClickFinish = "OnClickFinish";
    static constexpr Name OnClickClear = "OnClickClear";

    // Popups come and go: the popup's controller.
    static constexpr Name OnUIPopupWillAppear = "OnUIPopupWillAppear";
    static constexpr Name OnUIPopupDidAppear = "OnUIPopupDidAppear";
    static constexpr Name OnUIPopupWillDisappear = "OnUIPopupWillDisappear";
    static constexpr Name OnUIPopupDidDisappear = "OnUIPopupDidDisappear";
    static constexpr Name OnShouldShowHint = "OnCanShowHint";
    static constexpr Name OnShouldHideHint = "OnShouldHideHint";

    static constexpr Name OnAddDesktopIconWindowClosed = "OnAddDesktopIconWindowClosed";

    // The list of characters, and the one of faces: a bool, true when it opens.
    static constexpr Name OnNpcListOpenChanged = "OnNpcListOpenChanged";
    static constexpr Name OnFacialListOpenChanged = "OnFacialListOpenChanged";
    // A tap where there is nothing.
    static constexpr Name OnClickBlank = "OnClickBlank";

    // A house of the map is entered: the house, as a Ref<P001Building>.
    static constexpr Name OnBuildingClicked = "OnBuildingClicked";

    // The garden's weather and the party's stage: an int, which of them.
    static constexpr Name OnWeatherChanged = "OnWeatherChanged";
    static constexpr Name OnStageChanged = "OnStageChanged";
    static constexpr Name OnClickAcoustics = "OnClickAcoustics";
    static constexpr Name OnPlayInstruments = "OnPlayInstruments";
    static constexpr Name OnPlayStageBgm = "OnPlayStageBgm";
};

}  // namespace game
