#include "features/activities/window/RightItemUI.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "engine/text/Label.h"
#include "features/activities/activities/ActivityTimeTexts.h"
#include "features/activities/window/RewardUI.h"

namespace Orvanta {

namespace {

constexpr float kWidth = 400;
constexpr float kMargin = 10;
const Color4B kInk(63, 54, 20, 255);

Label* createHeading(const char* key) {
    Label* heading = TTFLabelHelper::create(localized(key), 25, TextAlign::start, 0);
    heading->enableOutline({0, 0, 0, 255}, 3);
    heading->setAdditionalKerning(-1);
    return heading;
}

}  // namespace

bool RightItemUI::init() {
    m_reward = Widget::init() ? RewardUI::create() : nullptr;
    if (!m_reward) return false;
    setContentSize({kWidth, kMargin});
    m_timeLabel = TTFLabelHelper::create("", 20, TextAlign::start, 0);
    m_timeLabel->setTextColor(kInk);
    m_descLabel = OrvantaRichLabel::create("", TTFLabelHelper::getFontname(), 20, 560);
    m_descLabel->setAlignmentH(TextAlign::start);
    m_descLabel->setDefaultFontColor(kInk.rgb());
    m_holder = Node::create();
    addChild(m_holder);
    for (Node* line : std::initializer_list<Node*>{createHeading("ActivityTime"), m_timeLabel,
                                                   createHeading("ActivityContent"), m_descLabel, m_reward}) {
        line->setAnchorPoint({0, 1});
        m_holder->addChild(line);
    }
    return true;
}

void RightItemUI::setActivity(const ActivityRef& activity) {
    if (activity.id().empty()) return;
    m_activity = activity;
    m_timeLabel->setString(getActivityPeriodDesc(&*activity));
    m_descLabel->setString(localized(activity->basic.desc));
    m_reward->setActivity(activity, 0);
    layOutDownwards();
}

void RightItemUI::layOutDownwards() {
    float height = 0;
    for (const auto& line : m_holder->getChildren()) {
        line->setPosition(kMargin, -height);
        if (line->isVisible()) height += line->getBoundingBox().size.height + kMargin;
    }
    setContentSize({kWidth, height});
    m_holder->setPositionY(height);
}

}  // namespace Orvanta
