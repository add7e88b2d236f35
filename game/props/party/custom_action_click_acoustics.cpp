#include "game/props/party/custom_action_click_acoustics.h"

#include <fmt/format.h>

#include "game/foundation/notification_center.h"
#include "game/frame/helpers/utilities.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/records/memory.h"

namespace game {

using namespace Sandbox;
using Framework::NotificationCenter;

COMPONENT(CustomActionClickAcoustics, "CustomActionClickAcoustics");

void CustomActionClickAcoustics::OnCreate() {
    NotificationCenter::AddObserver(
        NotificationName::OnStageChanged, this,
        [this](Object*, const std::any& stage) { CurrentIndex(std::any_cast<int>(stage)); });
}

void CustomActionClickAcoustics::OnFirstFrame() {
    m_slot->onClick().Add(this, [this] {
        NotificationCenter::Post(NotificationName::OnClickAcoustics, Ref<CustomActionClickAcoustics>(this));
    });
}

void CustomActionClickAcoustics::CurrentIndex(int index) {
    Show(index);
    Save(*this);
}

void CustomActionClickAcoustics::Show(int index) {
    const auto picture = Utilities::LoadByRelativePath<Sprite>(
        fmt::format("Contents/P005Party/Textures/Build/Bu_P005_Stage00{}_007.dyn", index + 1));
    if (!picture) return;
    currentIndex = index;
    sprite->sprite = picture;
}

std::string CustomActionClickAcoustics::key() const {
    return m_slot->object().name() + "_CustomActionClickAcoustics";
}

void CustomActionClickAcoustics::Serialize() {
    Extensions::UpdateExtraData(RecordOf(object()), key(), currentIndex);
}

void CustomActionClickAcoustics::Deserialize() {
    const int kept = Extensions::GetExtraData<int>(RecordOf(object()), key()).value_or(currentIndex);
    if (kept != currentIndex) Show(kept);
}

}  // namespace game
