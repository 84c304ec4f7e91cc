#include "features/activities/missions/achievements/MissionItemNode.h"

#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/widgets/ItemBoxWithText.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/LoadingBar.h"
#include "record/types/Mission.h"

namespace Orvanta {

void MissionItemNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindChildren(this, {
                           bind("titleNode/label", m_title),
                           bind("descNode/label", m_description),
                           bind("LoadingBar", m_bar),
                           bind("rateLabel", m_progress),
                           bind("pointLabel", m_points),
                           bind("getBtn", m_claimButton),
                           bind("getBtnPlate", m_buttonPlate),
                       });
    m_claimButton->addTouchEventListener(
        [this](Ref* sender, Widget::TouchEventType type) { onClaimeBtnPressed(sender, type); });
    m_box = ItemBoxWithText::createForMissionList();
    m_box->setTouchEnabled(false);
    ChildBinder(this).g<Node*>("achBox")->addChild(m_box);
}

void MissionItemNode::setMission(Mission* mission, bool hasGot) {
    constexpr float kDescriptionWidth = 430;
    AchievementRow::setMission(mission, hasGot);
    m_title->setString(mission->getTitle());
    TTFLabelHelper::setShrinkString(m_description, mission->getDesc(), kDescriptionWidth);
    m_bar->setPercent(std::trunc(mission->percent * 100));
    m_progress->setString(mission->getProcessDesc());
    m_box->setIconWithFile(mission->m_iconFile);
    m_points->setString(std::to_string(mission->m_getAchPoint));
    m_claimButton->setTouchEnabled(!hasGot);
    m_claimButton->loadTextureNormal(hasGot ? "UI/Common/Yilingqu.png" : "UI/Common/Lingqu.png");
    m_buttonPlate->setPicture(mission->isComplete() && !hasGot ? "UI/Common/small_gold.png"
                                                               : "UI/Common/small_grey.png");
}

}  // namespace Orvanta
