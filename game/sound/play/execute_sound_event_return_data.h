#pragma once

#include <map>
#include <string>
#include <string_view>

namespace game::PVLibraryTarnSound {

// What an event has begun to play, by container: another event can be told to stop just that.
class ExecuteSoundEventReturnData {
 public:
    void AddItem(const std::string& containerName, int id);
    // -1 when there is none, with a log line.
    int GetID(std::string_view containerName) const;

 private:
    std::map<std::string, int, std::less<>> m_DataDic;
};

}  // namespace game::PVLibraryTarnSound
