/*
 * Passes events to listeners that are kept by type and known by address. Registering stores a
 * pointer and not the function, so a copy of a listener counts as another one.
 */
#include "game/sound/bank/code_events.h"

#include <algorithm>
#include <ranges>

#include "game/sound/bank/sound_log.h"

namespace game::PVLibraryTarnSound {

CodeEventManager& CodeEventManager::Instance() {
    static CodeEventManager instance;
    return instance;
}

void CodeEventManager::RegisterEvent(CodeEventType type, const CodeEventDelegate& callback) {
    auto& listeners = mEventDic[type];
    if (std::ranges::find(listeners, &callback) == listeners.end()) return listeners.push_back(&callback);
    SoundLog::LogWarning("该事件已经注册过了", LogTag::SystemLog);
}

void CodeEventManager::UnRegisterEvent(CodeEventType type, const CodeEventDelegate& callback) {
    std::erase(mEventDic[type], &callback);
}

void CodeEventManager::ExecuteCodeEvent(CodeEventType type, const CodeEventArg& arg) const {
    const auto found = mEventDic.find(type);
    if (found == mEventDic.end()) return;
    // A copy, so that listeners may register or leave while they are told. One that leaves
    // meanwhile is still called in this round and has to exist until then.
    const auto listeners = found->second;
    for (const CodeEventDelegate* listener : std::views::reverse(listeners))
        if (*listener) (*listener)(arg);
}

}  // namespace game::PVLibraryTarnSound
