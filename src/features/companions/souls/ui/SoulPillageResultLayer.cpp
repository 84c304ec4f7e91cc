#include "features/companions/souls/ui/SoulPillageResultLayer.h"

#include "app/platform/analytics/umengadapter.h"
#include "app/title/AntiAddictionUI.h"
#include "battle/ui/ScreenPieces.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "core/audio/AudioManager.h"
#include "core/audio/audio_utils.h"
#include "core/layout/ScreenHelpers.h"
#include "core/lists/RewardList.h"
#include "core/player/CurrencyReports.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/ui/ListView.h"
#include "features/companions/souls/PvpInbreakHandler.h"
#include "features/companions/souls/SoulMgr.h"
#include "record/StringDefine.h"
#include "testing/autoplay/FakeFighter.h"

namespace Orvanta {

namespace {

constexpr RewardListLook kRewardLook{
    .maxWidth = 560, .boxScale = 0.7f, .cellScale = 0.7f, .gap = 16, .hasTooltips = false, .offset = {8, -2}};
constexpr float kRevealSeconds = 0.5f;

void reportCurrency(const std::string& itemId) {
    const RewardDataInfo& reward = ConfigDataManager::getInstance()->getRewardInfoMapByName(itemId + ":1");
    if (reward.Type == ItemType::Currency) bonusCopper("Get_SoulPillageCoin", reward.RewardNum);
}

}  // namespace

bool SoulPillageResultLayer::init(bool) {
    if (!initResult("UI/Soul/SoulPillageResultLayer.csb",
                    {bind("rewardListview", m_rewards), bind("getRewardsLabel", m_caption),
                     bind("resultArm", m_title)}))
        return false;
    _showRewardInfo();
    letDriverTap();
    AudioManager::getInstance()->playBgSound("stageSuccessed", true, true);
    checkAntiAddiction();
    setAllGlobalZOrder(1000);
    return true;
}

void SoulPillageResultLayer::_showRewardInfo() {
    std::vector<std::string> rewards;
    for (const auto& [itemId, count] : SoulMgr::getInstance()->getPillageTmpRewards()) {
        reportCurrency(itemId);
        rewards.push_back(itemId + ":" + std::to_string(count));
    }
    fillRewardList(*m_rewards, rewards, kRewardLook);
    m_rewards->setVisible(false);
    m_rewards->setPositionX(m_rewards->getPositionX() - 0.48f * m_rewards->getContentSize().width);
    playVictory(*m_title, [this] { revealRewards(); });
}

void SoulPillageResultLayer::revealRewards() {
    audio_utils::playUISound("stageVictoryTreasure");
    m_caption->setVisible(true);
    showFadingIn(*m_rewards, kRevealSeconds);
    m_rewards->runAction(actions::moveBy(kRevealSeconds, {0, -30}));
    runAfter(*this, kRevealSeconds, [this] { awaitTap(phoneSize.width / 2); });
}

void SoulPillageResultLayer::onAwaitedTap() {
    if (FakeFighter::IsModeThree()) ++FakeFighter::getInstance()->m_touchSeq;
    AudioManager::getInstance()->stopAll();
    if (GameWorld* world = GameFrame::currentWorld()) world->clearPreloadCache();
    umengadapter::restartPageStack(StringDefine::FIGHT_STAGECHOOSE_UI);
    PvpInbreakHandler::comeBackFromPvpResult();
}

}  // namespace Orvanta
