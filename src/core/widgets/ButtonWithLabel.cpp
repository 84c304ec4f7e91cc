/*
 * Puts a text, and a price below it if there is one, over a button from a layout. Either init
 * method looks up the button and makes the label; what changes text, colour or touches uses them
 * unchecked and has to come later. Text alone and text with a price share that label: each way of
 * setting it first removes the old price, then places and scales the label anew. Touches pass
 * through one inner listener to the owner's callback.
 */
#include "core/widgets/ButtonWithLabel.h"

#include "core/audio/AudioManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/widgets/PriceTag.h"
#include "engine/armature/Armature.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/ui/Button.h"

namespace Orvanta {
namespace {

// Indexed by the number of a ColorType, so the order here has to follow the enum: gold is 2 and
// takes the third picture.
constexpr const char* kPictures[] = {
    "CoverUI/UI_Button1.png",         "CoverUI/UI_Button.png",     "CoverUI/UI_Button2.png",
    "CoverUI/UI_Button3.png",         "CoverUI/UI_Button4.png",    "UI/Common/UI_Button5.png",
    "UI/Common/UI_Button5a.png",      "UI/Common/UI_Button5b.png", "UI/StageChoose/Deploy_Banner.png",
    "UI/PackLayerRes/UI_Button7.png",
};
constexpr float kLabelWidthRate = 0.8f;  // of the button's width
constexpr float kPriceFontSize = 26;
constexpr float kPricedFontSize = 28;  // of the text above a price
constexpr float kTextLift = 16;
constexpr float kPriceDrop = 17;
const Color4B kBlack(0, 0, 0);

}  // namespace

// A label that is already there stays, with its size and text. The node takes the button's size
// with its scale, so 200 wide at scale 0.5 becomes 100.
void ButtonWithLabel::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindButton();
    if (!m_label) createLabel(36);
    const Size size = m_button->getContentSize();
    setContentSize(Size(size.width * m_button->getScaleX(), size.height * m_button->getScaleY()));
}

// Replaces the label even if there is one, and the new one is empty: set the text afterwards. The
// node's content size is left as it was.
void ButtonWithLabel::initAfterCSBLoadedByFontSize(float fontSize) {
    OVUIProtocol::initAfterCSBLoaded();
    bindButton();
    if (m_label) m_label->removeFromParent();
    createLabel(fontSize);
}

void ButtonWithLabel::bindButton() {
    m_button = ChildBinder(this).g<Button*>("Button");
    m_button->addTouchEventListener([this](Ref* sender, Widget::TouchEventType type) {
        if (type == Widget::TouchEventType::began)
            AudioManager::getInstance()->playSoundEffectOnce("click", true);
        // Runs a copy, so the handler stays alive even if it sets another listener or has this
        // button removed while it runs.
        if (const Widget::TouchHandler listener = m_touchCallback) listener(sender, type);
    });
}

void ButtonWithLabel::createLabel(float fontSize) {
    m_label = TTFLabelHelper::create("", fontSize, TextAlign::start, 0);
    m_label->enableOutline(kBlack, 3);
    ChildBinder(this).g<Node*>("LabelNode")->addChild(m_label);
}

void ButtonWithLabel::setTouchEnabled(bool enabled) {
    m_button->setTouchEnabled(enabled);
    m_button->setEnabled(enabled);
}

// Goes through setColorType, so any other colour, such as red, is replaced by gold or gray.
void ButtonWithLabel::setAvailable(bool isAvailable) {
    setColorType(isAvailable ? ColorType::gold : ColorType::gray);
    setTouchEnabled(isAvailable);
}

void ButtonWithLabel::setBtnLabelString(const std::string& text) {
    removePrice();
    showText(text, 0, 1);
}

void ButtonWithLabel::showText(const std::string& text, float y, float maxScale) {
    m_label->setString(text);
    m_label->setPositionY(y);
    const float width = m_label->getContentSize().width;
    const float maxWidth = m_button->getContentSize().width * kLabelWidthRate;
    // With a button 200 wide the limit is 160: a text of 200 gets scale 0.8, one of 100 keeps
    // maxScale. An empty text has width 0 and can't reach the division; a button without width
    // sets no limit.
    m_label->setScale(maxWidth > 0 && width * maxScale > maxWidth ? maxWidth / width : maxScale);
}

void ButtonWithLabel::setColorType(ColorType type) {
    // The type starts as blue without a picture being loaded. Blue after another colour does load
    // the first picture of the table.
    if (type == m_colorType) return;
    m_colorType = type;
    m_button->loadTextureNormal(kPictures[static_cast<int>(type)]);
}

void ButtonWithLabel::setShowyEffectVisible(bool visible) {
    // Made at the first showing and then kept, so hiding it and showing it again uses the same
    // particles. Hiding one that was never shown does nothing.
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
    // A layout without this child has no glow, and the call does nothing.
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
    // The label keeps its font and is scaled to look like size 28: a label of 36 gets about 0.78,
    // one of 24 stays at 1. showText may shrink it further to fit the width.
    showText(text, kTextLift, std::min(kPricedFontSize / m_label->getFontConfig().size, 1.0f));
    m_price = PriceTag::create(iconFile, kPriceFontSize);
    m_price->addGround();
    m_price->setPositionY(-kPriceDrop);
    m_price->setMaxWidth(m_button->getContentSize().width * kLabelWidthRate);
    // The first argument is the price to pay, the second the old one. Without a new price, `cast`
    // is the one to pay and the old one stays empty.
    m_price->setPrice(newCast.empty() ? cast : newCast, newCast.empty() ? "" : cast);
    m_price->setAllGlobalZOrder(getGlobalZOrder());
    addChild(m_price);
}

void ButtonWithLabel::removePrice() {
    if (m_price) m_price->removeFromParent();
    // Cleared because the tag may be gone once its parent lets go of it, and the other methods
    // take null for "no price".
    m_price = nullptr;
}

void ButtonWithLabel::setCastStr(const std::string& text) {
    if (m_price) m_price->setPrice(text);
}

Label* ButtonWithLabel::getCastLabel() const {
    return m_price ? m_price->getLabel() : nullptr;
}

}  // namespace Orvanta
