/*
 * Reports a won duel and shows its yield while the answer is on its way. init first copies the
 * stage that was won, then sends the report, and the victory animation runs beside it: title,
 * fade-in, then the copper counted up. Payment and the climb wait for an accepted report. Leaving
 * takes the player's tap, and m_exit hears of both the tap and the answer.
 */
#include "modes/pve/duel/PveDuelWinLayer.h"

#include "app/platform/analytics/PageEvents.h"
#include "battle/ui/BattleExits.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/SelfPlay.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/armature/Armature.h"
#include "modes/pve/duel/PveDuelMainScene.h"
#include "modes/pve/fillRewardBoxes.h"
#include "player/money/CurrencyReports.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersReports.h"
#include "stages/session/CurrentStage.h"
#include "town/oldmenu/MainSceneNew.h"

namespace Orvanta {

namespace {

constexpr char kCountUp[] = "countUp";
constexpr int kCountSteps = 20;
constexpr float kFadeSeconds = 0.3f;

GameRecord& record() {
    return *GameRecord::getInstance();
}

// Counts rewards of the currency type alone: a drop found 3 times that gives 50 adds 150. Clamped
// arithmetic keeps a huge sum from wrapping round.
int sumDroppedCurrency() {
    int sum = 0;
    for (const auto& [reference, count] : stageSession().getDropItemIdMap()) {
        const RewardDataInfo& reward = ConfigDataManager::getInstance()->getRewardInfoMapByName(reference);
        if (reward.Type == ItemType::Currency) sum = clampedSum(sum, clampedProduct(count, reward.RewardNum));
    }
    return sum;
}

// Rewards that the config does not know come back with an empty ItemId and are passed over; the
// stage's two coin sums are paid regardless.
void pay(const PveDuelStageData& stage) {
    for (const std::string& reward : stage.rewardIds)
        if (!ConfigDataManager::getInstance()->getRewardInfoMapByName(reward).ItemId.empty())
            record().getARewards(reward, 1);
    record().addCopperCoin(stage.getCopperCoin);
    record().addDuelCoin(stage.getDuelCoin);
    bonusCopper("Get_PveDuelCoin", stage.getCopperCoin);
    bonusDuelCopper("Get_PveDuelMoney ", stage.getDuelCoin);
}

// The number of stages is the top level: of 10 stages, a win at 9 leads to 10, and a win at 10
// stays there. The count of wins rises in both cases.
void climbLadder() {
    record().statistics_duelPassedTimes = clampedSum(record().statistics_duelPassedTimes, 1);
    if (record().getCurDuelLevel() < std::ssize(record().m_pveDuelStageDataMap))
        record().setCurDuelLevel(record().getCurDuelLevel() + 1);
}

void returnToLadder() {
    stopDriverTap();
    if (playsWholeGame()) return MainSceneNew::jumpToThisScene();
    PveDuelMainScene::jumpToThisScene();
    logEnterDuelPage("PveDuelWinLayer");
}

}  // namespace

bool PveDuelWinLayer::init() {
    Armature* title = nullptr;
    if (!initResult("UI/PveDuelUI/pveDuelWinLayer.csb",
                    {bind("m_infoNode", m_infoNode), bind("m_infoNode/copperCoinLabel", m_copperLabel),
                     bind("resultArm", title)}))
        return false;
    // Has to come before the upload, which takes its copy of m_stage.
    _showRewardInfo();
    _uploadDataToServer();
    playVictory(*title, [this] {
        showFadingIn(*m_infoNode, kFadeSeconds);
        runAfter(*this, kFadeSeconds, [this] { reveal(); });
    });
    return true;
}

void PveDuelWinLayer::_showRewardInfo() {
    m_infoNode->setVisible(false);
    const PveDuelStageData* current = record().getCurLevPveDuelStageData();
    // A copy, because the climb changes which stage is current while this window still shows the
    // old one. Without a stage the default one remains.
    if (current) m_stage = *current;
    fillRewardBoxes(*m_infoNode, m_stage.rewardIds, BoxTouch::none);
    bindChildren(m_infoNode, {showText("duelCoinLabel", std::to_string(m_stage.getDuelCoin))});

    const int dropped = sumDroppedCurrency();
    m_copperLeft = m_stage.getCopperCoin;
    m_copperTotal = clampedSum(dropped, m_copperLeft);
    m_copperLabel->setString(std::to_string(dropped));
}

void PveDuelWinLayer::reveal() {
    // With an interval of 0 the count takes one step a frame.
    schedule([this](float) { _updateCoinGetLabel(); }, 0, kCountUp);
    awaitTap(phoneSize.width - 200);
    letDriverTap();
}

void PveDuelWinLayer::_updateCoinGetLabel() {
    // With a total of 400, of which 300 are the level's, a step is 20: m_copperLeft reaches 0
    // after 15 steps and the total is reached after 20. Totals below 20 go by 1. The last step is
    // cut to the total, so the comparison that ends the count is sure to be met, at once for a
    // total of 0.
    const int step = std::max(m_copperTotal / kCountSteps, 1);
    m_copperLeft = std::max(m_copperLeft - step, 0);
    m_shownCopper = std::min(clampedSum(m_shownCopper, step), m_copperTotal);
    if (m_shownCopper == m_copperTotal) unschedule(kCountUp);
    m_copperLabel->setString(m_copperLeft > 0 ? localized("id_resultCoin_%d_%d", m_shownCopper, m_copperLeft)
                                              : std::to_string(m_shownCopper));
}

void PveDuelWinLayer::onAwaitedTap() {
    AudioManager::getInstance()->stopAll();
    m_exit.leave(returnToLadder);
}

void PveDuelWinLayer::_uploadDataToServer() {
    // The held reference keeps the layer alive until the answer, even if it has left the screen.
    // The stage is paid from the copy.
    WebServersReports::reportPveDuelWin([this, held = RefPtr(this), stage = m_stage](bool isOk) {
        if (isOk) {
            pay(stage);
            climbLadder();
        } else {
            forfeitYield();
        }
        // Called after a refusal, too, and last, when the record already has the new level.
        m_exit.onAnswer();
    });
}

}  // namespace Orvanta
