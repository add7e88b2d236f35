#include "game/services/experiments/ab_test_manager.h"

#include "engine/base/numbers.h"
#include "engine/storage/preferences.h"
#include "game/bridge/release.h"
#include "game/services/analytics/helper_base.h"

namespace game {

COMPONENT(AbTestManager, "AbTestManager");

std::string AbTestManager::ABTESTSIGN() { return "ABTESTSIGN_" + std::string(releaseVersion); }

void AbTestManager::ForceSetAbTestGroup(const std::string& group) { Preferences::Set(ABTESTSIGN(), group); }

std::string AbTestManager::confVersion() const {
    const std::string version = Sablecrest::AnyHelper::GetBaseConfVersion(std::string(releaseVersion));
    return std::to_string(ReadNumber<int>(version).value_or(0));
}

}  // namespace game
