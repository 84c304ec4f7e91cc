#include "features/activities/missions/achievements/MissionItemTabNode.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "record/types/Mission.h"

namespace Orvanta {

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
    m_rewards.bind(*this);
}

void MissionItemTabNode::setMission(Mission* mission, bool hasGot) {
    AchievementRow::setMission(mission, hasGot);
    m_title->setString(mission->getTitle());
    m_description->setString(mission->getDesc());
    m_progress->setString(
        localized("[]%s[fontColor=0#255#0]%s", localized("jindu"), mission->getProcessDesc()));
    m_rewards.show(mission->rewards);
    showClaimState(mission->isComplete(), hasGot);
}

void MissionItemTabNode::showClaimState(bool isComplete, bool hasGot) {
    const bool canClaim = isComplete && !hasGot;
    m_claimButton->setEnabled(canClaim);
    m_claimButton->setBright(canClaim);
    m_glow->setVisible(canClaim);
    m_statePicture->setVisible(!canClaim);
    m_statePicture->setPicture(hasGot       ? "UI/Common/Yilingqu.png"
                               : isComplete ? "UI/Common/Lingqu.png"
                                            : "UI/Common/Weilingqu.png");
}

}  // namespace Orvanta
