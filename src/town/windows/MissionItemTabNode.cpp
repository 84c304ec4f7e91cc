/*
 * Shows one achievement in a list row and carries a tap on its button through to the claimed
 * reward. Filling the row keeps only the mission's type, and the record is looked up again by that
 * type when the button is tapped and when the server answers. A static pointer to the claiming
 * row, shared by all rows, blocks further claims until the answer comes or that row leaves the
 * scene or is destroyed. The layout must be loaded before a mission is set, because the boxes and
 * their places come from it.
 */
#include "town/windows/MissionItemTabNode.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/files/ResourceFiles.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/lists/RewardList.h"
#include "core/widgets/ItemBoxWithText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "features/activities/missions/MissionManager.h"
#include "record/GameRecord.h"
#include "server/WebServers.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

Mission* findAchievement(int type) {
    return findRecord(MissionManager::getInstance()->m_allAchievementMap, type);
}

// A row can be filled more than once, so the fallback branch also clears the callback and the
// number that an earlier reward may have left on the box. It then shows just the icon from the
// reward table.
void showReward(ItemBoxWithText& box, const std::string& reference) {
    box.m_longPressTime = 0;
    box.setTouchEnabled(true);
    if (showRewardInBox(box, reference, 1)) return box.setItemName("");
    box.m_touchCallback = nullptr;
    box.setInnerNum(0);
    box.setIconWithFile(ConfigDataManager::getInstance()->getRewardInfoMapByName(reference).ItemIcon);
}

}  // namespace

void MissionItemTabNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindChildren(this, {
                           bind("title-label", m_title),
                           bind("desc-label", m_description),
                           bind("rate-richlabel", m_progress),
                           bind("getBtn", m_claimButton),
                           bind("get-sprite", m_statePicture),
                           bind("get-arm", m_glow),
                       });
    m_claimButton->addTouchEventListener(
        [this](Ref* sender, Widget::TouchEventType type) { onClaimeBtnPressed(sender, type); });
    for (std::size_t i = 0; i < m_boxes.size(); ++i) {
        m_boxes[i] = ChildBinder(this).g<ItemBoxWithText*>("r" + std::to_string(i + 1) + "-ib");
        // The place is kept before any reward is shown, since showRewards moves the boxes and
        // needs the original spots to put them back.
        m_boxPlaces[i] = m_boxes[i]->getPosition();
    }
}

// Without this, a claim that gets no answer would keep the buttons of all other rows dead after
// this one has gone.
void MissionItemTabNode::onExit() {
    giveUpClaim();
    Node::onExit();
}

void MissionItemTabNode::giveUpClaim() {
    // Only the row's own claim is dropped; one begun by another row in the meantime stays in
    // force.
    if (s_claimingRow == this) s_claimingRow = nullptr;
}

void MissionItemTabNode::setMission(Mission* mission, bool hasGot) {
    m_missionType = mission->m_type;
    m_hasGot = hasGot;
    m_title->setString(mission->getTitle());
    m_description->setString(mission->getDesc());
    m_progress->setString("[]" + localized("jindu") + "[fontColor=0#255#0]" + mission->getProcessDesc());
    showRewards(mission->rewards);
    showClaimState(mission->isComplete());
    showStamp(mission->isComplete());
}

// One or two stand in the middle of the grid.
void MissionItemTabNode::showRewards(const std::vector<std::string>& rewards) {
    // Halfway between the first and the last box, which is the centre of the grid. A single reward
    // takes both coordinates from it, two keep their own columns and take only its height, and
    // three or four stay where the layout has them.
    const Vec2 middle = (m_boxPlaces.front() + m_boxPlaces.back()) / 2;
    for (std::size_t i = 0; i < m_boxes.size(); ++i) {
        ItemBoxWithText& box = *m_boxes[i];
        box.setVisible(i < rewards.size());
        if (i >= rewards.size()) continue;
        box.setPosition(rewards.size() == 1 ? middle.x : m_boxPlaces[i].x,
                        rewards.size() <= 2 ? middle.y : m_boxPlaces[i].y);
        showReward(box, rewards[i]);
    }
}

// The button and its glow go together, and the state picture takes their place whenever there is
// nothing to claim.
void MissionItemTabNode::showClaimState(bool isComplete) {
    const bool canClaim = isComplete && !m_hasGot;
    m_claimButton->setEnabled(canClaim);
    m_claimButton->setBright(canClaim);
    m_glow->setVisible(canClaim);
    m_statePicture->setVisible(!canClaim);
    m_statePicture->setPicture(m_hasGot     ? "UI/Common/Yilingqu.png"
                               : isComplete ? "UI/Common/Lingqu.png"
                                            : "UI/Common/Weilingqu.png");
}

void MissionItemTabNode::showStamp(bool isComplete) {
    if (Node* cover = getChildByName("blackLayer")) {
        cover->setLocalZOrder(100);
        cover->setVisible(m_hasGot);
    }
    auto* stamp = getChild<Sprite>("img_claim");
    if (!stamp) return;
    stamp->setLocalZOrder(105);
    stamp->setVisible(m_hasGot || isComplete);
    stamp->setPicture(getLocaleResPathFile(m_hasGot ? "UI_Stamp1.png" : "UI_Stamp2.png"));
}

void MissionItemTabNode::onClaimeBtnPressed(Ref*, Widget::TouchEventType type) {
    if (type != Widget::TouchEventType::ended || s_claimingRow || m_hasGot) return;
    const Mission* mission = findAchievement(m_missionType);
    // The record may have changed since the row was filled, so completeness and the claimed mark
    // are read afresh. The mark also stops a second claim while m_hasGot is still false.
    if (!mission || !mission->isComplete() || mission->m_isClaimed) return;
    audio_utils::playUISound("ach_reward");
    s_claimingRow = this;
    // The RefPtr keeps the row alive until the answer arrives, even if the list has dropped it.
    // The type is captured by value because setMission may give the row another mission before
    // then.
    WebServers::getAchievementReward(m_missionType, [row = RefPtr(this), tapped = m_missionType](
                                                        const std::string&) { row->onClaimed(tapped); });
}

void MissionItemTabNode::onClaimed(int type) {
    // Comes before the lookup, so that the claim is released even when the mission is no longer
    // found.
    giveUpClaim();
    Mission* mission = findAchievement(type);
    if (!mission) return;
    mission->m_isClaimed = true;
    MissionManager::getInstance()->m_totalAchPoint += mission->m_getAchPoint;
    // A copy, so that the loop and the callback below don't depend on what the notice manager does
    // to the mission.
    const std::vector<std::string> rewards = mission->rewards;
    NoticeManager::getInstance()->hadClaimAch(type);
    for (const std::string& reward : rewards) {
        if (!ConfigDataManager::getInstance()->getRewardInfoMapByName(reward).ItemId.empty())
            OverlapHint::showGetRewards(localized("get rewards"), reward, 1);
    }
    // Called through a local copy: the callback may replace or clear m_claimedCallback without
    // destroying the function that is running.
    if (const auto callback = m_claimedCallback) callback(this, rewards);
    GameRecord::getInstance()->save();
}

}  // namespace Orvanta
