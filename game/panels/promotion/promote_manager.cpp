#include "game/panels/promotion/promote_manager.h"

#include "game/foundation/setting_asset.h"
#include "game/panels/i18n.h"

namespace game {

COMPONENT(PromoteManager, "PromoteManager");

bool PromoteManager::IsEntryDataReady() const { return false; }

DisplayModel PromoteManager::GetRandomIcon(bool) {
    if (auto game = GetRandomDefault()) return *game;
    return {.icon = defaultIcon()};
}

std::optional<DisplayModel> PromoteManager::GetEntryTexAction() { return {}; }

std::optional<DisplayModel> PromoteManager::GetRandomDefault() const {
    const auto game = I18N::GetRandomPromoteGame();
    if (!game) return {};
    const std::string name = game->key.substr(0, game->key.find('_'));
    const auto icon = Resources::Load<Texture>("moregame/defaulticons/" + name);
    if (!icon) return {};
    return DisplayModel{.icon = icon, .link = game->value, .markType = "ad", .roundAngle = 30};
}

const Ref<Texture>& PromoteManager::defaultIcon() {
    if (!mDefaultIcon) mDefaultIcon = Resources::Load<Texture>("pvmoregame_button_default");
    return mDefaultIcon;
}

bool PromoteManager::isInterstitialReady() { return false; }

const std::shared_ptr<MoreGame::InterstitialDataModel>& PromoteManager::currentInterstitial() {
    return _currentInterstitial;
}

bool PromoteManager::isIntertitialVideo() { return false; }

std::optional<DisplayInterstitialModel> PromoteManager::GetInterstitialDisplayModel() { return {}; }

std::vector<DisplayModel> PromoteManager::GetBanners() { return {}; }
std::vector<DisplayModel> PromoteManager::GetTables() { return {}; }
std::optional<DisplayModel> PromoteManager::GetTexAction() { return {}; }

Ref<Texture> PromoteManager::GetTexture(const std::string&, bool) { return nullptr; }
void PromoteManager::OnTextureFetched(const Ref<Texture>&, const std::string&, bool) {}

void PromoteManager::ReportAd(const std::string&, const std::string&, const std::string&, const std::string&,
                              const std::string&, const std::string&, const std::string&, const std::string&,
                              const std::string&, const std::string&) {}

bool PromoteManager::isChinese() { return I18N::isChinese(); }

void PromoteManager::Log(const std::string&) {}
void PromoteManager::LogError(const std::string&) {}
void PromoteManager::LogWarning(const std::string&) {}

}  // namespace game
