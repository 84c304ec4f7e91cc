#include "battle/ui/results/WinReport.h"

#include "battle/ui/BattleExits.h"
#include "core/files/ResourceFiles.h"
#include "core/player/RecordNotices.h"
#include "features/activities/missions/DayMissionManager.h"
#include "record/GameRecord.h"
#include "record/commitPendingChanges.h"
#include "server/WebServers.h"
#include "town/topbar/TopFrameNode.h"

namespace Orvanta {

void applyPendingChanges() {
    commitPendingChanges();
    GameRecord::getInstance()->save();
}

void forgetReportedProgress() {
    GameRecord& record = *GameRecord::getInstance();
    record.m_tmpCacheAchMap.clear();
    record.m_tmpCacheStatisticsMap.clear();
    DayMissionManager::getInstance()->m_pendingMissions.clear();
}

void WinReport::_uploadDataToServer(Node& screen, const std::function<void()>& leave) {
    if (std::exchange(m_isSent, true)) return;
    if (m_beforeSending) m_beforeSending();
    if (isOfflineVer()) {
        applyPendingChanges();
        return leave();
    }
    WebServers::reportStageWin(m_stars, [this, held = RefPtr<Node>(&screen), leave](bool isAccepted) {
        isAccepted ? takeYield() : forfeitYield();
        leave();
        if (isAccepted) showVisibleBattlePointChangeEffect(true);
    });
}

void WinReport::takeYield() const {
    forgetReportedProgress();

    for (const std::string& reward : m_completeRewards) GameRecord::getInstance()->getARewards(reward, 1);
    applyPendingChanges();
    TopFrameNode::getInstance()->refreshCoinNum();
}

}  // namespace Orvanta
