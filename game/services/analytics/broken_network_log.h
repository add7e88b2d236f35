// Messages of the statistics that did not arrive: they are kept, also until another day, and sent again one
// by one.
#pragma once

#include <functional>
#include <future>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace game::Sablecrest {

using namespace engine;

class BrokenNetworkLog final : public Component {
 public:
    // Between the messages in the file, which begins with a byte order mark.
    static constexpr const char* _SPLIT_MARK = "#SCJsonSplit#";
    // Beyond that, the oldest go.
    static constexpr size_t _SAVE_MAX_COUNT = 10000;

    // Is over when the message has arrived, was refused for good, or is back by AddNewLog.
    using Resend = std::function<Routine(std::string json)>;
    // Brings an old message up to date; an empty one is not sent.
    using Replace = std::function<std::string(std::string json)>;

    // Makes the one that there is, below the given object.
    static void Initialize(SceneObject& parent, Resend resend, std::function<bool()> isSCReady,
                           std::vector<Replace> replaces);
    static void AddNewLog(std::string json);

    static std::string PersistentDataPath();
    static std::string SaveFilePath() { return PersistentDataPath() + "/SCBrokenNetworkLog.txt"; }

    // Writes the file now, and waits until it is on the disk.
    void SaveToLocalFile();

    void OnCreate() override;
    void OnFrame() override;
    void OnPause(bool paused) override;
    void OnDestroy() override { SaveToLocalFile(); }

 private:
    // The thread that writes the file shares them.
    using Body = std::shared_ptr<const std::string>;
    using List = std::vector<Body>;

    static List Load(const std::string& file);
    static bool Write(const std::string& file, const List& list);
    void TakeLoaded();
    void WriteIfDue();
    void FinishWriting();
    void Add(Body body);
    Routine Send(Body body);

    // The oldest first.
    List cacheJsonList;
    Resend _resend;
    std::function<bool()> _isSCReady;
    std::vector<Replace> _replaces;
    // Has the message that is being sent come back?
    bool isSending = false, cameBack_ = false;
    double nextSend_ = 0, pause_ = 0;

    // Both go on beside the frames: there may be ten megabytes.
    std::future<List> loading_;
    std::future<bool> writing_;
    bool changed_ = false;
    double nextWrite_ = 0;
};

}  // namespace game::Sablecrest
