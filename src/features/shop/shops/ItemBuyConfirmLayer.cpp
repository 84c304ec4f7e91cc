#include "features/shop/shops/ItemBuyConfirmLayer.h"

#include "app/platform/analytics/umengadapter.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/MultiLabels.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/Places.h"
#include "core/layout/showChild.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "features/items/StackKind.h"
#include "features/shop/shops/BoughtGoods.h"
#include "player/items/ItemBoxWithText.h"
#include "player/money/CoinShortage.h"
#include "player/rules/AppointConfigId.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersShop.h"

namespace Orvanta {

namespace {

// A layout may have them.
constexpr char kHaveLabel[] = "haveLabel", kHoldingLabel[] = "holdingLabel";

std::optional<int> getHolding(const ItemDataInfo& item) {
    if (!findStackKind(item.Type)) return std::nullopt;
    return GameRecord::getInstance()->getItemInfoItemCount(item.ItemID);
}

int getPower(const std::string& equipId) {
    const EquipBaseDataInfo* equip = ConfigDataManager::getInstance()->getEquipDataInfoById(equipId);
    return equip ? Value(0.5 * equip->Hp + 4.0 * equip->Atk + equip->Def + equip->Skill).asInt() : 0;
}

}  // namespace

bool ItemBuyConfirmLayer::init(const ShopSellData& offer) {
    m_offer = offer;
    Sprite* title = nullptr;
    const bool isBuilt = initWithLayout("UI/ShopUI/ShopConfirmLayer.csb",
                                        {
                                            bind("title-sprite", title),
                                            bind("allNode", m_allNode),
                                            bind("allNode/itemIcon", m_box),
                                            bind("allNode/buyBtn", m_buyBtn),
                                            onTap("allNode/buyBtn", [this] { buy(); }),
                                            onTap("allNode/cancelBtn", [this] { closeIfOnTop(); }),
                                        });
    if (!isBuilt) return false;
    if (offer.ItemId == AppointConfigId::getSpeakerItemId()) title->setPicture("UI/ShopUI/Goumailaba.png");
    const ItemDataInfo& item = *ConfigDataManager::getInstance()->getItemDataByName(offer.ItemId);
    showItem(item);
    showPowerOrHolding(item);
    showDescription(item);
    showButtons();
    return true;
}

void ItemBuyConfirmLayer::showItem(const ItemDataInfo& item) {
    m_box->setIconWithFile(item.SrcName);
    m_box->setColorLevelByRarity(item.Rarity);
    m_box->setItemName(localized(item.ItemName) + "    x" + std::to_string(m_offer.Num));
    m_box->setNameLabelToRight();
}

void ItemBuyConfirmLayer::showPowerOrHolding(const ItemDataInfo& item) {
    const ChildBinder children(m_allNode);
    const bool isEquip = item.Type == ItemType::Equip;
    Node* powerSign = children.g<Node*>("powerBg");
    powerSign->setVisible(isEquip);
    if (isEquip)
        labelIn(m_allNode, "fightNumNode", {.fontSize = 23, .color = {255, 125, 0}, .anchor = {0, 0.5f}})
            ->setString("+" + std::to_string(getPower(item.ItemID)));
    const std::optional<int> holding = getHolding(item);
    showChild(*m_allNode, kHaveLabel, holding.has_value());
    if (holding) showHolding(*holding, powerSign->getPosition() + Vec2(40, 0));
}

void ItemBuyConfirmLayer::showHolding(int count, const Vec2& place) {
    const auto add = [this, &place](Node* label, const Vec2& anchor, const std::string& name) {
        label->setAnchorPoint(anchor);
        label->setPosition(place);
        m_allNode->addChild(label, 0, name);
    };
    if (!m_allNode->getChildByName(kHaveLabel))
        add(createOutlinedLabel(localized("id_shop_have"), 25), {1, 0.5f}, kHaveLabel);
    m_holdingLabel = m_allNode->getChild<OrvantaRichLabel>(kHoldingLabel);
    if (!m_holdingLabel) {
        m_holdingLabel = createOutlinedRichLabel("", 25, 800);
        m_holdingLabel->setDefaultFontColor({255, 120, 0});
        add(m_holdingLabel, {0, 0.5f}, kHoldingLabel);
    }
    m_holdingLabel->setString(std::to_string(count));
}

void ItemBuyConfirmLayer::showDescription(const ItemDataInfo& item) {
    const ChildBinder children(m_allNode);
    MultiLabels* lines = MultiLabels::create(20, {255, 255, 255}, 225, 0);
    lines->setOutLineSize(3);
    lines->setSeparator("\\n");
    lines->setAnchorPoint({0, 0.5f});
    lines->setString(localized(item.description.empty() ? item.Introduction : item.description), 5, 200);
    children.g<Node*>("itemDescNode")->addChild(lines);
    for (const int line : {1, 2, 3})
        children.g<Node*>("descBg_" + std::to_string(line))->setVisible(lines->getLineNum() >= line);
}

void ItemBuyConfirmLayer::showButtons() {
    const ChildBinder children(m_rootNode);
    ButtonWithLabel& cancelBtn = *children.g<ButtonWithLabel*>("allNode/cancelBtn");
    cancelBtn.setBtnLabelString(localized("Cancel"));
    if (children.optional<Widget*>("closeBtn")) {
        onTap("closeBtn", [this] { closeIfOnTop(); })(children);
        cancelBtn.setVisible(false);
    }
    m_buyBtn->setColorType(ButtonWithLabel::ColorType::gold);
    m_buyBtn->setImageAndCast(localized("Buy"), static_cast<CoinType>(m_offer.PriceType),
                              std::to_string(getPrice()));
}

void ItemBuyConfirmLayer::buy() {
    const auto coin = static_cast<CoinType>(m_offer.PriceType);
    const int price = getPrice();
    if (!checkCanPayCost(price, coin, false)) {
        showNoCoinAlert(coin, "ItemShopUI");
        return;
    }
    WebServersShop::buyItem(m_offer.ItemId, [this, held = RefPtr<Node>(this), price, coin](bool isOk) {
        if (!isOk) return;
        pay(price, coin);
        umengadapter::buy(m_offer.ItemId, m_offer.Num, price, "", "", "");
        addBoughtGoods(m_offer);
        _showBuyItemEffect(*ConfigDataManager::getInstance()->getItemDataByName(m_offer.ItemId));
    });
}

void ItemBuyConfirmLayer::_showBuyItemEffect(const ItemDataInfo& item) {
    showBoughtIcon(*m_box, item.SrcName);
    showPaidPrice(*m_buyBtn, getPrice(), static_cast<CoinType>(m_offer.PriceType));
    if (m_holdingLabel) {
        m_holdingLabel->setString(std::to_string(getHolding(item).value_or(0)));
        m_holdingLabel->runAction(actions::jumpBy(0.1f, {}, 5, 1));
    }
    OverlapHint::showGetItem("", m_offer.ItemId, m_offer.Num);
}

}  // namespace Orvanta
