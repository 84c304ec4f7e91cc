/*
 * Fills the panel of one tower floor: its number, recommended power, rewards and tower animation.
 * attach must run before show, as it binds the nodes and gives the reward boxes their name labels.
 * Floors count from 0, and once the player has passed the last one, higher floors borrow its
 * rewards and get their power from a formula.
 */
#include "modes/pve/tower/TowerFloorPanel.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/Places.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

// With 100 entries the last floor is 99; an empty table gives -1.
int lastFloor() {
    return static_cast<int>(ConfigDataManager::getInstance()->m_towerRewardConfigMap.size()) - 1;
}

// Both conditions are needed. With last floor 99 passed, floors 99 and 120 are beyond the top;
// while it is not yet passed, 99 is still an ordinary floor.
bool isBeyondTheTop(int floor) {
    return floor >= lastFloor() && GameRecord::getInstance()->getMaxPassedFloorIdx() >= lastFloor();
}

// Null for a floor that the table lacks, unless it is beyond the top.
const TowerRewardConfig* findFloor(int floor) {
    return findRecord(ConfigDataManager::getInstance()->m_towerRewardConfigMap,
                      isBeyondTheTop(floor) ? lastFloor() : floor);
}

void showReward(ItemBoxWithText& box, const std::string& reward) {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    const ItemDataInfo* item = findRecord(tables.m_itemInfoMap, tables.getRewardInfoMapByName(reward).ItemId);
    auto* name = ChildBinder(&box).g<Label*>("towerName");
    box.getIcon()->setVisible(item);
    name->setVisible(item);
    if (!item) {
        // The boxes are used again for each floor shown, so an empty one must drop the tooltip,
        // colour and frame of the item before.
        box.m_touchCallback = nullptr;
        box.setColorLevelByRarity(0);
        return box.setFrameWithFile("UI/Common/UI_FrameBg6.png");
    }
    box.setIconWithFile(item->SrcName);
    box.setColorLevelByRarity(item->Rarity);
    showTooltipWhileHeld(&box, item);
    name->setString(localized(item->ItemName));
    name->setColor(box.getColorByLevel(-1));
}

}  // namespace

int TowerFloorPanel::getRecommendedPower(int floor) {
    if (!isBeyondTheTop(floor)) return findFloor(floor) ? findFloor(floor)->fight : 0;
    // The power is factor * (floor² + floor + 1): factor 2 and floor 100 give 20202. It is
    // computed in double and capped at INT_MAX, so a high floor can't overflow the int.
    const double factor = getFormulaParam("towerFightScore_b", 1);
    return static_cast<int>(std::min<double>(factor * floor * floor + factor * floor + factor, INT_MAX));
}

void TowerFloorPanel::attach(Node& layout) {
    bindChildren(&layout, {bind("firstReward", m_boxes[0]), bind("secondReward", m_boxes[1]),
                           bind("thirdReward", m_boxes[2]), bind("fourthReward", m_boxes[3]),
                           bindIn("left/floorId", m_floorLabel,
                                  {.fontSize = 25, .color = {0, 255, 0}, .outline = 3, .position = {0, 4}}),
                           bindIn("left/preFight", m_powerLabel,
                                  {.fontSize = 20, .outline = 3, .position = {0, -3}, .maxWidth = 200}),
                           bind("left/ar", m_tower)});
    for (ItemBoxWithText* box : m_boxes) {
        Label* name = createOutlinedLabel("", 20, 3);
        name->setFitArea({140, 30});
        // showReward finds this label by the name "towerName", so the two must agree.
        name->setPosition(0, -70);
        box->addChild(name, 0, "towerName");
    }
}

void TowerFloorPanel::show(int floor) {
    // Players see floors from 1: floor 0 reads as 1. The LL makes the sum long long, so the
    // largest int doesn't overflow.
    m_floorLabel->setString(localized("%dfloor", floor + 1LL));
    m_powerLabel->setString(localized("recommend fight: %d", getRecommendedPower(floor)));
    showRewards(floor);
    // Floor 0 is tested first, so a tower of one floor plays "Xia". Floors above the last play
    // "Zhong".
    m_tower->getAnimation()->play(floor == 0 ? "Xia" : floor == lastFloor() ? "Shang" : "Zhong", -1, 1);
}

void TowerFloorPanel::showRewards(int floor) {
    const TowerRewardConfig* entry = findFloor(floor);
    for (int index = 0; ItemBoxWithText * box : m_boxes) {
        // Boxes without a reward get an empty name and are cleared: with two rewards the third and
        // fourth are, and without an entry all four.
        const std::string* reward = entry ? findRecordAt(entry->rewardIds, index++) : nullptr;
        showReward(*box, reward ? *reward : "");
    }
}

}  // namespace Orvanta
