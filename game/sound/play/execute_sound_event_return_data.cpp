#include "game/sound/play/execute_sound_event_return_data.h"

#include <stdexcept>

#include <fmt/core.h>

#include "game/sound/bank/sound_log.h"

namespace game::PVLibraryTarnSound {

void ExecuteSoundEventReturnData::AddItem(const std::string& containerName, int id) {
    if (id == -1) throw std::invalid_argument("ID is not allowed to be set to -1");
    if (!m_DataDic.emplace(containerName, id).second)
        SoundLog::LogError("事件中不能包含对同一个容器的多次play", LogTag::EventLog);
}

int ExecuteSoundEventReturnData::GetID(std::string_view containerName) const {
    const auto found = m_DataDic.find(containerName);
    if (found != m_DataDic.end()) return found->second;
    SoundLog::LogError(m_DataDic.empty() ? "数据包内没有任何可用数据"
                                         : fmt::format("数据包中没有容器 {} 的数据", containerName),
                       LogTag::EventLog);
    return -1;
}

}  // namespace game::PVLibraryTarnSound
