/*
 * Shows the loot of a won fight and then leads back to where the fight was begun. The steps hang
 * on each other: initPillage binds the nodes and fills the hidden reward list, the title's victory
 * animation is given revealRewards as its callback, and only when the rewards have faded in is a
 * tap awaited. That tap ends in PvpInbreakHandler, which finds out whose fight it was.
 */
#include "features/companions/souls/ui/PillageResultLayer.h"

#include "app/platform/analytics/umengadapter.h"
#include "app/title/AntiAddictionUI.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "core/audio/AudioManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/base/SelfPlay.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/ui/ListView.h"
#include "features/companions/souls/PvpInbreakHandler.h"
#include "player/items/RewardList.h"
#include "player/money/CurrencyReports.h"
#include "record/StringDefine.h"

namespace Orvanta {

namespace {

constexpr RewardListLook kRewardLook{
    .maxWidth = 560, .boxScale = 0.7f, .cellScale = 0.7f, .gap = 16, .hasTooltips = false, .offset = {8, -2}};
constexpr float kRevealSeconds = 0.5f;

void reportCurrency(const std::string& itemId, const char* event) {
    const RewardDataInfo& reward = ConfigDataManager::getInstance()->getRewardInfoMapByName(itemId + ":1");
    if (reward.Type == ItemType::Currency) bonusCopper(event, reward.RewardNum);
}

}  // namespace

bool PillageResultLayer::initPillage(const std::string& file, const Loot& loot, const char* coinEvent) {
    // Binds the nodes that the rest uses without checking, so nothing else may run when it fails.
    if (!initResult(file, {bind("rewardListview", m_rewards), bind("getRewardsLabel", m_caption),
                           bind("resultArm", m_title)}))
        return false;
    _showRewardInfo(loot, coinEvent);
    letDriverTap();
    checkAntiAddiction();
    return true;
}

void PillageResultLayer::_showRewardInfo(const Loot& loot, const char* coinEvent) {
    std::vector<std::string> rewards;
    for (const auto& [itemId, count] : loot) {
        reportCurrency(itemId, coinEvent);
        rewards.push_back(itemId + ":" + std::to_string(count));
    }
    fillRewardList(*m_rewards, rewards, kRewardLook);
    // Stays hidden until revealRewards fades it in.
    m_rewards->setVisible(false);
    // Done after filling, with the width that the list has then: a width of 100 shifts it 48 to
    // the left.
    m_rewards->setPositionX(m_rewards->getPositionX() - 0.48f * m_rewards->getContentSize().width);
    playVictory(*m_title, [this] { revealRewards(); });
}

void PillageResultLayer::revealRewards() {
    audio_utils::playUISound("stageVictoryTreasure");
    m_caption->setVisible(true);
    showFadingIn(*m_rewards, kRevealSeconds);
    // Runs along with the fading and for the same time, so both are over when runAfter starts to
    // await the tap. A tap can't cut the reveal short.
    m_rewards->runAction(actions::moveBy(kRevealSeconds, {0, -30}));
    runAfter(*this, kRevealSeconds, [this] { awaitTap(phoneSize.width / 2); });
}

void PillageResultLayer::onAwaitedTap() {
    stopDriverTap();
    AudioManager::getInstance()->stopAll();
    if (GameWorld* world = GameFrame::currentWorld()) world->clearPreloadCache();
    umengadapter::restartPageStack(StringDefine::FIGHT_STAGECHOOSE_UI);
    // Comes last, as it opens another scene; sound and preloaded data of the fight are dealt with
    // before.
    PvpInbreakHandler::comeBackFromPvpResult();
}

}  // namespace Orvanta
