/*
 * Plays the rounds of a sweep back over time. refreshData copies the result and shows the first
 * round at once; with several rounds, update adds the others one pause apart until showEnd brings
 * up the button and the countdown. A tap on that button or the end of the countdown leads to
 * giveRewards, which announces the rewards, closes the window and calls closeHandler.
 * m_isAddingRounds and the visibility of m_autoGetLabel tell update what is under way. init has to
 * succeed before refreshData, which uses the nodes bound there.
 */
#include "battle/ui/sweep/FightSweepUI.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "battle/ui/sweep/FightLineRewardsNode.h"
#include "config/LocaleManager.h"
#include "config/tables/ParameterTables.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/NodeHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/armature/Armature.h"
#include "engine/ui/ListView.h"
#include "player/notices/RecordViews.h"

namespace Orvanta {
namespace {

const FollowsRecord<FightSweepUI> kStays([](FightSweepUI&) {});

constexpr float kRoundPause = 0.5f;
constexpr float kHastyRoundPause = 0.001f;
constexpr int kMostToasts = 5;

}  // namespace

bool FightSweepUI::init() {
    const bool isBuilt =
        initWithLayout("UI/Sweep/FightSweepUI.csb", {
                                                        bind("get-bwl", m_getRewardBtn),
                                                        bind("sweep-title-arm", m_titleArmature),
                                                        bind("sweep-title-bg-arm", m_titleBgArmature),
                                                        bind("rewards-list", m_rewardsList),
                                                        bind("auto-get-richlabel", m_autoGetLabel),
                                                        onTap("get-bwl", [this] { giveRewards(); }),
                                                    });
    if (!isBuilt) return false;
    m_autoGetLabel->setVisible(false);
    m_autoGetTime = getFormulaParam("sweepWaitTime", 1);
    m_getRewardBtn->setBtnLabelString(localized("GetReward"));
    m_getRewardBtn->setColorType(ButtonWithLabel::ColorType::red);
    m_getRewardBtn->setVisible(false);
    // A tap on the list hurries the rounds, too.
    m_rewardsList->setSwallowTouches(false);
    // A tap hurries only while rounds are still being added. The pause already running ends first,
    // so up to 0.5 s can pass before the rounds speed up.
    swallowAllTouchEvent([this] { m_isFastForward = m_isAddingRounds; });
    scheduleUpdate();
    setInOutMode(InOutType::Fade, 0.14f);
    return true;
}

void FightSweepUI::refreshData(const DataParam& data) {
    m_data = data;
    // Keeps updateRounds from indexing past the rounds at hand: a count of 10 with 7 rounds
    // becomes 7.
    m_data.roundCount = std::min(data.roundCount, static_cast<int>(data.rounds.size()));
    m_rewardsList->removeAllItems();
    m_shownRounds = 0;
    if (!data.rounds.empty()) addRoundLine();
    m_titleBgArmature->setVisible(false);
    m_isAddingRounds = m_data.roundCount > 1;
    if (m_isAddingRounds) {
        m_getRewardBtn->setVisible(false);
        m_roundDelay = kRoundPause;
        m_titleArmature->getAnimation()->play("Saodanging");
        return;
    }
    for (Node* node : std::initializer_list<Node*>{m_getRewardBtn, m_autoGetLabel})
        node->setPositionY(node->getPositionY() + 100);
    m_rewardsList->setPositionY(m_rewardsList->getPositionY() - 50);
    if (Node* backdrop = m_rootNode->getChildByName("ten-sweep-bg")) backdrop->setVisible(false);
    showEnd();
}

void FightSweepUI::addRoundLine() {
    const DataOneParam& round = m_data.rounds[m_shownRounds++];
    FightLineRewardsNode* line = FightLineRewardsNode::create();
    if (!line) return;
    // m_shownRounds has already moved on, so the first of ten lines gets 1, while a lone round
    // gets 0.
    line->setTitle(m_data.roundCount > 1 ? m_shownRounds : 0);
    line->setRewards(round.rewards, round.copper, round.teamExp, m_data.dropFactor);
    showFadingIn(*line, 0.15f);
    m_rewardsList->pushBackCustomItem(line);
}

// Showing the label is also what lets update start the countdown.
void FightSweepUI::showEnd() {
    m_isAddingRounds = false;
    m_getRewardBtn->setVisible(true);
    m_autoGetLabel->setVisible(true);
    m_titleArmature->getAnimation()->play("Saodangwan");
}

void FightSweepUI::update(float dt) {
    // The countdown waits until the lock has dropped below 0, the same test that giveRewards
    // makes.
    if (m_touchLockTime >= 0)
        m_touchLockTime -= dt;
    else if (m_autoGetLabel->isVisible())
        updateAutoGet(dt);
    if (m_isAddingRounds) updateRounds(dt);
}

void FightSweepUI::updateRounds(float dt) {
    m_roundDelay -= dt;
    if (m_roundDelay > 0) return;
    // Set afresh rather than added to, so one update adds at most one round, even at the hasty
    // pause.
    m_roundDelay = m_isFastForward ? kHastyRoundPause : kRoundPause;
    addRoundLine();
    m_rewardsList->refreshView();
    m_rewardsList->scrollToBottom(0.1f, true);
    if (m_shownRounds >= m_data.roundCount) showEnd();
}

void FightSweepUI::updateAutoGet(float dt) {
    m_autoGetTime = std::max(m_autoGetTime - dt, 0.0f);
    m_autoGetLabel->setString(localized("id_mhzdhd_%d", std::lround(m_autoGetTime)));
    // While giveRewards refuses because the window isn't on top, the time stays at 0 and each
    // update tries again.
    if (m_autoGetTime <= 0) giveRewards();
}

void FightSweepUI::giveRewards() {
    // The exchange comes last, so a refused try doesn't use up the one permission. Once it is
    // used, a tap and the countdown can't both hand out the rewards.
    if (m_touchLockTime >= 0 || !isOnTop() || !std::exchange(m_canAutoGet, false)) return;
    // A reward that came in three rounds is announced once, and the toasts follow the order of the
    // strings, not of the rounds.
    std::set<std::string> rewards;
    for (const DataOneParam& round : m_data.rounds)
        rewards.insert(round.rewards.begin(), round.rewards.end());
    int shown = 0;
    for (const std::string& reward : rewards)
        if (shown++ < kMostToasts) OverlapHint::showGetRewards("", reward, 1);
    closeWindow();
    if (closeHandler) closeHandler();
}

}  // namespace Orvanta
