/*
 * Settles what the boxes of a won stage hold and plays their opening. Both ways in fill m_prizes
 * and the record's cached rewards straight away; the timed steps later only read m_prizes. A
 * normal win drops three boxes and opens one for each star, while a first pass opens a single
 * chest and then shows its prizes one after the other. The steps hold a plain this, so the object
 * has to live as long as actions can run on the panel.
 */
#include "battle/ui/results/RewardBoxes.h"

#include "battle/ui/sweep/SweepSteps.h"
#include "battle/world/files/StageInfo.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/rewardOf.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/base/Chances.h"
#include "core/base/FindRecord.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/ui/ImageView.h"
#include "player/items/ItemBoxWithText.h"
#include "record/GameRecord.h"
#include "stages/MainRoad.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

using namespace actions;

namespace {

constexpr int kBoxCount = 3;
constexpr float kBoxPause = 0.5f;
constexpr float kFirstGreyBoxDelay = 0.2f;

// A reference counts only when it leads to a reward with an item id.
bool isKnown(const std::string& reference) {
    return !reference.empty() && !rewardOf(reference).ItemId.empty();
}

// Empty when the list has nothing there.
std::string drawFrom(const std::vector<std::string>& rewards, const std::vector<float>& weights) {
    // A negative choice is taken as index 0, so the first entry is drawn; if that does not exist
    // or is not known, the result is empty.
    const std::string* drawn = findRecordAt(rewards, std::max(ChooseProbability(weights), 0));
    return drawn && isKnown(*drawn) ? *drawn : "";
}

// Only the modes of chapters have a factor for hard or normal; elsewhere a prize counts once.
int dropFactor() {
    return currentMode().isOfChapters ? DropFactor::of(isHardChosen()).factor : 1;
}

// The box falls into its place and rattles.
Action* prepareEntrance(Node& box) {
    // The box is lifted and made transparent at once, not when the action starts, so it stays
    // unseen during a delay placed before it. The relative move takes back exactly this height.
    constexpr float kDrop = 80;
    box.setPositionY(box.getPositionY() + kDrop);
    box.setOpacity(0);
    // One shake takes 0.3 seconds and four take 1.2, which is longer than the fall and so sets the
    // length of the whole entrance.
    Action* shake = sequence({rotateTo(0.05f, 10), rotateTo(0.1f, -10), rotateTo(0.05f, 0), delay(0.1f)});
    return spawn({fadeIn(0.3f), moveBy(0.2f, {0, -kDrop}), repeat(shake, 4)});
}

void burst(Node& light) {
    light.setVisible(true);
    light.runAction(spawn({fadeOut(0.8f), scaleTo(0.8f, 5)}));
}

enum class IconOf { item, reward };

// Still too small to be seen.
void fillIcon(ItemBoxWithText& icon, const RewardDataInfo& reward, int times, IconOf source) {
    // May be null: the icon then keeps its colour level and shows the reward's own picture.
    const ItemDataInfo* item = findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, reward.ItemId);
    if (item) icon.setColorLevelByRarity(item->Rarity);
    // A known item gives its picture in a normal box; on a first pass it does so only when the
    // reward has no icon of its own.
    const bool isOfItem = item && (source == IconOf::item || reward.ItemIcon.empty());
    icon.setIconWithFile(isOfItem ? item->SrcName : reward.ItemIcon);
    if (reward.Type == ItemType::Currency)
        icon.setItemName(localized(reward.ItemId == "Copper_Coin" ? "%dCopper" : "%dGold", reward.RewardNum));
    else
        icon.setItemName(item ? localized(item->ItemName) : "");
    // A reward of 5 with a factor of 2 shows 10, together with the mark for a doubled prize.
    icon.setInnerNum(reward.RewardNum * times);
    icon.setIsX2(times > 1);
    icon.setVisible(true);
    icon.setScale(0.01f);
}

void playOpeningSound() {
    AudioManager::getInstance()->playSoundEffectOnce("stageVictoryTreasure", true);
}

}  // namespace

// The number is joined to the name, so part("box", 2) looks for "box2".
template <class T>
T* RewardBoxes::part(const char* name, int box) const {
    return ChildBinder(&m_panel).g<T*>(name + std::to_string(box));
}

// An empty reward is still listed, because the place in m_prizes is what ties a prize to its box.
// It is not added to the record.
void RewardBoxes::addPrize(const std::string& reward, int times) {
    m_prizes.push_back({reward, times});
    if (reward.empty()) return;
    for (int i = 0; i < times; ++i) GameRecord::getInstance()->getACacheRewards(reward, 1);
}

void RewardBoxes::_showNormalRewardUI(const SimpleInfo& stage, int stars) {
    // All three lists are drawn from, whatever the stars, and in reverse: box 1 takes from
    // winRewards3 and box 3 from winRewards1. With two stars, the draw from winRewards1 goes
    // unused.
    const std::array drawn{drawFrom(stage.winRewards3, stage.winRewardWeights3),
                           drawFrom(stage.winRewards2, stage.winRewardWeights2),
                           drawFrom(stage.winRewards1, stage.winRewardWeights1)};
    for (int box = 1; box <= kBoxCount; ++box) {
        Node& chest = *part("box", box);
        const float wait = kBoxPause * static_cast<float>(box - 1);
        part("IconUp_", box)->setVisible(false);
        part("ani", box)->setVisible(false);
        // The entrance lasts 1.2 seconds, so the boxes reach openNormalBox after 1.2, 1.7 and 2.2
        // seconds.
        chest.runAction(
            sequence({delay(wait), prepareEntrance(chest), call([this, box] { openNormalBox(box); })}));
        // Boxes are filled in order from the first, so a box beyond the stars has no entry and
        // hasPrize is false for it.
        if (box <= stars) {
            addPrize(drawn[box - 1], dropFactor());
            continue;
        }
        setNodeGray(&chest, true);
        chest.setVisible(false);
        // The first box has a wait of 0 and would show at once; it gets 0.2 seconds instead, the
        // others keep 0.5 and 1.
        chest.runAction(sequence({delay(std::max(wait, kFirstGreyBoxDelay)), show()}));
    }
}

void RewardBoxes::openNormalBox(int box) {
    if (!hasPrize(box)) return;
    part("ani", box)->setVisible(true);
    // The box was earned but its draw gave nothing: its animation shows, without sound or prize.
    if (m_prizes[box - 1].reward.empty()) return;
    playOpeningSound();
    runAfter(m_panel, 0.2f, [this, box] { revealNormalPrize(box); });
}

// The opened picture fades out while the icon grows from its tiny scale to full size in the same
// place of the layout.
void RewardBoxes::revealNormalPrize(int box) {
    auto* chest = part<ImageView>("box", box);
    chest->loadTexture(createStringFromFormat("UI/StageSuccessUI/Win_Box%db.png", box));
    chest->runAction(fadeOut(0.3f));
    burst(*part("openEff", box));
    auto* icon = part<ItemBoxWithText>("IconUp_", box);
    fillIcon(*icon, rewardOf(m_prizes[box - 1].reward), m_prizes[box - 1].times, IconOf::item);
    icon->runAction(scaleTo(0.2f, 1));
}

// Unknown rewards are left out rather than listed as empty, so the prizes shown have no gaps
// between them.
void RewardBoxes::_showFirstPassRewardUI(const SimpleInfo& stage) {
    for (const std::string& reward : stage.getFirstWinPrizes())
        if (isKnown(reward)) addPrize(reward, 1);
    for (int box = 1; box <= kBoxCount; ++box) part("IconUp_", box)->setVisible(false);
    centrePrizes();
    Node& chest = *ChildBinder(&m_panel).g<Node*>("Box");
    chest.runAction(sequence({prepareEntrance(chest), delay(0.2f), call([this] { openFirstPassChest(); })}));
}

// The layout has room for three.
void RewardBoxes::centrePrizes() {
    if (m_prizes.empty()) return;
    // With icons at 100, 200 and 300 and two prizes, the shift is (300 - 200) / 2 = 50, which puts
    // them at 150 and 250. A single prize moves by 100 to the middle, and three stay where they
    // are.
    const int last = static_cast<int>(m_prizes.size());
    const float shift =
        (part("IconUp_", kBoxCount)->getPositionX() - part("IconUp_", last)->getPositionX()) / 2;
    for (int box = 1; box <= last; ++box)
        for (const char* name : {"IconUp_", "boxAni", "open_arm_"})
            part(name, box)->setPositionX(part(name, box)->getPositionX() + shift);
}

void RewardBoxes::openFirstPassChest() {
    burst(*ChildBinder(&m_panel).g<Node*>("Win_Openbox"));
    auto* lid = ChildBinder(&m_panel).g<Armature*>("box_arm");
    lid->getAnimation()->play("Shouci1");
    setAllCOE(lid);
    lid->runAction(fadeOut(0.5f));
    ChildBinder(&m_panel).g<Node*>("Box")->runAction(fadeOut(0.5f));
    ChildBinder(&m_panel).g<Node*>("winAni")->setVisible(false);
    _showFirstRewardBox(1);
}

void RewardBoxes::_showFirstRewardBox(int box) {
    if (!hasPrize(box)) return;
    part("boxAni", box)->setVisible(true);
    auto* flash = part<Armature>("open_arm_", box);
    flash->setVisible(true);
    playOnceAndRemove(*flash, "Shouci2");
    auto* icon = part<ItemBoxWithText>("IconUp_", box);
    fillIcon(*icon, rewardOf(m_prizes[box - 1].reward), 1, IconOf::reward);
    icon->runAction(
        sequence({delay(0.2f), scaleTo(0.2f, 1), call([this, box] { _showFirstRewardBox(box + 1); })}));
    playOpeningSound();
}

}  // namespace Orvanta
