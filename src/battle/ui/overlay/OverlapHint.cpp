#include "battle/ui/overlay/OverlapHint.h"

#include "app/platform/channels/PlayerNames.h"
#include "battle/ui/overlay/BattlePointEffect.h"
#include "battle/ui/overlay/Marquee.h"
#include "battle/ui/overlay/SystemBroadcasts.h"
#include "battle/ui/overlay/ToastStack.h"
#include "battle/ui/overlay/Toasts.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/RichTextMarkup.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/scene/Scene.h"
#include "features/social/chat/ChatMgr.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"

namespace Orvanta {
namespace {

// After everything that may show a toast in the same frame.
constexpr int kUpdatePriority = 9999;
constexpr float kBubbleZOrder = 1602;

constexpr int kPrizePriority = 10000;
constexpr int kRecruitPriority = 10002;
constexpr int kPvpRankPriority = 10003;
constexpr int kPvpResultPriority = 10004;

const PlayerScoped kForget(OverlapHint::deleteInstance);

// Fit to stand in a text with markup.
std::string playerName() {
    return withoutMarkup(getNoname(GameRecord::getInstance()->getPlayerName()));
}

bool isRareEnough(int rarity, const char* thresholdKey) {
    return static_cast<float>(rarity) >= std::trunc(getFormulaParam(thresholdKey, 1));
}

void tellWorld(const std::string& text, int priority) {
    ChatMgr::getInstance()->sendMessageToWorld(text, ChatMessageType::Broadcast, priority);
}

void broadcast(const std::string& text, int priority) {
    OverlapHint::showRollText(text, priority);
    tellWorld(text, priority);
}

bool isBattleRunning() {
    const GameFrame* battle = GameFrame::s_pCurFrame;
    return battle && battle->getScene() == Director::instance().runningScene();
}

}  // namespace

OverlapHint::OverlapHint()
    : m_toasts(std::make_unique<ToastStack>()),
      m_battlePoint(std::make_unique<BattlePointEffect>()),
      m_marquee(std::make_unique<Marquee>()),
      m_broadcasts(std::make_unique<SystemBroadcasts>()) {
    Node::scheduler().scheduleUpdate([this](float dt) { update(dt); }, this, kUpdatePriority);
}

OverlapHint::~OverlapHint() {
    Node::scheduler().unscheduleUpdate(this);
}

void OverlapHint::showGetItem(const std::string&, const std::string& itemId, int count) {
    getInstance()->m_toasts->queue(createItemToast(itemId, count));
}

void OverlapHint::showGetItems(const std::string& prefix, const std::map<std::string, int>& items) {
    for (const auto& [itemId, count] : items) showGetItem(prefix, itemId, count);
}

void OverlapHint::showGetRewards(const std::string& prefix, const std::string& reward, int times) {
    const RewardDataInfo info = ConfigDataManager::getInstance()->getFormatRewardInfo(reward);
    showGetItem(prefix, info.ItemId, clampedProduct(info.RewardNum, times));
}

void OverlapHint::showGetFormatRewards(const std::string& prefix, const std::string& reward, int times) {
    const RewardDataInfo info = ConfigDataManager::getInstance()->getFormatRewardInfo(reward);
    if (!info.ItemId.empty()) showGetItem(prefix, info.ItemId, clampedProduct(info.RewardNum, times));
}

void OverlapHint::showGetGold(const std::string& prefix, int amount) {
    getInstance()->m_toasts->queue(createMoneyToast(prefix, "Gold", amount));
}

void OverlapHint::showGetCopper(const std::string& prefix, int amount) {
    getInstance()->m_toasts->queue(createMoneyToast(prefix, "Copper", amount));
}

void OverlapHint::showGetText(const std::string& text, int rate) {
    getInstance()->m_toasts->queue(createTextToast(text, rate));
}

void OverlapHint::showBubbleText(const std::string& text) {
    Scene* scene = Director::instance().runningScene();
    if (!scene) return;
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", 26, 0);
    label->setDefaultFontColor(Color3B(0, 255, 0));
    label->setString(text);
    label->setAnchorPoint({0.5f, 0.5f});
    label->setPosition(phoneSize.width / 2, phoneSize.height / 2 + 1);
    setAllCOE(label);
    label->setAllGlobalZOrder(kBubbleZOrder);
    label->runAction(actions::sequence({actions::moveTo(4, {phoneSize.width / 2, phoneSize.height - 100}),
                                        actions::fadeOut(0.4f), actions::removeSelf()}));
    scene->addChild(label);
}

void OverlapHint::showRollText(const std::string& text, int priority) {
    // The chat service hands its failures on like messages.
    if (!text.starts_with("send error")) getInstance()->_showRollText(text, priority);
}

void OverlapHint::checkAndShowGachaRollText(const std::string& name, int rarity, int priority) {
    if (!isRareEnough(rarity, "Broadcast_gacha_a")) return;
    const std::string text = localized("id_gacha_roll_text", playerName(), name);
    if (!DramaManager::getGlobalDramaManager()->isDramaPlaying()) showRollText(text, priority);
    tellWorld(text, priority);
}

void OverlapHint::checkAndShowTimelimeGachaRollText(const std::string& name) {
    tellWorld(localized("id_time_gacha_roll_text_%s_%s", playerName(), name), kPrizePriority);
}

void OverlapHint::checkAndShowGoldMineExtraRewards(const std::string& name) {
    if (!name.empty())
        broadcast(localized("id_mine_ex_rewards_roll_text", playerName(), name), kPrizePriority);
}

void OverlapHint::checkAndShowPvpRollText(int rank) {
    if (rank >= 10 && rank % 10 == 0)
        broadcast(localized("id_pvp_roll_text", playerName(), rank), kPvpRankPriority);
}

void OverlapHint::checkAndShowCreateChar(const std::string& name, int rarity) {
    if (isRareEnough(rarity, "Broadcast_recruit_a"))
        broadcast(localized("id_create_char_roll_text", playerName(), name), kRecruitPriority);
}

void OverlapHint::checkAndShowPvpResultRollText(int rank) {
    if (rank == 1) broadcast(localized("id_pvp_ydtxdy", playerName()), kPvpResultPriority);
}

void OverlapHint::_showRollText(const std::string& text, int priority) {
    m_marquee->push(text, priority);
}

void OverlapHint::_showRaiseBattlePoint(int from, int to) {
    m_battlePoint->show(from, to);
}

void OverlapHint::showSysBroadcast(int id) {
    m_broadcasts->showSysBroadcast(id);
}

void OverlapHint::update(float dt) {
    const bool broadcastsWait = isBattleRunning();
    m_battlePoint->update(dt);
    if (!broadcastsWait) m_broadcasts->updateSysBroadcast(dt);
    m_toasts->updateTipsItem(dt);
    if (!broadcastsWait) m_marquee->updateRollText(dt);
}

}  // namespace Orvanta
