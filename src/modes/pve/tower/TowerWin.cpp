/*
 * Enters the winnings of a won tower floor into the record, shows them and leads on to the next
 * floor or out of the battle. init grants through collect before a button can be tapped, so the
 * grant does not depend on how the player leaves. With a next floor, update counts down and ends
 * in goOn, the method behind the continue button; without one, only the exit is offered. goOn and
 * exit both pass beginLeaving, which lets just the first of them through.
 */
#include "modes/pve/tower/TowerWin.h"

#include "app/title/AntiAddictionUI.h"
#include "battle/ui/BattleExits.h"
#include "config/LocaleManager.h"
#include "config/rewardOf.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/Places.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/ui/ListView.h"
#include "modes/pve/ModeResultLayer.h"
#include "player/items/RewardList.h"
#include "player/items/RewardNotices.h"
#include "player/money/CurrencyReports.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

constexpr int kLeastCountdown = 5;
constexpr char kCopperSource[] = "Get_TowerCoin";

// Money is not listed.
std::vector<std::string> findGoods(std::vector<std::string> rewards) {
    // References that yield no item go as well. The vector is a copy, so the caller's rewards stay
    // whole and collect can still find the copper in them.
    std::erase_if(rewards, [](const std::string& reference) {
        return rewardOf(reference).ItemId.empty() || rewardOf(reference).Type == ItemType::Currency;
    });
    return rewards;
}

}  // namespace

// With the flag the goods are put into the record here, one reference at a time; without it the
// rewards are handed to awaitUnnamed instead. reward.copper is added in both cases.
void TowerWin::collect(const TowerFloorReward& reward, bool grantsLocally) {
    GameRecord& record = *GameRecord::getInstance();
    if (grantsLocally)
        for (const std::string& reference : findGoods(reward.rewards)) record.getARewards(reference, 1);
    else
        awaitUnnamed(reward.rewards);
    record.addCopperCoin(reward.copper);
    // Comes after the goods and the copper, so that one save holds both.
    record.save();
    // Copper can stand among the rewards as well as in reward.copper. Both go to bonusCopper under
    // the same source: an entry of 200 and a copper of 500 make two calls.
    for (const std::string& reference : reward.rewards)
        if (rewardOf(reference).ItemId == "Copper_Coin")
            bonusCopper(kCopperSource, rewardOf(reference).RewardNum);
    bonusCopper(kCopperSource, reward.copper);
}

bool TowerWin::init(const std::string& title, int, bool hasNext, const TowerFloorReward& reward,
                    bool grantsLocally, const std::function<void()>& onNext) {
    m_onNext = onNext;
    ListView* list = nullptr;
    const std::vector<ChildBinding> children{
        bind("rewardBoxBtn_0", m_nextButton),
        bind("rewardBoxBtn", m_exitButton),
        bind("autoNextTipLabel", m_countdownLabel),
        bind("towerEndLabel", m_endLabel),
        bind("listView", list),
        showTextIn("rewardBoxTxt", title, {.fontSize = 30}),
        showText("winMoneyLabel", std::to_string(reward.copper)),
        sizeButtonText("rewardBoxBtn_0", 46),
        sizeButtonText("rewardBoxBtn", 46),
        labelledButton("rewardBoxBtn_0", "continue", ButtonWithLabel::ColorType::gold, [this] { goOn(); }),
        labelledButton("rewardBoxBtn", "exit", ButtonWithLabel::ColorType::blue, [this] { exit(); }),
    };
    if (!initWithLayout("UI/TowerFight/winResult.csb", children)) return false;
    m_rootNode->setPosition(kDesignSize.width / 2, kDesignSize.height / 2);
    m_countdownLabel->setVisible(hasNext);
    m_endLabel->setVisible(!hasNext);
    hasNext ? startCountdown() : offerOnlyExit();
    fillRewardList(*list, findGoods(reward.rewards),
                   {.maxWidth = 350, .boxScale = 0.7f, .cellScale = 0.8f, .gap = 6, .hasTooltips = true});
    // Starts in the middle, so that a list wider than its frame is cut off on both sides alike.
    list->jumpToPercentHorizontal(50);
    // Comes after the layout has loaded: an init that fails above has granted nothing.
    collect(reward, grantsLocally);

    audio_utils::playUISound("gacha_pay");
    playEntrance();
    runAfter(*this, 2, checkAntiAddiction);
    attachGuideLayer(this);
    return true;
}

void TowerWin::registerNeedToGuideNode() {
    m_parentGuideHelper->registerNodeToGuideMap(m_exitButton, "guide_TowerExit", "TowerExit");
}

void TowerWin::startCountdown() {
    // The table can lengthen the countdown but not push it below the least: 3 gives 5 seconds, 8
    // gives 8.
    const int seconds = std::max(getWholeParam("tower_auto_next_time", 1), kLeastCountdown);
    m_secondsLeft = static_cast<float>(seconds);
    m_countdownLabel->setString(localized("id_tower_auto_next_%d", seconds));
    scheduleUpdate();
}

void TowerWin::update(float dt) {
    m_secondsLeft -= dt;
    if (m_secondsLeft <= 0) return goOn();
    // The cast drops the fraction: 4.9 seconds left read as 4, and the last second reads as 0.
    m_countdownLabel->setString(localized("id_tower_auto_next_%d", static_cast<int>(m_secondsLeft)));
    setAllCOE(m_countdownLabel);
}

void TowerWin::offerOnlyExit() {
    m_nextButton->setVisible(false);
    m_nextButton->setTouchEnabled(false);
    // Halfway between the two old places: exit at 200 and continue at 500 put the exit at 350.
    m_exitButton->setPosition((m_exitButton->getPosition() + m_nextButton->getPosition()) / 2);
}

void TowerWin::playEntrance() {
    setAllCOE(m_rootNode);
    Armature *title = nullptr, *caption = nullptr;
    bindChildren(m_rootNode, {bind("winArm", title), bind("labelArm", caption)});
    ModeResultLayer::playVictory(*title, nullptr);
    caption->setVisible(false);
    runAfter(*this, 1, [caption] { ModeResultLayer::playCaption(*caption, "", nullptr); });
    for (Node* child : m_rootNode->getChildren()) {
        // These two play animations of their own and must not be faded in with the rest.
        if (child == title || child == caption) continue;
        const bool isButton = child == m_nextButton || child == m_exitButton;
        child->setOpacity(0);
        // The buttons come last: the other children are fully visible after 1.5 + 0.7 = 2.2
        // seconds, the buttons after 2.8.
        child->runAction(actions::sequence({actions::delay(isButton ? 2.1f : 1.5f), actions::fadeIn(0.7f)}));
    }
    // Waits for the 2.2 seconds in which the other children fade in.
    runAfter(*this, 2.2f, [this] { pulse(*m_countdownLabel, 0.5f); });
}

// True for the first call and false after it, since exchange returns the old flag. Stopping the
// updates keeps the countdown from calling goOn once the player has chosen the exit.
bool TowerWin::beginLeaving() {
    unscheduleUpdate();
    return !std::exchange(m_isLeaving, true);
}

void TowerWin::goOn() {
    if (!beginLeaving()) return;
    closeWindow();
    if (m_onNext) m_onNext();
}

void TowerWin::exit() {
    if (!beginLeaving()) return;
    // The server knows nothing of what the monsters dropped.
    forfeitYield();
    // The lambda captures nothing of the window, so it does not matter whether the window still
    // exists when it runs.
    leaveBehindLoadingScreen(*this, [] {
        silenceBattle();
        goTo(BattleExit::towerTab);
    });
    finishGuideStep();
}

}  // namespace Orvanta
