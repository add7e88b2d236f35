#include "game/services/analytics/sablecrest_setting_asset.h"

#include "engine/base/log.h"
#include "game/bridge/server_addresses.h"

namespace game::Sablecrest {

SETTINGS(SablecrestSettingAsset);

static Ref<SablecrestSettingAsset> Packaged() {
    static Ref<SablecrestSettingAsset> instance;
    if (!instance) instance = Resources::Load<SablecrestSettingAsset>("SablecrestSetting");
    return instance;
}

Ref<SablecrestSettingAsset> SablecrestSettingAsset::Instance() {
    const Ref<SablecrestSettingAsset> packaged = Packaged();
    if (!packaged) LogError("SablecrestSetting is invalid! Please create it in editor!");
    return packaged;
}

const SablecrestSettingAsset& SablecrestSettingAsset::InUse() {
    static const Ref<SablecrestSettingAsset> none = [] {
        const Ref<SablecrestSettingAsset> silent = new SablecrestSettingAsset;
        silent->logEnable = false;
        return silent;
    }();
    const Ref<SablecrestSettingAsset> packaged = Packaged();
    return packaged ? *packaged : *none;
}

std::string SablecrestSettingAsset::SablecrestUrl() const { return Server(sablecrestUrlPrefix, appID); }

}  // namespace game::Sablecrest
