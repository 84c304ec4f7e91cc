/*
 * Fills the achievement list of either the window or the tab, which differ in row layout, colour
 * and what counts as done. refresh collects the missions to show, writes the counts and refills
 * the rows. A claim comes back through the callback that prepareRow has set, sinks its row and
 * brings in the achievements it unlocks, without a full refresh.
 */
#include "features/activities/missions/achievements/AchievementList.h"

#include "core/base/FindRecord.h"
#include "core/layout/Places.h"
#include "engine/base/StepTimer.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "features/activities/missions/MissionManager.h"
#include "features/social/ranks/RankUIDataManager.h"
#include "player/money/CurrencyReports.h"
#include "server/ServerSession.h"

namespace Orvanta {
namespace {

constexpr BonusSource kAchievementBonus = 4;

MissionManager& missions() {
    return *MissionManager::getInstance();
}

}  // namespace

// The base is built before m_host, so the row file is chosen from the parameter. The root must
// have an "itemList" child, as the pointer is dereferenced at once.
AchievementList::AchievementList(Node& root, Host host)
    : MissionList(*ChildBinder(&root).g<ListView*>("itemList"),
                  host == Host::window ? "UI/AchievementUI/AchievementItemNode.csb"
                                       : "UI/AchievementUI/AchievementItemTabNode.csb"),
      m_host(host) {
    const Color4B color = host == Host::window ? Color4B(255, 255, 0) : Color4B(0, 255, 0);
    const LabelLook look{.fontSize = 30, .color = color, .outline = 3};
    bindChildren(&root, {bindIn("LeftNode/descNode1", m_doneLabel, look),
                         bindIn("LeftNode/descNode2", m_pointLabel, look)});
}

void AchievementList::refresh() {
    constexpr float kPause = 0.6f, kInterval = 0.33f;
    StepTimer timer(m_host == Host::window ? "update-view-ach" : "update-view-ach-tab");
    // The answer is ignored, and the list is built from the record as it stands.
    serverSession().uploadCacheWebserversOper([](bool) {});
    timer.start("pre-data");
    std::vector<Mission*> shown = collect();
    timer.start("desc-data");
    showCounts();
    timer.start("list-data");
    Filler& filler = refill(std::move(shown));
    // Each update makes a row at once, 3 in the window or 4 in the tab. The pause and interval are
    // set afterwards and so apply only to the rest.
    for (int rows = m_host == Host::window ? 3 : 4; rows > 0; --rows) filler.update(1);
    filler.setDelay(kPause);
    filler.setInterval(kInterval);
    timer.stop();
}

// The window counts as done only what it shows.
std::vector<Mission*> AchievementList::collect() {
    std::vector<Mission*> shown;
    m_totalCount = static_cast<int>(missions().m_allAchievementMap.size());
    m_doneCount = 0;
    for (auto& [type, mission] : missions().m_allAchievementMap) {
        const bool isShown = missions().isNeedShow(mission);
        if (isShown) shown.push_back(&mission);
        // Adds 0 or 1. A complete achievement with an unclaimed predecessor adds 0 in the window
        // but 1 in the tab; the total includes it in both.
        m_doneCount += m_host == Host::window ? isShown && mission.isComplete()
                                              : mission.isComplete() || mission.m_isClaimed;
    }
    return shown;
}

void AchievementList::showCounts() {
    m_doneLabel->setString(std::to_string(m_doneCount) + "/" + std::to_string(m_totalCount));
    m_pointLabel->setString(std::to_string(missions().m_totalAchPoint));
}

Mission* AchievementList::findMission(const MissionKey& key) const {
    return findRecord(missions().m_allAchievementMap, key.type);
}

void AchievementList::prepareRow(MissionRow& row, Mission& mission) {
    if (!mission.m_isClaimed)
        row.m_claimedCallback = [this, key = MissionKey::of(mission)](
                                    MissionRow*, const std::vector<std::string>& rewards) {
            takeClaim(key, rewards);
        };
    // exchange sets isShow and gives its old value, so the banner is queued once. This catches
    // achievements that were completed while their predecessor was unclaimed.
    if (m_host == Host::window && mission.isComplete() && !std::exchange(mission.isShow, true))
        missions().addCompleteMisson(&mission);
}

void AchievementList::takeClaim(const MissionKey& key, const std::vector<std::string>& rewards) {
    if (m_claimedCallback) m_claimedCallback();
    for (const std::string& reward : rewards) analyseRewardBonus(reward, kAchievementBonus, "Get_AchCoin");
    sink(key);
    // The claimed mission must already be marked as such, or isNeedShow still hides its
    // successors. After a claim of type 7, those with m_preType 7 get their rows.
    for (const auto& [type, mission] : missions().m_allAchievementMap)
        if (mission.m_preType == key.type && missions().isNeedShow(mission))
            insertAboveUnfinished(MissionKey::of(mission));
    showCounts();
    // Reports the whole total, not the points of this claim.
    RankUIDataManager::getInstance()->reportScore(RankTypeEnum::AchPoint, missions().m_totalAchPoint);
}

}  // namespace Orvanta
