// The clocks that tell how long a child has played, on each page and in all.
#pragma once

#include <chrono>
#include <string>
#include <utility>
#include <vector>

#include "game/foundation/singletons.h"

namespace game {

// They stand still while the game is in the background and while an advert plays. All times are in seconds.
class SCUtils final : public MonoSingleton<SCUtils> {
 public:
    static std::chrono::system_clock::time_point dataTimeNow();

    // --- Pages. Their times count from the last reset.

    // What has passed belongs to the page before; an empty one gets nothing.
    void StartPage(const std::string& page, const std::string& lastPage);
    void SettlePagePlayTime() { StartPage(m_CurrentPage, m_CurrentPage); }
    void ResetPagePlayTime();
    double GetPagePlayTime(const std::string& page) const;
    // In the order in which they were first opened.
    const std::vector<std::pair<std::string, double>>& GetPagePlayTimeDict() const {
        return m_PagePlayTimeDict;
    }
    // "{P001:12,P003:7,}"
    std::string GetPagePlayTimeDictString() const;

    // --- The small game within the game, if one is played

    void StartMiniGame(const std::string& name);
    void ResetMiniGamePlayTime() { StartMiniGame(""); }
    void SettleMiniGamePlayTime();
    const std::string& miniGameName() const { return m_MiniGameName; }
    double miniGamePlayTime() const { return m_MiniGamePlayTime; }

    // --- All time, over all runs. Only whole seconds count.

    void SettleTotalPlayTime();
    float TotalPlayTime();

    // One shop may not offer the game everywhere. Until there is an answer, the question is asked later each
    // time.
    void StartCheckMainlandIP4GooglePlay() { Start(CheckMainlandIP4GooglePlay()); }

    void Init() override;
    void OnPause(bool paused) override;
    void OnQuit() override;

 private:
    void SettleAll();
    void StartAnew();
    Routine CheckMainlandIP4GooglePlay();

    std::string m_MiniGameName, m_CurrentPage;
    double m_MiniGamePlayTime = 0;
    std::vector<std::pair<std::string, double>> m_PagePlayTimeDict;
    // Since when the time is not yet counted.
    double m_SessionMiniGameStartTime = 0, m_SessionPageStartTime = 0, m_SessionTotalStartTime = 0;

    // 0 is not known yet, 1 is elsewhere, 2 is where the game is not offered.
    int IsMainlandIPChecked = 0;
    int MainlandIPCheckTimes = 0;
};

}  // namespace game
