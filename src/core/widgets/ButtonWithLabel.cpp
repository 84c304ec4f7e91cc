#include "core/widgets/ButtonWithLabel.h"

#include "core/audio/AudioManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/widgets/CoinIcon.h"
#include "engine/armature/Armature.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/DrawNode.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"

namespace Orvanta {
namespace {

constexpr const char* kPictures[] = {
    "CoverUI/UI_Button1.png",         "CoverUI/UI_Button.png",     "CoverUI/UI_Button2.png",
    "CoverUI/UI_Button3.png",         "CoverUI/UI_Button4.png",    "UI/Common/UI_Button5.png",
    "UI/Common/UI_Button5a.png",      "UI/Common/UI_Button5b.png", "UI/StageChoose/Deploy_Banner.png",
    "UI/PackLayerRes/UI_Button7.png",
};
constexpr float kLabelWidthRate = 0.8f;  // of the button's width
constexpr float kIconRoom = 52;
constexpr float kPriceZOrder = 1000;
const Color4B kBlack(0, 0, 0);
const Color4B kYellow(255, 255, 0);

// A layout may lack the child: an empty one keeps the window working.
template <class T>
T* childOrNew(Node& parent, const std::string& name) {
    if (T* child = parent.getChild<T>(name)) return child;
    log("A button without a child " + name);
    T* child = T::create();
    parent.addChild(child, 0, name);
    return child;
}

Label* createPriceLabel(const std::string& text, float fontSize) {
    Label* label = TTFLabelHelper::create(text, fontSize, TextAlign::center, 0);
    label->enableOutline(kBlack, 2);
    label->setTextColor(kYellow);
    return label;
}

// A long price reaches below its icon's left edge.
void makeRoomForPrice(Label& text, const Label& price) {
    constexpr float kGap = 4;
    const float overlap = text.getBoundingBox().getMaxX() + kGap - price.getBoundingBox().getMinX();
    if (overlap > 0) text.setPositionX(text.getPositionX() - overlap);
}

}  // namespace

void ButtonWithLabel::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindButton();
    if (!m_label) createLabel(36);
    const Size size = m_button->getContentSize();
    setContentSize(Size(size.width * m_button->getScaleX(), size.height * m_button->getScaleY()));
}

void ButtonWithLabel::initAfterCSBLoadedByFontSize(float fontSize) {
    OVUIProtocol::initAfterCSBLoaded();
    bindButton();
    if (m_label) m_label->removeFromParent();
    createLabel(fontSize);
}

void ButtonWithLabel::bindButton() {
    m_button = childOrNew<Button>(*this, "Button");
    m_button->addTouchEventListener([this](Ref* sender, Widget::TouchEventType type) {
        if (type == Widget::TouchEventType::began)
            AudioManager::getInstance()->playSoundEffectOnce("click", true);
        if (const Widget::TouchHandler listener = m_touchCallback) listener(sender, type);
    });
}

void ButtonWithLabel::createLabel(float fontSize) {
    m_label = TTFLabelHelper::create("", fontSize, TextAlign::start, 0);
    m_label->enableOutline(kBlack, 3);
    childOrNew<Node>(*this, "LabelNode")->addChild(m_label);
}

void ButtonWithLabel::setTouchEnabled(bool enabled) {
    m_button->setTouchEnabled(enabled);
    m_button->setEnabled(enabled);
}

void ButtonWithLabel::setAvailable(bool isAvailable) {
    setColorType(isAvailable ? ColorType::gold : ColorType::gray);
    setTouchEnabled(isAvailable);
}

void ButtonWithLabel::setBtnLabelString(const std::string& text) {
    removePrice();
    m_label->setAnchorPoint(Vec2(0.5f, 0.5f));
    m_label->setPositionX(0);
    showText(text, m_button->getContentSize().width * kLabelWidthRate);
}

void ButtonWithLabel::showText(const std::string& text, float maxWidth) {
    m_label->setString(text);
    const float width = m_label->getContentSize().width;
    m_label->setScale(maxWidth > 0 && width > maxWidth ? maxWidth / width : 1);
}

void ButtonWithLabel::setColorType(ColorType type) {
    if (type == m_colorType) return;
    m_colorType = type;
    m_button->loadTextureNormal(kPictures[static_cast<int>(type)]);
}

void ButtonWithLabel::setShowyEffectVisible(bool visible) {
    if (visible && !m_showyEffect) {
        m_showyEffect = ParticleSystem::create("UI/Common/ItemInfoItemRes/buttonEfffect.plist");
        const Rect button = m_button->getBoundingBox();
        m_showyEffect->setPosition(button.getMidX(), button.getMidY());
        m_showyEffect->setGlobalZOrder(getGlobalZOrder());
        addChild(m_showyEffect);
    }
    if (m_showyEffect) m_showyEffect->setVisible(visible);
}

void ButtonWithLabel::showGoldArm(bool visible) {
    auto* glow = getChild<Armature>("EffectArm");
    if (!glow) return;
    glow->setVisible(visible);
    if (visible) {
        glow->getAnimation()->playWithIndex(0);
    } else {
        glow->getAnimation()->stop();
    }
}

void ButtonWithLabel::setImageAndCast(const std::string& text, CoinType coin, const std::string& cast,
                                      const std::string& newCast) {
    setImageAndCast(text, getCoinIconPath(coin), cast, newCast);
}

void ButtonWithLabel::setImageAndCast(const std::string& text, const std::string& iconFile,
                                      const std::string& cast, const std::string& newCast) {
    removePrice();
    m_label->setAnchorPoint(Vec2(1, 0.5f));
    m_label->setPositionX(22);
    showText(text, m_button->getContentSize().width * kLabelWidthRate - kIconRoom);

    m_price = Node::create();
    addChild(m_price);
    addIcon(iconFile);
    addCast(cast);
    makeRoomForPrice(*m_label, *m_castLabel);
    centerPrice();
    if (!newCast.empty()) addNewCast(newCast);
    m_price->setAllGlobalZOrder(kPriceZOrder);
}

void ButtonWithLabel::removePrice() {
    if (m_price) m_price->removeFromParent();
    m_price = nullptr;
    m_castIcon = nullptr;
    m_castLabel = nullptr;
}

void ButtonWithLabel::addIcon(const std::string& file) {
    m_castIcon = Sprite::create();
    m_castIcon->setPicture(file);
    m_castIcon->setAnchorPoint(Vec2(0, 0.5f));
    m_castIcon->setPosition(23, m_label->getPositionY() + 10);
    const Size size = m_castIcon->getContentSize();
    const float longerSide = std::max(size.width, size.height);
    if (longerSide > 0) m_castIcon->setScale(50 / longerSide);
    m_price->addChild(m_castIcon);
}

void ButtonWithLabel::addCast(const std::string& text) {
    m_castLabel = createPriceLabel("", 24);
    m_castLabel->setPosition(48, m_label->getPositionY() - 15);
    m_price->addChild(m_castLabel);
    setCastStr(text);
}

void ButtonWithLabel::setCastStr(const std::string& text) {
    if (m_castLabel) TTFLabelHelper::setShrinkString(m_castLabel, text, 58);
}

void ButtonWithLabel::centerPrice() {
    const Rect button = m_button->getBoundingBox();
    const float leftGap = m_label->getBoundingBox().getMinX() - button.getMinX();
    const float rightGap = button.getMaxX() - m_castIcon->getBoundingBox().getMaxX();
    if (leftGap <= rightGap) return;
    const float shift = (rightGap - leftGap) / 2;
    m_label->setPositionX(m_label->getPositionX() + shift);
    m_price->setPositionX(shift);
}

void ButtonWithLabel::addNewCast(const std::string& newCast) {
    m_castLabel->setColor(Color3B(166, 166, 166));
    m_castLabel->setPositionY(m_castLabel->getPositionY() + 10);
    const Vec2 place = m_castLabel->getPosition();

    DrawNode* strike = DrawNode::create();
    const float halfLength = m_castLabel->getBoundingBox().size.width / 2 + 3;
    strike->drawSegment(Vec2(-halfLength, 0), Vec2(halfLength, 0), 2, Color4F(kBlack));
    strike->setPosition(place);
    m_price->addChild(strike, 0, "xznode");

    Label* newLabel = createPriceLabel(newCast, 22);
    newLabel->setPosition(place - Vec2(0, 20));
    m_price->addChild(newLabel, 0, "newCastLabel");
}

}  // namespace Orvanta
