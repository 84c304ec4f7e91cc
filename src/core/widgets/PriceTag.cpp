/*
 * Lays out a caption, a coin, an old price and a price in one row, with an optional dark ground
 * behind them and a line through the old price. init makes the parts; each later change of text,
 * ground or maximum width ends in lineUp, which measures and places the whole row anew. So init
 * must come before the setters.
 */
#include "core/widgets/PriceTag.h"

#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "engine/render/DrawNode.h"
#include "engine/render/Sprite.h"

namespace Orvanta {
namespace {

constexpr float kCoinSize = 1.3f;  // of the font's
constexpr float kGap = 5;
constexpr float kGroundHeight = 0.56f;  // half of it, of the font's
const Color4F kShade(0, 0, 0, 0.6f);
const Color4B kGrey(190, 190, 190), kYellow(255, 255, 0), kWhite;

Label* addLabel(Node& tag, const std::string& name, float fontSize, const Color4B& color) {
    Label* label = TTFLabelHelper::create("", fontSize, TextAlign::start, 0);
    label->enableOutline({0, 0, 0}, 2);
    label->setTextColor(color);
    tag.addChild(label, 0, name);
    return label;
}

}  // namespace

DrawNode* createStrike(float length, const Color4F& color) {
    DrawNode* strike = DrawNode::create();
    strike->drawSegment({0, 0}, {length, 0}, 2, color);
    return strike;
}

bool PriceTag::init(const std::string& coinFile, float fontSize) {
    setAnchorPoint({0.5f, 0.5f});
    m_caption = addLabel(*this, "caption", fontSize, kWhite);
    m_coin = createIcon(coinFile, fontSize * kCoinSize);
    addChild(m_coin, 0, "coin");
    m_oldPrice = addLabel(*this, "oldPrice", fontSize, kGrey);
    m_strike = Node::create();
    addChild(m_strike);
    m_price = addLabel(*this, "price", fontSize, kYellow);
    return true;
}

void PriceTag::addGround() {
    m_ground = DrawNode::create();
    addChild(m_ground, -1);
    lineUp();
}

void PriceTag::setCaption(const std::string& caption) {
    m_caption->setString(caption);
    lineUp();
}

void PriceTag::setPrice(const std::string& price, const std::string& oldPrice) {
    m_price->setString(price);
    m_oldPrice->setString(oldPrice);
    lineUp();
}

void PriceTag::setMaxWidth(float width) {
    m_maxWidth = width;
    lineUp();
}

void PriceTag::lineUp() {
    const auto widthOf = [](const Node* part) { return part->getBoundingBox().size.width; };
    std::vector<Node*> parts{m_caption, m_coin, m_oldPrice, m_price};
    // A part that is hidden or has no text takes neither width nor gap, so the others close up.
    std::erase_if(parts, [&](const Node* part) { return !part->isVisible() || widthOf(part) == 0; });
    // One gap less than nothing, because the loop adds a gap after every part: widths 30 and 50
    // give -5 + 35 + 55 = 85.
    float width = -kGap;
    for (const Node* part : parts) width += widthOf(part) + kGap;
    // With the anchor at 0.5 a row of 85 starts at -42.5, which centres it on the origin.
    float x = -width * getAnchorPoint().x;
    for (Node* part : parts) {
        part->setAnchorPoint({0, 0.5f});
        part->setPosition(x, 0);
        x += widthOf(part) + kGap;
    }
    // A row of 200 with a maximum of 150 is scaled by 0.75. A maximum of 0 sets no limit.
    setScale(m_maxWidth > 0 && width > m_maxWidth ? m_maxWidth / width : 1);

    if (m_ground) {
        const float radius = m_price->getFontConfig().size * kGroundHeight;
        const float left = -width * getAnchorPoint().x;
        m_ground->clear();
        m_ground->drawSegment({left + radius / 2, 0}, {left + width - radius / 2, 0}, radius, kShade);
    }

    m_strike->removeAllChildren();
    if (m_oldPrice->getString().empty()) return;
    m_strike->addChild(createStrike(widthOf(m_oldPrice)));
    // The old price was given a left-middle anchor above, so its position is where the line has to
    // begin. This must follow the placing loop.
    m_strike->setPosition(m_oldPrice->getPosition());
}

}  // namespace Orvanta
