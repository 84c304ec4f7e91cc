#include "features/shop/shops/ShopCard.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "core/lists/RewardList.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ItemBoxWithText.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/DrawNode.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "features/equipment/tooltips/EquipInfoTooltipUI.h"
#include "features/shop/GoodsBoxes.h"
#include "features/shop/shops/ShopCurrency.h"

namespace Orvanta {

namespace {

constexpr int kOnSaleTag = 9999;
// What the full price moves up by for the discounted one.
constexpr float kPriceLift = 10;

Label* createLabel(const std::string& text, float size, const Color4B& color) {
    Label* label = TTFLabelHelper::create(text, size, TextAlign::center, 0);
    label->setTextColor(color);
    label->enableOutline({0, 0, 0}, 2);
    return label;
}

void addTooltip(ItemBoxWithText& box, const ItemDataInfo& item) {
    if (item.Type != ItemType::Equip) return showTooltipWhileHeld(&box, &item);
    box.m_touchCallback = [id = item.ItemID](ItemBoxWithText* held, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::touchBegan)
            EquipInfoTooltipUI::showTip(held->convertToWorldSpace({}), -1, id);
    };
}

}  // namespace

ShopCard::ShopCard(const std::string& itemId) : ShopCard(layout_loader::load("UI/ShopUI/ShopItemNode2.csb")) {
    const ItemDataInfo& item = *ConfigDataManager::getInstance()->getItemDataByName(itemId);
    m_node->setName(itemId);
    m_children.g<Label*>("itemTitleLabelText")->setString(localized(item.ItemName));
    ItemBoxWithText& box = *m_children.g<ItemBoxWithText*>("itemBox");
    if (showGoodsInBox(box, item, RareHighlight::on)) box.showFragmentStamp("Idle1");
    addTooltip(box, item);
    box.setSwallowTouches(true);
}

Widget* ShopCard::getBuyButton() const {
    return m_children.g<Widget*>("buyBtn");
}

void ShopCard::showPrice(int price, int priceType) {
    constexpr float kGap = 14;
    Sprite* icon = Sprite::create();
    icon->setPicture(ShopCurrency::of(priceType).icon);
    icon->setAnchorPoint({0, 0.5f});
    scaleToFit(icon, icon->getContentSize(), {30, 30});
    Node& place = *m_children.g<Node*>("costIconNode");
    place.addChild(icon);

    Label& label = *getPriceLabel();
    label.setString(std::to_string(price));
    const float iconWidth = icon->getBoundingBox().size.width;
    place.setPositionX(-(std::trunc(iconWidth + label.getBoundingBox().size.width) / 2 + kGap));
    label.setPositionX(place.getPositionX() + iconWidth + kGap);
}

void ShopCard::showDiscount(const ShopSellData& goods) {
    Label& fullPrice = *getPriceLabel();
    fullPrice.setColor({166, 166, 166});
    fullPrice.setPositionY(fullPrice.getPositionY() + kPriceLift);

    DrawNode* strike = DrawNode::create();
    strike->drawSegment({0, 0}, {15.f * fullPrice.getString().size(), 0}, 2, Color4F(0, 0, 0, 1));
    strike->setPosition(fullPrice.getPosition());
    m_node->addChild(strike, 0, "strike");

    Label* price = createLabel(std::to_string(goods.offPrice), 22, {255, 255, 0});
    price->setAnchorPoint({0, 0.5f});
    price->setPosition(fullPrice.getPosition() - Vec2(0, 20));
    m_node->addChild(price, 0, "newCastLabel");
    addPicture(createStringFromFormat("UI/ShopUI/zhekou%d.png", goods.discount), {60, 75}, "offSpr");
}

void ShopCard::showVipMark(int level) {
    m_children.g<Node*>("vipOnlyNode")->setVisible(level > 0);
    if (level > 0) m_children.g<Label*>("vipOnlyNode/vipLabel")->setString(localized("id_vipOnly_%d", level));
}

void ShopCard::colorPrice(const ShopSellData& goods) {
    const CoinType coin = ShopCurrency::of(goods.PriceType).coin;
    changeCoinLabelColor(getPriceLabel(), coin == CoinType{} ? 0 : Value(goods.Price).asInt(), coin);
}

void ShopCard::showStock(int left, int limit) {
    m_node->removeChildByName("leftNumLabel");
    m_node->setTag(left == 0 ? 0 : kOnSaleTag);
    left == 0 ? showSoldOut() : showNote(localized("LimitBuy:(%d/%d)", left, limit), {255, 255, 255});
}

void ShopCard::showLock(int guildLevel) {
    m_node->setTag(kOnSaleTag);
    addPicture("UI/Common/Suo.png", m_children.g<Node*>("itemBox")->getPosition(), "lock");
    setNodeGray(m_node, true);
    getBuyButton()->setEnabled(false);
    showNote(localized("%d guild unlock", guildLevel), {255, 0, 0});
}

Label* ShopCard::getPriceLabel() const {
    return m_children.g<Label*>("MoneyText");
}

void ShopCard::showNote(const std::string& text, const Color4B& color) {
    Label* note = createLabel(text, 20, color);
    note->setPosition(m_children.g<Node*>("itemBox")->getPosition() - Vec2(0, 50));
    note->setGlobalZOrder(1000);
    m_node->addChild(note, 0, "leftNumLabel");
}

void ShopCard::showSoldOut() {
    setNodeGray(m_node, true);
    getBuyButton()->setEnabled(false);
    addPicture(LocaleManager::getInstance()->getLocaleResPathFile("UI_Stamp3.png"), {30, 40}, "soldOut");
    showVipMark(0);
    if (!m_node->getChildByName("newCastLabel")) return;
    for (const char* name : {"newCastLabel", "offSpr", "strike"}) m_node->removeChildByName(name);
    getPriceLabel()->setPositionY(getPriceLabel()->getPositionY() - kPriceLift);
}

void ShopCard::addPicture(const std::string& file, const Vec2& position, const std::string& name) {
    Sprite* picture = Sprite::create(file);
    if (!picture) return;
    picture->setPosition(position);
    picture->setGlobalZOrder(1000);
    m_node->addChild(picture, 0, name);
}

}  // namespace Orvanta
