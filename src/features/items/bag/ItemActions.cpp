#include "features/items/bag/ItemActions.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/isRoleKind.h"
#include "core/audio/audio_utils.h"
#include "core/labels/CoinGetLabel.h"
#include "core/labels/getRarityColor.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/actions/Actions.h"
#include "features/characters/popups/MakeItemResultEffectUI.h"
#include "features/characters/popups/UnlockRoleEffectUI.h"
#include "features/equipment/EquipLookups.h"
#include "features/items/bag/BagLayer.h"
#include "features/items/bag/BagListNode.h"
#include "features/items/bag/SaleMoney.h"
#include "features/shop/offers/OpenTreasureBoxResultLayer.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersItems.h"
#include "server/functions/WebServersRewards.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

namespace {

void showPriceOver(BagLayer& bag, int price, bool isGold) {
    const auto show = [&bag, price, isGold] {
        showCoinGetLabel(&bag, price, static_cast<int>(kDesignSize.width / 2),
                         static_cast<int>(kDesignSize.height / 2), isGold);
    };
    if (bag.isRunning()) bag.runAction(actions::sequence({actions::delay(0.4f), actions::call(show)}));
}

void takeEquipSale(int instanceId, const EquipBaseDataInfo& kind, int price) {
    BagLayer& bag = *BagLayer::getInstance();
    creditSale(getSaleGain(*kind.itemData, price));
    showPriceOver(bag, price, getSaleCurrency(*kind.itemData) == CoinType::Gold);
    GameRecord::getInstance()->removeEquipDataFromMapByInstanceId(instanceId);
    const ItemBoxWithText* box = bag.getGrid()->updateEquipBoxById(kind.id, instanceId);
    const bool isInShownTab = box && box->isRunning();
    if (isInShownTab) bag.closeGaps(ItemType::Equip, kind.ApartName);
    PackDataMangaer::getInstance()->refreshCellData(ItemType::Equip, UITypeName::None);
}

}  // namespace

void openTreasureBoxes(const std::string& boxId, int count) {
    WebServersRewards::openTreasureBox(
        boxId, count, [boxId](bool isOk, const std::vector<std::string>& rewards) {
            if (!isOk) return;
            showWindow(OpenTreasureBoxResultLayer::create(boxId, rewards));
            PackDataMangaer::getInstance()->refreshCellData(ItemType::All, UITypeName::None);
            BagLayer::getInstance()->updateListByType(ItemType::Mixed, "");
        });
}

void offerEquipSale(int equipInstanceId, const std::function<void()>& onSold) {
    const EquipBaseDataInfo* kind = findEquipKindOf(equipInstanceId);
    if (!kind) return;
    EquipData& equip = *GameRecord::getInstance()->getEquipDataByInstanceId(equipInstanceId);
    if (equip.getEquipCharInstanceId() >= 0) {
        audio_utils::playUISound("dio_fail");
        showAlert(localized("Things have been equiped can't be sold"));
        return;
    }
    const ItemDataInfo& item = *kind->itemData;
    const Color3B color = getRarityColor(item.Rarity);
    ConfirmNoticeLayer* question = showWindow(
        ConfirmNoticeLayer::create(localized("id_confirm_sell_[fontColor=%d#%d#%d]_%s_equip", color.r,
                                             color.g, color.b, localized(item.ItemName))));
    if (!question) return;
    const auto takeReply = [=, price = item.getSellPrice(equip.m_rarity)](const std::string& code, int) {
        if (!ReturnCodes::checkRetCodeIsOk(code)) return;
        takeEquipSale(equipInstanceId, *kind, price);
        onSold();
    };
    question->m_confirmCallback = [=] {
        // It may have been asked twice.
        if (findEquipKindOf(equipInstanceId)) WebServersItems::sellEquip(equipInstanceId, takeReply);
    };
}

void presentMadeItem(const FragmentDataInfo& fragment) {
    if (!isRoleKind(fragment.type)) showWindow(MakeItemResultEffectUI::create(fragment.relateId));
    if (fragment.type != ItemType::PlayRole) return;
    for (const auto& [instanceId, character] : GameRecord::getInstance()->m_characterDataMap)
        if (character.m_infoId == fragment.relateId) showWindow(UnlockRoleEffectUI::create(&character));
}

}  // namespace Orvanta
