/*
 * Fills one row from a DisplayModel and ties its button to the model's address.
 */
#include "game/promotion/table_item_script.h"

#include "game/bridge/pv_native.h"
#include "game/promotion/promote_manager.h"

namespace game {

COMPONENT(TableItemScript, "TableItemScript");

void TableItemScript::Setup(const DisplayModel& dm, int) {
    OpenOnClick(*installButton, dm.launchUrl);
    icon->texture = dm.icon;
    appName->text = dm.appName;
    desc->text = dm.desc;
    buttonText->text = dm.buttonText;
}

void OpenOnClick(Button& button, const std::string& launchUrl) {
    // A button may be set up again for another game; without this, one tap would open the earlier
    // address too.
    button.onClick.Clear();
    button.onClick.Add([launchUrl] {
        PromoteManager::Instance()->PlayClickSound();
        const bool inApp = false;
        PAVEN::PVNative::Instance().OpenURL(launchUrl, inApp);
    });
}

}  // namespace game
