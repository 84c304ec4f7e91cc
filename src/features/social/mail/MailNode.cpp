#include "features/social/mail/MailNode.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/loadWidget.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureAnimation.h"
#include "engine/render/Sprite.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {

MailNode* MailNode::createByData(const MailData& mail) {
    auto* row = loadWidget<MailNode>("UI/MailUI/MailItemNode.csb");
    if (row) row->initByData(mail);
    return row;
}

void MailNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindChildren(this,
                 {bind("itemBg", m_background), bind("Icon", m_icon), bind("checkedArm", m_checkedArm)});
    m_icon->setTouchEnabled(false);
    m_icon->setFrameWithFile("UI/Common/UI_Frame3b.png");
    m_attachmentMark = Sprite::create("UI/MailUI/Em_Zheng.png");
    m_attachmentMark->setPosition(m_icon->getPosition() + Vec2(28, 25));
    addChild(m_attachmentMark, 0, "attachmentMark");
    setContentSize(m_background->getContentSize());
    setTouchEnabled(true);
    setSwallowTouches(false);
}

void MailNode::initByData(const MailData& mail) {
    constexpr float kTitleWidth = 145;
    m_mailData = mail;
    OrvantaRichLabel* title = nullptr;
    bindChildren(this, {bind("titleText", title), showText("sendByText", mail.sendBy)});
    TTFLabelHelper::setShrinkString(title, mail.title, kTitleWidth);
    if (mail.hasRead)
        afterHasRead();
    else
        m_icon->setIconWithFile("UI/MailUI/UI_Letter1.png");
    m_attachmentMark->setVisible(mail.mailType == 1 && !mail.hasGetReward);
    setChecked(false);
}

void MailNode::afterHasRead() {
    m_hasRead = true;
    m_background->setColor({166, 166, 166});
    m_icon->setIconWithFile("UI/MailUI/UI_Letter2.png");
}

void MailNode::afterHasGetReward() {
    m_attachmentMark->setVisible(false);
}

void MailNode::setChecked(bool isChecked) {
    m_isChecked = isChecked;
    m_checkedArm->setVisible(isChecked);
    if (isChecked)
        m_checkedArm->getAnimation()->play("Xuanzhong2");
    else
        m_checkedArm->getAnimation()->stop();
}

Rect MailNode::getBgBoundingBox() const {
    return m_background->getBoundingBox();
}

bool MailNode::onTouchBegan(Touch* touch, Event*) {
    m_isMoved = false;
    return !m_isChecked && canReceiveTouchAt(touch->getLocation()) && isTouchIn(touch->getLocation());
}

void MailNode::onTouchMoved(Touch* touch, Event*) {
    constexpr float kLongestStep = 10;
    m_isMoved |= touch->getDelta().length() > kLongestStep;
}

void MailNode::onTouchEnded(Touch* touch, Event*) {
    const RefPtr<MailNode> held(this);
    if (!m_isMoved && !touch->isScrolling() && isTouchIn(touch->getLocation()) && m_clickCallback)
        m_clickCallback(*this);
}

}  // namespace Orvanta
