#include "engine/scene/component.h"

namespace game {

using namespace engine;

// Marks a hint on an advert's button for those who edit the scene.
class NativeAdInstallBtnClickHint final : public Component {};
COMPONENT(NativeAdInstallBtnClickHint, "NativeAdInstallBtnClickHint");

}  // namespace game
