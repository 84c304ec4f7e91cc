#include "features/shop/shops/ShopCard.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "core/lists/RewardList.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ItemBoxWithText.h"
#include "core/widgets/PriceTag.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "features/equipment/tooltips/EquipInfoTooltipUI.h"
#include "features/shop/GoodsBoxes.h"
#include "features/shop/shops/RandomShopGoods.h"
#include "features/shop/shops/ShopCurrency.h"

namespace Orvanta {

namespace {

constexpr int kOnSaleTag = 9999;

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
    PriceTag* tag = PriceTag::create(ShopCurrency::of(priceType).icon, 22);
    tag->setMaxWidth(140);
    tag->setPrice(std::to_string(price));
    m_children.g<Node*>("costIconNode")->addChild(tag, 0, "priceTag");
}

void ShopCard::showDiscount(const ShopSellData& goods) {
    PriceTag& tag = getPriceTag();
    tag.setPrice(std::to_string(goods.offPrice), tag.getLabel()->getString());
    addPicture(createStringFromFormat("UI/ShopUI/zhekou%d.png", goods.discount), {60, 75}, "offSpr");
}

void ShopCard::showVipMark(int level) {
    m_children.g<Node*>("vipOnlyNode")->setVisible(level > 0);
    if (level > 0) m_children.g<Label*>("vipOnlyNode/vipLabel")->setString(localized("id_vipOnly_%d", level));
}

void ShopCard::colorPrice(const ShopSellData& goods) {
    const CoinType coin = ShopCurrency::of(goods.PriceType).coin;
    changeCoinLabelColor(getPriceTag().getLabel(), coin == CoinType{} ? 0 : RandomShopGoods::getPrice(goods),
                         coin);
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
    showNote(localized("%d guild unlock", guildLevel), {255, 96, 80});
}

PriceTag& ShopCard::getPriceTag() const {
    return *m_children.g<PriceTag*>("costIconNode/priceTag");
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
    if (m_node->getChildByName("offSpr")) endDiscount();
}

void ShopCard::endDiscount() {
    m_node->removeChildByName("offSpr");
    getPriceTag().setPrice(getPriceTag().getOldPrice());
}

void ShopCard::addPicture(const std::string& file, const Vec2& position, const std::string& name) {
    Sprite* picture = Sprite::create(file);
    if (!picture) return;
    picture->setPosition(position);
    picture->setGlobalZOrder(1000);
    m_node->addChild(picture, 0, name);
}

}  // namespace Orvanta
