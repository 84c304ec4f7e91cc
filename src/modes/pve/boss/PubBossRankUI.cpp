#include "modes/pve/boss/PubBossRankUI.h"

#include "core/layout/showChild.h"
#include "engine/ui/ListView.h"
#include "modes/pve/boss/tellBossFailure.h"

namespace Orvanta {

namespace {

constexpr int kRows = 20;
constexpr int kRowsAtOnce = 8;

}  // namespace

bool PubBossRankUI::init(int bossType) {
    m_bossType = bossType;
    Node* closeButton = nullptr;
    if (!initWithLayout("UI/BossUI/BossDamageRankLayer.csb",
                        {bind("content-listview", m_ranking.m_view), bindOptional("close-btn", closeButton)}))
        return false;
    if (closeButton) bindChildren(m_rootNode, {onTap("close-btn", [this] { closeIfOnTop(); })});
    swallowAllTouchEvent([this, hasButton = closeButton && closeButton->isVisible()] {
        if (!hasButton) closeIfOnTop();
    });
    showOwnRank();
    scheduleUpdate();
    return true;
}

void PubBossRankUI::onEnter() {
    ObservesOnStage::onEnter();
    m_rootNode->setVisible(false);
    // Another fetch runs, perhaps of the other boss: no answer need come.
    if (!PubBossMgr::getInstance()->getRank(m_bossType, kRows)) showRanking();
}

void PubBossRankUI::OBS_OnGetRank(int type, bool isOk, const std::string& error) {
    if (type != m_bossType) return;
    if (!isOk) tellBossFailure(error);
    showRanking();
}

void PubBossRankUI::OBS_OnGetStatus(int type, bool isOk, const std::string&) {
    if (type == m_bossType && isOk) showOwnRank();
}

void PubBossRankUI::showRanking() {
    const std::vector<PubBossBoardData>& ranking = PubBossMgr::getInstance()->getRankCache(m_bossType);
    m_ranking.show(ranking, kRowsAtOnce);
    showChild(*m_rootNode, "none-label", ranking.empty());
    showOwnRank();
    m_rootNode->setVisible(true);
}

void PubBossRankUI::showOwnRank() {
    const std::int64_t rank = PubBossMgr::getInstance()->getStatusCache(m_bossType).rank;
    bindChildren(m_rootNode,
                 {showText("rank-label", rank < 0 ? localized("no rank") : std::to_string(rank + 1))});
}

}  // namespace Orvanta
