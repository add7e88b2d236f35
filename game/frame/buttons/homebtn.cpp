/*
 * Ties the button's click to a change of pages and can swap its picture. From P001 it leads to
 * P000, and from any other page, P000 included, to P001.
 */
#include "game/frame/buttons/homebtn.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "game/data/dynamic_texture.h"
#include "game/foundation/data_page.h"
#include "game/frame/buttons/adaptable_event.h"
#include "game/frame/helpers/utilities.h"
#include "game/frame/pages/function.h"
#include "game/services/adverts/ad_manager.h"
#include "game/services/ktasc_helper.h"

namespace game {

using Framework::GetEvent;
using Framework::InteractionType;

COMPONENT(Homebtn, "Homebtn");

void Homebtn::OnFirstFrame() {
    // The event belongs to the object and not to this component, so the action checks that the
    // component is still there.
    GetEvent(object(), InteractionType::OnClick).call([self = Ref<Homebtn>(this)] {
        if (self) self->GoHome();
    });
}

void Homebtn::GoHome() {
    if (AdManager::IsWantedWithButtons()) SCSource::interstitialSource = EInterstitialSource::Home;
    // Read before GotoPage, so that the tracking below names the page that was left.
    const PageNumber page = DataPage::instance().currentPage();
    Function::GotoPage(page == PageNumber::P001 ? PageNumber::P000 : PageNumber::P001);
    KTASCHelper::Track("clickButton", {NameOf(page), object().name()});
}

void Homebtn::SetStyle(bool isDefault) {
    using PVLibraryTarnDynamicTexture::DynamicTexture;
    const auto picture = Utilities::LoadByRelativePath<DynamicTexture>(
        isDefault ? "Contents/Common/Textures/UI/Btn/HomeBtn.dyn"
                  : "Contents/Common/Textures/UI/Btn/HomeBtn002.dyn");
    // Without a picture the old sprite and size stay as they are.
    if (!picture) return;
    Image& image = Need<Image>();
    image.sprite = Sprite::Create(picture->texture);
    image.SizeToSprite();
}

}  // namespace game
