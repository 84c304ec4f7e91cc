#include "features/activities/missions/daily/DayMissionItemNode.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/files/ResourceFiles.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/Places.h"
#include "core/windows/CommonAlerts.h"
#include "engine/text/Label.h"
#include "features/activities/missions/DayMissionManager.h"
#include "player/items/RewardNotices.h"
#include "server/functions/WebServersActivities.h"
#include "server/transport/ReturnCodes.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

void markClaimed(Mission& mission) {
    // After a lost answer the record has it already.
    if (!std::exchange(mission.m_isClaimed, true))
        DayMissionManager::getInstance()->addVitality(mission.vitality);
    NoticeManager::getInstance()->hadClaimDM(mission.id);
}

}  // namespace

void DayMissionItemNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindChildren(this,
                 {
                     bindIn("titleNode", m_title, {.fontSize = 30, .color = {255, 255, 0}, .outline = 4}),
                     bindIn("descNode", m_description, {.fontSize = 20, .outline = 3}),
                     bindIn("vitalityNode", m_vitality, {.fontSize = 18, .color = {0, 255, 0}}),
                     bind("getBtn", m_button),
                     bindOptional("rate-label", m_progress),
                     bindOptional("img_claim", m_stamp),
                 });
    m_button->addTouchEventListener(
        [this](Ref* sender, Widget::TouchEventType type) { onClaimeBtnPressed(sender, type); });
    m_rewards.bind(*this);
}

void DayMissionItemNode::setMission(Mission* mission, bool hasGot) {
    MissionRow::setMission(mission, hasGot);
    showTexts(*mission);
    m_rewards.show(mission->rewards);
    showButton(mission->isComplete(), hasGot);
}

void DayMissionItemNode::showTexts(Mission& mission) {
    m_title->setString(mission.getTitle());
    m_vitality->setString(localized("get %d vitality", mission.vitality));
    if (!m_progress)
        return m_description->setString("[]" + mission.getDesc() + "[fontColor=255#225#0](" +
                                        mission.getProcessDesc() + ")");
    m_description->setDefaultFontColor({255, 255, 0});
    m_description->setString(mission.getDesc());
    m_progress->setString(mission.getProcessDesc());
}

void DayMissionItemNode::showButton(bool isComplete, bool hasGot) {
    const ChildBinder children(this);
    const bool canClaim = isComplete && !hasGot;
    m_button->setEnabled(!hasGot);
    m_button->setBright(!hasGot);
    children.g<Node*>("getBtn/got")->setVisible(hasGot);
    children.g<Node*>("getBtn/armGet")->setVisible(canClaim);
    children.g<Node*>("getBtn/navTo")->setVisible(!isComplete && !hasGot);
    children.g<Node*>("blackLayer")->setVisible(hasGot);
    if (m_stamp) m_stamp->setVisible(canClaim);
}

Mission* DayMissionItemNode::findMission() const {
    return DayMissionManager::getInstance()->getDayMissionRecordByKey(getMissionKey().id);
}

void DayMissionItemNode::navTo() {
    const Mission* mission = findMission();
    if (const auto callback = m_navCallback; callback && mission) callback(*mission);
}

void DayMissionItemNode::onClaimeBtnPressed(Ref*, Widget::TouchEventType type) {
    Mission* mission = findMission();
    if (type != Widget::TouchEventType::ended || !mission || mission->m_isClaimed) return;
    if (!mission->isComplete()) return navTo();
    audio_utils::playUISound("ach_reward");
    isOfflineVer() ? claimOffline(*mission) : claimOnline();
}

void DayMissionItemNode::claimOffline(Mission& mission) {
    const RefPtr<DayMissionItemNode> held(this);
    markClaimed(mission);
    grantRewards(mission.rewards);
    if (const ClaimedCallback callback = m_claimedCallback) callback(this, mission.rewards);
}

void DayMissionItemNode::claimOnline() {
    const std::string id = getMissionKey().id;
    WebServersActivities::getDayMissionReward(
        id, [row = RefPtr(this), id, callback = m_claimedCallback](const std::string& code) {
            if (code == ReturnCodes::RET_OK) return row->onClaimed(id, callback);
            showNotice(ReturnCodes::getErrorCodeDesc(code));
        });
}

void DayMissionItemNode::onClaimed(const std::string& id, const ClaimedCallback& callback) {
    Mission* mission = DayMissionManager::getInstance()->getDayMissionRecordByKey(id);
    if (!mission) return;
    audio_utils::playUISound("dm_claimSuccess");
    markClaimed(*mission);
    DayMissionManager::getInstance()->hadClaimedMission(id);
    showRewards(mission->rewards);
    if (callback) callback(this, mission->rewards);
}

}  // namespace Orvanta
