#include "game/services/analytics/sablecrest_setting_asset.h"

#include "engine/base/log.h"
#include "game/bridge/server_addresses.h"

namespace game::Sablecrest {

SETTINGS(SablecrestSettingAsset);

Ref<SablecrestSettingAsset> SablecrestSettingAsset::Instance() {
    static Ref<SablecrestSettingAsset> instance;
    if (!instance) instance = Resources::Load<SablecrestSettingAsset>("SablecrestSetting");
    if (!instance) LogError("SablecrestSetting is invalid! Please create it in editor!");
    return instance;
}

std::string SablecrestSettingAsset::SablecrestUrl() const { return Server(sablecrestUrlPrefix, appID); }

}  // namespace game::Sablecrest
