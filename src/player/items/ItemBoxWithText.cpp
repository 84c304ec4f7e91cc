/*
 * Turns raw touches on an item box into began, ended, click and long-press events for one
 * callback. initAfterCSBLoaded binds the parts of the layout and starts update. m_pressTime
 * carries the state of a touch: below zero no finger is followed, from zero on it counts how long
 * the finger has been down. onTouchBegan sets it to zero, update raises it, and endTouch or onExit
 * puts it back to -1.
 */
#include "player/items/ItemBoxWithText.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/widgets/StarInfoNode.h"
#include "engine/events/Touch.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"

namespace Orvanta {
namespace {

OrvantaRichLabel* createNameLabel(float fontSize, const Vec2& anchor, const Vec2& position) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", fontSize, 0);
    label->setDefaultOutLineSize(2);
    label->setAnchorPoint(anchor);
    label->setPosition(position);
    return label;
}

}  // namespace

// A touch that begins on a box still reaches what lies behind it, such as the list that holds it.
bool ItemBoxWithText::init() {
    if (!Widget::init()) return false;
    inheritGlobalZOrder();
    setSwallowTouches(false);
    setTouchEnabled(true);
    return true;
}

void ItemBoxWithText::initAfterCSBLoaded() {
    // A second pass would add another listener, more stars and more labels.
    if (m_isCsbInited) return;
    OVUIProtocol::initAfterCSBLoaded();
    m_outLabel = TTFLabelHelper::convertTextToLabelInCSB(getChildByName("TextOut"), 0);
    bindChildren(this, {bind("Bg", m_bg), bind("Icon", m_icon), bindOptional("Frame", m_frame),
                        bindOptional("TextIn", m_innerLabel), bindOptional("perLabel", m_perLabel),
                        bindOptional("lv-label", m_lvLabel), bindOptional("lv-bg", m_lvBg),
                        bindOptional("equipedEffect", m_equipedMark), bindOptional("getEffect", m_getEffect),
                        bindOptional("caiIcon", m_caiIcon), bindOptional("CheckedEffect", m_checkedEffect),
                        bindOptional("HereNode/Here", m_hereArmature), bindOptional("hpNode", m_hpNode),
                        bindOptional("spotNode", m_spotNode), bindOptional("redBtn", m_redBtn)});

    setShowLvLabel(false);
    if (m_hpNode) m_hpNode->setVisible(false);
    if (m_spotNode) m_spotNode->setLocalZOrder(10000);
    if (m_redBtn) {
        m_redBtn->addClickEventListener([this](Ref*) {
            splitItemNum(-1);
            if (const auto callback = m_splitChangedCallback) callback();
        });
    }
    createStars();
    const Size size = m_bg->getContentSize();
    // Must precede createNameLabels, which measures the box itself when there is no frame.
    setContentSize({size.width * m_bg->getScaleX(), size.height * m_bg->getScaleY()});
    createNameLabels();
    scheduleUpdate();
}

void ItemBoxWithText::createStars() {
    Node* place = getChildByName("StarNode");
    if (!place) return;
    m_starNode = StarInfoNode::create(2);
    m_starNode->setScale(0.8f);
    m_starNode->setVisible(false);
    place->addChild(m_starNode);
}

void ItemBoxWithText::createNameLabels() {
    Node& ground = m_frame ? *m_frame : static_cast<Node&>(*this);
    const Size frame = ground.getContentSize();
    if (m_HasLabelName) {
        m_nameLabel = createNameLabel(24, {0.5f, 1}, {frame.width / 2, 0});
        ground.addChild(m_nameLabel);
    }
    if (m_HasLabelNameRight) {
        // In a frame of 100 by 100 this starts at (120, 85), right of the frame with its top 15
        // below the upper edge.
        m_nameLabelRight = createNameLabel(35, {0, 1}, {frame.width + 20, frame.height - 15});
        ground.addChild(m_nameLabelRight, 100);
    }
}

Rect ItemBoxWithText::getBoundingBox() const {
    return m_bg ? m_bg->getBoundingBox() : Widget::getBoundingBox();
}

Vec2 ItemBoxWithText::convertToNodeSpace(const Vec2& world) const {
    if (!m_bg) return Widget::convertToNodeSpace(world);
    const Size size = m_bg->getContentSize();
    // Measures from the middle of the background: in one of 200 by 100, its point (150, 50)
    // becomes (50, 0). isTouchIn holds this against getBoundingBox, so the two must change
    // together.
    return m_bg->convertToNodeSpace(world) - Vec2(size.width / 2, size.height / 2);
}

Vec2 ItemBoxWithText::convertTouchToNodeSpace(Touch* touch) const {
    return convertToNodeSpace(touch->getLocation());
}

bool ItemBoxWithText::isTouchIn(Touch* touch) const {
    return getBoundingBox().containsPoint(convertTouchToNodeSpace(touch));
}

bool ItemBoxWithText::onTouchBegan(Touch* touch, Event*) {
    // A second finger is refused, as the flags and the last point serve one touch.
    const bool followsAnotherFinger = m_pressTime >= 0;
    if (followsAnotherFinger || !isTouchEnabled()) return false;
    m_LastTouchPt = touch->getLocation();
    if (!canReceiveTouchAt(m_LastTouchPt) || !isTouchIn(touch)) return false;
    m_movedOut = m_scrolledAway = false;
    m_longPressed = false;
    m_pressTime = 0;
    report(ItemBoxTouchEventType::touchBegan);
    return true;
}

void ItemBoxWithText::onTouchMoved(Touch* touch, Event*) {
    m_LastTouchPt = touch->getLocation();
    m_scrolledAway = touch->isScrolling();
    // Set here but cleared only by onTouchBegan: a finger that slides out and returns makes no
    // click and starts no long press.
    if (m_scrolledAway || !isTouchIn(touch)) m_movedOut = true;
}

void ItemBoxWithText::update(float dt) {
    if (m_pressTime < 0 || m_movedOut || !m_enabled) return;
    m_pressTime += dt;
    // With a limit of 0.5 and frames of 0.2 the third frame, at 0.6, reports the long press;
    // m_longPressed keeps later frames from repeating it.
    if (m_longPressed || m_pressTime < m_longPressTime) return;
    m_longPressed = true;
    onClicked(ItemBoxTouchEventType::longPressBegan);
}

void ItemBoxWithText::onTouchEnded(Touch* touch, Event* event) {
    onTouchMoved(touch, event);
    endTouch();
}

void ItemBoxWithText::onTouchCancelled(Touch* touch, Event*) {
    m_LastTouchPt = touch->getLocation();
    m_scrolledAway = touch->isScrolling();
    m_movedOut = true;
    endTouch();
}

void ItemBoxWithText::endTouch() {
    // The callback may drop the last other reference to the box, and members are still read after
    // it.
    const RefPtr<ItemBoxWithText> held(this);
    const bool isClick = m_pressTime >= 0 && !m_movedOut;
    m_pressTime = -1;
    report(ItemBoxTouchEventType::touchEnded);
    if (m_longPressed) return onClicked(ItemBoxTouchEventType::longPressEnded);
    if (isClick) onClicked(ItemBoxTouchEventType::clicked);
}

void ItemBoxWithText::onEnter() {
    Widget::onEnter();
    if (s_withArrows.contains(this)) takeArrowsFromOthers();
}

// The finger may be lifted while the box is off stage: nobody tells it then.
void ItemBoxWithText::onExit() {
    // Left at zero or more, it would make onTouchBegan turn away the next finger as a second one.
    m_pressTime = -1;
    Widget::onExit();
}

void ItemBoxWithText::onClicked(ItemBoxTouchEventType event) {
    // A disabled box still reports touchBegan and touchEnded, which go to report directly; clicks
    // and long presses stop here.
    if (m_enabled) report(event);
}

void ItemBoxWithText::report(ItemBoxTouchEventType event) {
    const RefPtr<ItemBoxWithText> held(this);
    // Runs a copy, so a callback that replaces m_touchCallback does not destroy the function it is
    // running in.
    if (const TouchCallback callback = m_touchCallback) callback(this, event);
}

}  // namespace Orvanta
