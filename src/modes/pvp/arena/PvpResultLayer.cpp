/*
 * Shows how an arena fight ended and leads back to the arena. init starts the title, lets the two
 * number texts fade in late and installs the touch that leaves. The numbers themselves come from
 * the caller afterwards, through the refresh methods and checkRankReward.
 */
#include "modes/pvp/arena/PvpResultLayer.h"

#include "battle/ui/BattleExits.h"
#include "core/audio/audio_utils.h"
#include "core/base/SelfPlay.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "modes/pvp/arena/RankRewardLayer.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

// Each title needs two movements in the armature: "Edp_Shengli", for one, is followed by
// "Edp_Shengli_Continue".
void playTitle(Armature& title, const std::string& movement) {
    title.setVisible(true);
    playThen(title, movement, movement + "_Continue");
}

void fadeInLate(Node& node) {
    setAllCOE(&node);
    node.setVisible(true);
    // Transparent before the actions start, so nothing shows during the delay of 1.5 seconds; the
    // fade is complete after 2.2.
    node.setOpacity(0);
    node.runAction(actions::sequence({actions::delay(1.5f), actions::fadeIn(0.7f)}));
}

}  // namespace

bool PvpResultLayer::init(bool isWin) {
    Armature* title = nullptr;
    if (!initWithLayout("UI/PvpLayer/PvpResultNode.csb", {bind("resultArm", title)})) return false;
    m_rootNode->setPosition(kDesignSize.width / 2, kDesignSize.height / 2);

    playTitle(*title, isWin ? "Edp_Shengli" : "Edp_Shibai");
    const ChildBinder children(m_rootNode);
    children.g<Node*>("rewardIcon")->setVisible(true);
    for (const char* name : {"rewardNumberText", "rankNumberText"}) fadeInLate(*children.g<Node*>(name));
    leaveOnTouch();
    letDriverTap();
    return true;
}

void PvpResultLayer::leaveOnTouch() {
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](Touch*, Event*) {
        stopDriverTap();
        // Only the first touch starts the exit; later ones are still taken but do nothing more.
        if (!std::exchange(m_isLeaving, true)) leaveForArena(*this);
        return true;
    };
    events().addListener(listener, m_rootNode);
}

void PvpResultLayer::leaveForArena(Node& host) {
    leaveBehindLoadingScreen(host, [] {
        // The battle is closed before the arena is entered, and both wait for the loading screen's
        // callback.
        closeBattle();
        goTo(BattleExit::arena);
    });
}

void PvpResultLayer::refreshRankLabel(int before, int after) {
    bindChildren(m_rootNode, {showText("rankNumberText", describeNewRank(before, after))});
    // A smaller number is a better rank: 120 to 100 plays the sound, 100 to 120 or no change
    // doesn't.
    if (after < before) audio_utils::playRankUpSound(before, after);
}

void PvpResultLayer::refreshRewardLabel(int count) {
    bindChildren(m_rootNode, {showText("rewardNumberText", std::to_string(count))});
}

void PvpResultLayer::checkRankReward(int before, int after, int highest, int addGold) {
    // Pays only if the new rank equals or beats highest: with highest at 80, a rank of 90 returns
    // here, while 80 or 70 goes on.
    if (highest < after || addGold <= 0) return;
    showWindow(RankRewardLayer::create(before, after, addGold));
    // The window only displays the gold, so it is credited here; each call that gets this far pays
    // again.
    GameRecord::getInstance()->addGoldCoin(addGold);
}

}  // namespace Orvanta
