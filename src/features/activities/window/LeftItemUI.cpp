#include "features/activities/window/LeftItemUI.h"

#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "engine/armature/Armature.h"
#include "engine/events/Touch.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/text/Label.h"
#include "features/activities/activities/ActivityTimeTexts.h"
#include "features/activities/window/ActivityWidgets.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

constexpr float kGap = 4;
constexpr float kNameWidth = 136;
constexpr float kLongestTapWay = 10;
constexpr std::size_t kShortestPath = 5;

}  // namespace

bool LeftItemUI::init(const ActivityInfo* activity) {
    Node* layout = Widget::init() ? layout_loader::load("UI/ActivityUI/activityLabelNode.csb") : nullptr;
    if (!layout) return false;
    m_activity = activity;
    const ActivityBasicInfo& basic = m_activity->basic;
    Node* background = nullptr;
    Label* name = nullptr;
    Armature* frame = nullptr;
    bindChildren(layout, {
                             bind("labelBg_1", background),
                             bind("nameLabel", name),
                             bind("arm_bg", frame),
                             showIf("arm_here", false),
                             showText("timeLabel", getTimeLabelDesc(&*m_activity)),
                             showPicture("iconBoxBg_2", basic.icon.size() >= kShortestPath ? basic.icon : ""),
                         });
    const Size size = background->getBoundingBox().size;
    setContentSize({size.width, size.height + kGap});
    setName(basic.id);
    layout->setPosition(size.width / 2, (size.height + kGap) / 2);
    addChild(layout);
    TTFLabelHelper::setShrinkString(name, localized(basic.title), kNameWidth);
    frame->getAnimation()->play("Xuanzhong2");
    frame->getAnimation()->gotoAndPause(0);
    m_selectionFrame = frame;
    showSelect(false);
    NoticeManager::getInstance()->registerNode("notice_ac_" + basic.id, this);
    listenForTaps();
    return true;
}

// A finger that has travelled scrolls the list.
void LeftItemUI::listenForTaps() {
    setTouchEnabled(true);
    setSwallowTouches(false);
    addTouchEventListener([this](Ref*, TouchEventType type) {
        if (type != TouchEventType::ended || !m_callback) return;
        if (getTouchBeganPosition().distance(getTouchEndPosition()) <= kLongestTapWay) m_callback(m_activity);
    });
}

}  // namespace Orvanta
