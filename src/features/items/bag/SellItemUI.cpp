#include "features/items/bag/SellItemUI.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/layout/Places.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/widgets/CoinIcon.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "features/items/StackKind.h"
#include "features/items/bag/BagLayer.h"
#include "features/items/bag/SaleMoney.h"
#include "player/money/CurrencyReports.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

const FollowsRecord<SellItemUI> kFollows(&SellItemUI::followRecord);

}  // namespace

bool SellItemUI::init(const std::string& itemId) {
    m_item = findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, itemId);
    ButtonWithLabel* cancelButton = nullptr;
    ButtonWithLabel* sellButton = nullptr;
    if (!m_item ||
        !initWithLayout("UI/PackLayerRes/SellItemNode.csb",
                        {
                            onTap("selectAllNode/addBtn",
                                  [this] { select(std::min(clampedSum(m_selected, 1), m_owned)); }),
                            onTap("selectAllNode/redBtn", [this] { select(std::max(m_selected - 1, 1)); }),
                            onTap("selectAllNode/maxBtn", [this] { select(m_owned); }),
                            bind("closeBtn", cancelButton),
                            bind("sellBtn", sellButton),
                            onTap("closeBtn", [this] { closeIfOnTop(); }),
                            onTap("sellBtn", [this] { sell(); }),
                        }))
        return false;
    m_kind = findStackKind(m_item->Type);
    m_rootNode->setPosition(kDesignSize.width / 2, kDesignSize.height / 2);
    cancelButton->setBtnLabelString(localized("Cancel"));
    sellButton->setBtnLabelString(localized("Sell"));
    sellButton->setColorType(ButtonWithLabel::ColorType::gold);
    createLabels();
    refreshNumAndPrice();
    return true;
}

void SellItemUI::createLabels() {
    bindChildren(m_rootNode, {bindIn("selectAllNode/numberNode", m_countLabel, {.fontSize = 25}),
                              showTextIn("selectAllNode/maxNameNode", localized("Max"), {.fontSize = 25}),
                              showTextIn("sellAllNode/sellLabel", localized("Get"), {.fontSize = 25}),
                              bindIn("sellAllNode/moneyNumberNode", m_priceLabel,
                                     {.fontSize = 20, .color = {255, 255, 0}, .anchor = {0, 0.5f}})});
    pictureIn(m_rootNode, "sellAllNode/moneyTypeNode", 0.4f)
        ->setPicture(getCoinIconPath(getSaleCurrency(*m_item)));
}

void SellItemUI::refreshNumAndPrice() {
    m_owned = m_kind ? GameRecord::getInstance()->getItemInfoItemCount(m_item->ItemID) : 0;
    m_countLabel->setString(m_kind ? std::to_string(m_selected) + "/" + std::to_string(m_owned) : "");
    m_priceLabel->setString(std::to_string(clampedProduct(m_selected, m_item->getSellPrice(-1))));
}

void SellItemUI::followRecord() {
    refreshNumAndPrice();
    if (m_owned < 1) return closeWindowAtOnce();
    m_selected = std::min(m_selected, m_owned);
    refreshNumAndPrice();
}

void SellItemUI::select(int count) {
    audio_utils::playUISound("click");
    m_selected = count;
    refreshNumAndPrice();
}

// The bag also lists the gems that pets wear, of which there may be none to sell.
void SellItemUI::sell() {
    refreshNumAndPrice();
    if (m_selected < 1 || m_selected > m_owned) return;
    const int price = clampedProduct(m_selected, m_item->getSellPrice(-1));
    m_kind->sell(
        m_item->ItemID, m_selected,
        [dialog = RefPtr<SellItemUI>(this), count = m_selected, price, gain = getSaleGain(*m_item, price)] {
            creditSale(gain);
            dialog->onSold(count, price);
        });
}

void SellItemUI::onSold(int count, int price) {
    const std::string& id = m_item->ItemID;
    m_kind->add(id, -count);
    const bool isSoldOut = GameRecord::getInstance()->getItemInfoItemCount(id) < 1;

    showGain(price);
    BagLayer::getInstance()->recount(id);
    m_selected = 1;
    refreshNumAndPrice();
    if (isSoldOut) closeWindow();
}

void SellItemUI::showGain(int price) const {
    if (getSaleCurrency(*m_item) == CoinType::Gold) OverlapHint::showGetGold("", price);
    if (getSaleCurrency(*m_item) != CoinType::Copper) return;
    bonusCopper("Get_SellCoin", price);
    OverlapHint::showGetItem("", "Copper_Coin", price);
}

}  // namespace Orvanta
