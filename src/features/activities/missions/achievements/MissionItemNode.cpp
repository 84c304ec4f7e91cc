#include "features/activities/missions/achievements/MissionItemNode.h"

#include "core/labels/OutlinedLabels.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/Places.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/LoadingBar.h"
#include "player/items/ItemBoxWithText.h"
#include "record/types/Mission.h"

namespace Orvanta {

void MissionItemNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindChildren(this,
                 {
                     bindIn("titleNode", m_title, {.fontSize = 30, .color = {255, 255, 0}, .outline = 4}),
                     bindIn("descNode", m_description, {.fontSize = 20, .outline = 3}),
                     bind("LoadingBar", m_bar),
                     bindOptional("rateLabel", m_progress),
                     bindOptional("pointLabel", m_points),
                     bind("getBtn", m_claimButton),
                     bindOptional("getBtnPlate", m_buttonPlate),
                 });
    if (!m_progress) {
        m_progress = createOutlinedLabel("", 22, 3);
        m_progress->setPosition(m_bar->getPosition());
        m_progress->setScale(0.9f);
        addChild(m_progress);
    }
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
    m_box->setInnerNum(mission->m_getAchPoint);
    if (m_points) m_points->setString(std::to_string(mission->m_getAchPoint));
    m_claimButton->setTouchEnabled(!hasGot);
    m_claimButton->loadTextureNormal(hasGot ? "UI/Common/Yilingqu.png" : "UI/Common/Lingqu.png");
    if (m_buttonPlate)
        m_buttonPlate->setPicture(mission->isComplete() && !hasGot ? "UI/Common/small_gold.png"
                                                                   : "UI/Common/small_grey.png");
}

}  // namespace Orvanta
