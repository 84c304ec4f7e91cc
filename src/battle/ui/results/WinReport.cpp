/*
 * Reports a won stage to the server once and settles its yield by the answer. The first upload
 * sends the request, or settles at once in the offline version; `onAnswer` then takes or forfeits
 * the yield and runs the stored step.
 */
#include "battle/ui/results/WinReport.h"

#include "battle/ui/BattleExits.h"
#include "core/base/SelfPlay.h"
#include "core/files/ResourceFiles.h"
#include "player/notices/RecordNotices.h"
#include "record/GameRecord.h"
#include "record/commitPendingChanges.h"
#include "server/functions/StageWin.h"
#include "server/functions/WebServersReports.h"
#include "server/pending/WaitingBattles.h"

namespace Orvanta {

void applyPendingChanges() {
    commitPendingChanges();
    GameRecord::getInstance()->save();
}

void WinReport::keep() const {
    WaitingBattles::getInstance()->keepVictory(describeStageWin(m_stars));
}

void WinReport::_uploadDataToServer(Node& screen, const std::function<void()>& next) {
    // Stored before the checks below, so a call made while the request is out still changes what
    // happens on the answer.
    m_next = next;
    if (m_isAnswered || playsTape()) return next();
    if (std::exchange(m_isSent, true)) return;
    if (isOfflineVer()) {
        m_isAnswered = true;
        applyPendingChanges();
        return next();
    }
    // The callback holds a reference to the screen, which keeps this report alive until the answer
    // comes.
    WebServersReports::reportStageWin(
        m_stars, [this, held = RefPtr<Node>(&screen)](bool isAccepted) { onAnswer(isAccepted); });
}

void WinReport::onAnswer(bool isAccepted) {
    m_isAnswered = true;
    isAccepted ? takeYield() : forfeitYield();
    // The step may call `_uploadDataToServer` and so assign `m_next`; the copy keeps the running
    // function intact.
    const auto next = m_next;
    next();
    if (isAccepted) showVisibleBattlePointChangeEffect(true);
}

void WinReport::takeYield() const {
    for (const std::string& reward : m_completeRewards) GameRecord::getInstance()->getARewards(reward, 1);
    applyPendingChanges();
}

}  // namespace Orvanta
