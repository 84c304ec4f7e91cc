/*
 * Puts a mission's rewards into boxes that belong to its row. bind must come before show: it finds
 * the boxes and saves their layout places, from which show works out each position anew, so a
 * reused row does not drift.
 */
#include "features/activities/missions/MissionRewardGrid.h"

#include "config/ConfigDataManager.h"
#include "core/layout/ChildBinder.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"

namespace Orvanta {
namespace {

void showReward(ItemBoxWithText& box, const std::string& reference) {
    box.m_longPressTime = 0;
    box.setTouchEnabled(true);
    if (showRewardInBox(box, reference, 1)) return box.setItemName("");
    // The box may have shown another reward before, so its callback and number are cleared.
    box.m_touchCallback = nullptr;
    box.setInnerNum(0);
    box.setIconWithFile(ConfigDataManager::getInstance()->getRewardInfoMapByName(reference).ItemIcon);
}

}  // namespace

void MissionRewardGrid::bind(Node& row) {
    for (std::size_t i = 0; i < m_boxes.size(); ++i) {
        m_boxes[i] = ChildBinder(&row).g<ItemBoxWithText*>("r" + std::to_string(i + 1) + "-ib");
        m_places[i] = m_boxes[i]->getPosition();
    }
}

void MissionRewardGrid::show(const std::vector<std::string>& rewards) {
    // With corners (0, 100) and (100, 0) the middle is (50, 50): one reward stands there, two keep
    // x at 0 and 100 with y at 50.
    const Vec2 middle = (m_places.front() + m_places.back()) / 2;
    for (std::size_t i = 0; i < m_boxes.size(); ++i) {
        ItemBoxWithText& box = *m_boxes[i];
        box.setVisible(i < rewards.size());
        if (i >= rewards.size()) continue;
        box.setPosition(rewards.size() == 1 ? middle.x : m_places[i].x,
                        rewards.size() <= 2 ? middle.y : m_places[i].y);
        showReward(box, rewards[i]);
    }
}

}  // namespace Orvanta
