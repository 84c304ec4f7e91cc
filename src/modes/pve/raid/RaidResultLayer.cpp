/*
 * Ends a raid or a trial: it gives the prize, shows it step by step, reports and leads back.
 * Trials for experience get a panel that counts the team's experience up, first the stage's and
 * then the VIP extra; the others get a list of rewards or a sum of copper. The steps are chained
 * by callbacks, and each chain ends in allowClosing, which reports before it waits for a tap. The
 * tap reports again and then leaves.
 */
#include "modes/pve/raid/RaidResultLayer.h"

#include "app/title/AntiAddictionUI.h"
#include "battle/ui/BattleExits.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/base/SelfPlay.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/Places.h"
#include "core/layout/ScreenHelpers.h"
#include "core/layout/showChild.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "features/characters/lists/RoleLevelInfoUI.h"
#include "player/items/RewardList.h"
#include "player/money/CurrencyReports.h"
#include "player/notices/RecordNotices.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/getVipExtra.h"
#include "stages/session/CurrentStage.h"
#include "town/hub/UIWorldScene.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {

namespace {

constexpr char kCopperSource[] = "Get_RaidCoin";
constexpr float kLevelUpZOrder = 4000;
constexpr RewardListLook kRewardLook{
    .maxWidth = 560, .boxScale = 0.7f, .cellScale = 1, .gap = 16, .hasTooltips = false};

GameRecord& record() {
    return *GameRecord::getInstance();
}

// The leader is the role in slot 0 of the lineup; an empty slot counts as power 0.
int powerOfLeader(StageType lineup) {
    const CharacterData* leader = record().getCurRoleData(lineup, 0);
    return leader ? leader->getVisualBattlePoint() : 0;
}

// Both power values are the same reading, so the window shows a change of level alone.
TeamLevelUpLayer::Params describe(const TeamRise& rise, StageType lineup) {
    const int power = powerOfLeader(lineup);
    return {.infoBefore = power,
            .infoAfter = power,
            .levelBefore = rise.before.level,
            .levelAfter = rise.after.level};
}

// Grows the node to full size in 0.2 seconds and leaves it for 0.5 more before the next step of
// the chain.
void popUp(Node& node, std::function<void()> then) {
    node.setScale(0.01f);
    node.runAction(
        actions::sequence({actions::scaleTo(0.2f, 1), actions::delay(0.5f), actions::call(std::move(then))}));
}

Node* createVipCopperLine(int extra) {
    Label* level = Label::createWithBMFont("fonts/number_vip.fnt", std::to_string(record().getVipLev()));
    level->setScale(0.3f);
    Label* amount = createOutlinedLabel("+" + std::to_string(extra) + localized("copper"), 24);
    amount->setTextColor({255, 255, 0, 255});

    Node* line = Node::create();
    line->addChild(createSprite("UI/MainScene/topFrame_vipWord.png"));
    line->addChild(level);
    line->addChild(amount);
    applyHorizontalLayout(line);
    return line;
}

}  // namespace

bool RaidResultLayer::init(bool isWin, bool isTrial) {
    m_isTrial = isTrial;
    // Both conditions are needed for the experience panel: a trial for copper goes to the reward
    // layout, as does a team raid.
    if (!(isTrial && currentMode().prize == StageMode::Prize::experience ? _showExpResultInfo()
                                                                         : _showRewardInfo()))
        return false;
    // By now the reward layout has put its copper or items into the record. Experience is added
    // later, by the animation's callbacks.
    m_report.keep();
    letDriverTap();
    if (isWin)
        AudioManager::getInstance()->playBgSound("stageSuccessed", true, true);
    else
        audio_utils::playUISound("stageFailed");
    checkAntiAddiction();
    return true;
}

bool RaidResultLayer::_showExpResultInfo() {
    if (!initResult("UI/GroupPveUI/ExpResultLayer.csb", {bind("roleLevelInfoNode", m_levelPanel)}))
        return false;
    // If the lineup's leader is not among the player's characters, the first role takes his slot
    // before the panel asks for his data. The change is made to the lineup itself.
    if (!record().m_characterDataMap.contains(record().getCurRoleId(StageType::ExpRaid, 0)))
        record().setCurRoleId(record().getFirstRoleId(), StageType::ExpRaid, 0);
    m_levelPanel->setCharacterInfo(record().getCurRoleData(StageType::ExpRaid, 0), RoleLevelNodeType::Result);

    const Vec2 rise(0, 50);
    const auto count = [this] { countExp(currentStageInfo().simpleInfo.teamExp, [this] { giveVipExp(); }); };
    // Starts 50 lower and rises by 50 during the fade, so that the panel ends where the layout put
    // it. Counting begins after the move.
    m_levelPanel->setPosition(m_levelPanel->getPosition() - rise);
    showFadingIn(*m_levelPanel, 0.5f);
    m_levelPanel->runAction(actions::sequence({actions::moveBy(0.5f, rise), actions::call(count)}));
    return true;
}

// The record gets the experience at once; the panel then plays the way from the old state to the
// new. Going from level 10 at 80 percent to level 11 at 30 passes one level. It runs a second time
// for the VIP extra, so both callbacks are set anew before the animation starts.
void RaidResultLayer::countExp(int experience, std::function<void()> then) {
    const TeamRise rise = RecordHelper::getInstance()->changeTeamExp(experience);
    m_levelPanel->m_levelUpCallback = [this, rise](int) {
        celebrateLevel(describe(rise, StageType::ExpRaid));
    };
    m_levelPanel->m_finishCallback = std::move(then);
    m_levelPanel->setAddExpLabelStr(localized("id_Exp_add_%d", experience));
    m_levelPanel->setLevel(rise.before.level);
    m_levelPanel->setIsUpdateExp(true);
    m_levelPanel->levelUpToPercent(rise.after.percent(), rise.levels(), rise.before.percent());
}

void RaidResultLayer::celebrateLevel(const TeamLevelUpLayer::Params& change) {
    audio_utils::playUISound("levelup");
    showWindow(TeamLevelUpLayer::create(change, [this] {
        showVisibleBattlePointChangeEffect(true);
        // Turns the panel's counting on again when the level window calls back.
        m_levelPanel->setIsUpdateExp(true);
    }));
}

// The extra is reckoned from the stage's own experience. Below 1 there is nothing to count, and
// the chain goes straight to its end; otherwise the label pops up and a second count follows.
void RaidResultLayer::giveVipExp() {
    const int extra = getVipExtra(currentStageInfo().simpleInfo.teamExp, &VipInfo::SpExpExtraRatio);
    if (extra < 1) return allowClosing();
    Node* label = nullptr;
    bindChildren(m_rootNode,
                 {bind("vipExpLabel", label),
                  showText("vipExpLabel", localized("id_exp_vip_extra_%d_%d", record().getVipLev(), extra))});
    popUp(*label, [this, extra] { countExp(extra, [this] { allowClosing(); }); });
}

bool RaidResultLayer::_showRewardInfo() {
    Armature* title = nullptr;
    Armature* caption = nullptr;
    if (!initResult(
            "UI/GroupPveUI/GroupResultLayer.csb",
            {bind("rewardListview", m_rewardList), bind("resultArm", title), bind("labelArm", caption)}))
        return false;
    // Hidden so that the title plays alone; giveTeamExp brings teamNode back if there is
    // experience.
    for (const char* later : {"labelArm", "teamNode", "teamInfoNode"}) showChild(*m_rootNode, later, false);
    // The prize is settled here, before the animation, which just reveals it.
    currentMode().prize == StageMode::Prize::copper ? drawCopper() : giveRewards();
    m_rewardList->setVisible(false);
    // Moves the list left by nearly half its width: 240 for a width of 500.
    m_rewardList->setPositionX(m_rewardList->getPositionX() - 0.48f * m_rewardList->getContentSize().width);
    playVictory(*title, [this, caption] {
        audio_utils::playUISound("stageVictoryTreasure");
        playCaption(*caption, "", [this] { revealRewards(); });
    });
    return true;
}

// Draws the copper and pays it together with the VIP extra in one go, while the label starts with
// the drawn sum alone; showCopper adds the extra to it later.
void RaidResultLayer::drawCopper() {
    const SimpleInfo& stage = currentStageInfo().simpleInfo;
    // The two bounds may come in either order: 300 and 100 still draw between 100 and 300.
    m_copper = Random::between(std::min(stage.coinGetMin, stage.coinGetMax),
                               std::max(stage.coinGetMin, stage.coinGetMax));
    m_vipCopper = getVipExtra(m_copper, &VipInfo::SpCoinExtraRatio);
    RecordHelper::getInstance()->changeSilver(m_copper + m_vipCopper);
    bonusCopper(kCopperSource, m_copper);
    m_copperPlace = ChildBinder(m_rootNode).optional<Node*>("coinNode");
    // A layout without the node gets one at the list's place, read before _showRewardInfo moves
    // the list aside.
    if (!m_copperPlace) {
        m_copperPlace = Node::create();
        m_copperPlace->setPosition(m_rewardList->getPosition());
        m_rootNode->addChild(m_copperPlace);
    }
    m_copperPlace->setVisible(true);
    pictureIn(*m_copperPlace, 0.8f, {-40, 0})
        ->setPicture(ConfigDataManager::getInstance()->getItemDataByName("Copper_Coin")->SrcName);
    // That this label exists later tells revealRewards that copper was the prize.
    m_copperLabel = labelIn(*m_copperPlace, {.color = {255, 255, 0}, .position = {40, 0}});
    m_copperLabel->setString(std::to_string(m_copper));
}

void RaidResultLayer::giveRewards() {
    const std::vector<std::string>& rewards = currentStageInfo().completeRewardInfo;
    for (const std::string& reference : rewards) {
        const RewardDataInfo& reward = ConfigDataManager::getInstance()->getRewardInfoMapByName(reference);
        // A reference that the config does not know has no ItemId and is not given.
        if (reward.ItemId.empty()) continue;
        record().getACacheRewards(reference, 1);
        if (reward.Type == ItemType::Currency) bonusCopper(kCopperSource, reward.RewardNum);
    }
    fillRewardList(*m_rewardList, rewards, kRewardLook);
}

void RaidResultLayer::revealRewards() {
    showFadingIn(*m_rewardList, 0.5f);
    const SimpleInfo& stage = currentStageInfo().simpleInfo;
    // The first pass has an experience value of its own.
    const int experience = stageSession().getIsFirstPass() ? stage.firstTeamExp : stage.teamExp;
    if (experience > 0)
        giveTeamExp(experience);
    else
        m_rewardList->setPositionY(m_rewardList->getPositionY() - 30);
    // Waits as long as the list's fade takes.
    runAfter(*this, 0.5f, [this] { m_copperLabel ? showCopper() : allowClosing(); });
}

// The level window appears when at least one level was gained, and gets no callback, because here
// the chain does not wait for it. The line below shows the new level with the experience in either
// case.
void RaidResultLayer::giveTeamExp(int experience) {
    const TeamRise rise = RecordHelper::getInstance()->changeTeamExp(experience);
    if (rise.levels() > 0) {
        audio_utils::playUISound("levelup");
        showWindow(TeamLevelUpLayer::create(describe(rise, StageType::Normal), nullptr), kLevelUpZOrder);
    }
    Node* line = nullptr;
    bindChildren(m_rootNode, {bind("teamNode", line),
                              showText("teamNode/teamLevelLabel",
                                       localized("id_teamLev_%d_%d", rise.after.level, experience))});
    line->setVisible(true);
}

// With 1000 drawn and 200 extra, the label reads 1000 until the VIP line has popped up, then 1200.
// Without an extra the final step runs at once.
void RaidResultLayer::showCopper() {
    const auto show = [this] {
        m_copperLabel->setString(std::to_string(m_copper + m_vipCopper));
        allowClosing();
    };
    if (m_vipCopper == 0) return show();
    Node* line = createVipCopperLine(m_vipCopper);
    line->setPosition(m_copperPlace->getPosition() - Vec2(0, 80));
    m_rootNode->addChild(line);
    popUp(*line, show);
}

void RaidResultLayer::allowClosing() {
    // The tap is awaited from the report's callback on, so the player cannot leave before it.
    m_report._uploadDataToServer(*this, [this] { awaitTap(phoneSize.width / 2); });
}

void RaidResultLayer::onAwaitedTap() {
    stopDriverTap();
    AudioManager::getInstance()->stopAll();
    // Leaving, too, hangs on the report's callback and not on the tap itself.
    m_report._uploadDataToServer(*this, [this] { leave(); });
}

void RaidResultLayer::leave() const {
    closeBattle();
    if (currentMode().prize == StageMode::Prize::copper) audio_utils::playUISound("Goldwin");
    // A trial returns to the tab of trials, a team raid to its hub, for which the background music
    // is marked to be loaded again.
    goTo(m_isTrial ? BattleExit::trialsTab : BattleExit::teamRaidHub);
    if (!m_isTrial) UIWorldScene::setReloadBgMusic();
}

}  // namespace Orvanta
