/*
 * Draws one card of a shop from a layout loaded once for an item and a node of marks that is
 * emptied and refilled when the state changes. init must run first, as it finds the box and the
 * button that the later steps use. show keeps the new state and, if it differs from the old one,
 * runs the price, VIP and stock steps, which read m_state instead of taking arguments. Only the
 * marks are cleared between states, so whatever a step changes in the layout itself must be set
 * for both outcomes.
 */
#include "features/shop/shops/ShopCard.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/Places.h"
#include "core/layout/StandIns.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/PriceTag.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/Widget.h"
#include "features/equipment/tooltips/EquipInfoTooltipUI.h"
#include "features/shop/GoodsBoxes.h"
#include "features/shop/shops/ShopCurrency.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"

namespace Orvanta {

namespace {

const Color4B kWhite(255, 255, 255), kRed(255, 0, 0);

// Equipment opens its own tip by item ID; other items use the common tooltip while held. The
// callback keeps a copy of the ID, so it needs nothing of the item record later.
void addTooltip(ItemBoxWithText& box, const ItemDataInfo& item) {
    if (item.Type != ItemType::Equip) return showTooltipWhileHeld(&box, &item);
    box.m_touchCallback = [id = item.ItemID](ItemBoxWithText* held, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::touchBegan)
            EquipInfoTooltipUI::showTip(held->convertToWorldSpace({}), -1, id);
    };
}

}  // namespace

// The item must be in the config, since its record is used straight away.
bool ShopCard::init(const std::string& itemId) {
    const ItemDataInfo& item = *ConfigDataManager::getInstance()->getItemDataByName(itemId);
    setName(itemId);
    m_layout = loadPart("UI/ShopUI/ShopItemNode2.csb");
    m_marks = Node::create();
    addChild(m_layout);
    addChild(m_marks);
    bindChildren(m_layout, {showText("itemTitleLabelText", localized(item.ItemName)), bind("itemBox", m_box),
                            bind("buyBtn", m_buyButton)});
    if (showGoodsInBox(*m_box, item, RareHighlight::on)) m_box->showFragmentStamp("Idle1");
    addTooltip(*m_box, item);
    m_box->setSwallowTouches(true);
    return true;
}

void ShopCard::show(const ShopCardState& state) {
    // The state is stored before the steps run because they read it from m_state. On the first
    // call m_state is empty, which equals no state, so the card is drawn even for default values.
    if (std::exchange(m_state, state) == state) return;
    m_marks->removeAllChildren();
    showPrice();
    showVipMark();
    showStock();
}

void ShopCard::playRestock() {
    ChildBinder(m_layout).g<Armature*>("refreshArm")->getAnimation()->playWithIndex(0);
}

void ShopCard::showPrice() {
    constexpr char kPlace[] = "MoneyText";
    Node* place = ChildBinder(m_layout).g<Node*>(kPlace);
    // The currency may be another one now.
    place->removeAllChildren();
    PriceTag* tag = priceIn(m_layout, kPlace, getCoinIconPath(static_cast<CoinType>(m_state->priceType)), 22);
    tag->setMaxWidth(140);
    if (m_state->isTooDear) tag->getLabel()->setTextColor(kRed);

    const std::string price = std::to_string(m_state->price);
    // With price 100, offPrice 80 and discount 8, the tag gets 80 along with 100 and the mark is
    // zhekou8.png. Once sold out, the same goods show 100 alone.
    if (!m_state->isDiscounted()) return tag->setPrice(price);
    tag->setPrice(std::to_string(m_state->offPrice), price);
    addPicture(createStringFromFormat("UI/ShopUI/zhekou%d.png", m_state->discount), {60, 75}, "offSpr");
}

void ShopCard::showVipMark() {
    // Locked goods don't count as sold out even with none left, so they keep their VIP mark.
    const bool isShown = m_state->vipLevel > 0 && !m_state->isSoldOut();
    ChildBinder(m_layout).g<Node*>("vipOnlyNode")->setVisible(isShown);
    if (isShown)
        bindChildren(m_layout,
                     {showText("vipOnlyNode/vipLabel", localized("id_vipOnly_%d", m_state->vipLevel))});
}

void ShopCard::showStock() {
    const bool isLocked = m_state->isLocked(), isSoldOut = m_state->isSoldOut();
    m_buyButton->setEnabled(!isLocked && !isSoldOut);
    // The lock goes in before the greying, the stamp and the notes after it; moved up, they would
    // be greyed as well.
    if (isLocked) addPicture("UI/Common/Suo.png", m_box->getPosition(), "lock");
    // The stamp and the notes stay in colour.
    setNodeGray(this, isLocked || isSoldOut);
    if (isLocked) return addNote(localized("%d guild unlock", m_state->guildLevel), kRed);
    if (isSoldOut)
        return addPicture(LocaleManager::getInstance()->getLocaleResPathFile("UI_Stamp3.png"), {30, 40},
                          "soldOut");
    // Zero left has already returned above with the stamp, so this shows counts such as 2 of 5.
    // Goods without a count get no note.
    if (m_state->left) addNote(localized("LimitBuy:(%d/%d)", *m_state->left, m_state->limit), kWhite);
}

void ShopCard::addNote(const std::string& text, const Color4B& color) {
    Label* note = TTFLabelHelper::create(text, 20, TextAlign::center, 0);
    note->setTextColor(color);
    note->enableOutline({0, 0, 0}, 2);
    note->setPosition(m_box->getPosition() - Vec2(0, 50));
    m_marks->addChild(note, 0, "leftNumLabel");
}

// A picture that can't be loaded is left out, and the rest of the card is still drawn.
void ShopCard::addPicture(const std::string& file, const Vec2& position, const std::string& name) {
    Sprite* picture = Sprite::create(file);
    if (!picture) return;
    picture->setPosition(position);
    m_marks->addChild(picture, 0, name);
}

}  // namespace Orvanta
