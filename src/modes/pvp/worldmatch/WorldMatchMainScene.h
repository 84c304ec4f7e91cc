#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "core/base/LockClick.h"
#include "core/windows/StateEnableModuleUI.h"
#include "modes/pvp/worldmatch/WorldMatchBracket.h"
#include "record/types/WorldMatchInfo.h"

namespace engine {
class Label;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;
class ModuleUI;
class OrvantaRichLabel;

// The scene of the world match. It counts down to the next phase, and then asks the server what has happened.
class WorldMatchMainScene : public StateEnableModuleUI {
public:
    static void jumpToThisScene();
    static Scene* createScene();
    static WorldMatchMainScene* create() { return createObject<WorldMatchMainScene>(); }
    bool init() override;

    void enableLayerTouch() override {}
    void disableLayerTouch() override {}

    void askForInfo();
    void refreshByScheduleData(const ScheduleData& schedule);

private:
    // The numbers are the server's.
    enum class JoinState : int { open = 0, joined = 1, over = 2 };

    SchedulePhase getPhase() const { return SchedulePhase{m_schedule.curPhase}; }
    void bindLayout(Node& root);
    // The buttons share one lock against hasty taps.
    std::function<void()> locked(void (WorldMatchMainScene::*action)());
    // A reply may come when the player has left.
    void showIfHost(ModuleUI* window);

    void takeInfo(const WorldMatchInfo& info);
    void _updateTime();
    void askForSchedule();
    void presentSoon(const MatchRecordData& fights);
    void _refreshTimeLabel();
    void _refreshJoinBtn(JoinState state);

    void join();
    void showRules();
    void showHistory();
    void showOwnFights();
    void showBets();
    void _showGuessLayer();
    void leave();

    ScheduleData m_schedule;
    std::vector<int> m_stakes;
    std::vector<GuessRecordData> m_bets;
    std::vector<SinglePlayerInfo> m_history;
    // The server's time.
    std::int64_t m_phaseEnd = 0;
    // False until the server has told the phase.
    bool m_isCounting = false;
    LockClick m_lock;
    // The fights of the present phase, whether they still show or not.
    RefPtr<ModuleUI> m_presented;

    std::optional<WorldMatchBracket> m_bracket;
    Label* m_numberLabel = nullptr;
    OrvantaRichLabel* m_timeLabel = nullptr;
    ButtonWithLabel* m_joinBtn = nullptr;
};

}  // namespace Orvanta
