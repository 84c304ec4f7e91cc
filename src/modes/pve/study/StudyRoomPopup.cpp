/*
 * Does the shared work of the popups about one room: it shows the yield and the price, and pays
 * that price. A derived popup calls initWithRoom first, then showYield, showPrice or both, and
 * binds payPrice to its button. Both show methods fill boxes through showItem, which lists them in
 * m_items so that OBS_materialChanged can renew their counts. showPrice also sets m_isEnough,
 * which payPrice goes by.
 */
#include "modes/pve/study/StudyRoomPopup.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/layout/Places.h"
#include "core/widgets/CoinIcon.h"
#include "core/windows/CommonAlerts.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "features/characters/WhereToGet.h"
#include "features/items/ItemReverseLinkUI.h"
#include "modes/pve/study/StudyRoomRules.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "player/money/DeedPrice.h"
#include "player/money/Payment.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersStudyRoom.h"

namespace Orvanta {

namespace {

constexpr std::size_t kPriceBoxes = 3;

int countOwned(const std::string& itemId) {
    return GameRecord::getInstance()->getItemInfoItemCount(itemId);
}

}  // namespace

void StudyRoomPopup::OBS_materialChanged(const std::string& itemId) {
    // The same item may stand in more than one box, so the search doesn't stop at the first match.
    for (const StudyRoomMatrialTipInfo& item : m_items)
        if (item.itemId == itemId) item.box->setInnerNumWithTotal(countOwned(itemId), item.needed);
}

bool StudyRoomPopup::initWithRoom(const StudyRoomData& room, const std::string& layoutFile,
                                  const std::vector<ChildBinding>& children) {
    // The yield, the price and the payment all read this copy.
    m_room = room;
    return initWithLayout(layoutFile, children);
}

void StudyRoomPopup::showYield() {
    const BedName bed = BedName::of(m_room.bedName);
    Label* name = nullptr;
    ItemBoxWithText* box = nullptr;
    bindChildren(
        m_rootNode,
        {bind("nameLabel", name), bind("getBox1", box),
         showText("infoLabel", localized("id_studyRoomEff_%d%%", Value(m_room.effectK * 100).asInt()))});
    name->setString(localized("id_studyRoom_lev_%d", m_room.curLevel) + localized(bed.key) + ":");
    name->setColor(bed.color);
    // Nothing is needed of the yield, so the player has enough of it even with none, and a touch
    // leads to the tooltip instead of the ways to get it.
    showItem(*box, getStudyYieldId(m_room), 0);
}

void StudyRoomPopup::showPrice(Node& holder) {
    std::vector<std::string> itemIds;
    std::vector<int> counts;
    // Until this has run m_isEnough is false, and payPrice refuses.
    m_isEnough = checkNeedItemIsEnough(m_room, itemIds, counts);
    for (std::size_t i = 0; i < kPriceBoxes; ++i) {
        // The boxes are named from 1, the lists count from 0. With two items needBox1 and needBox2
        // are filled and needBox3 is hidden.
        ItemBoxWithText& box = *ChildBinder(&holder).g<ItemBoxWithText*>("needBox" + std::to_string(i + 1));
        box.setVisible(i < itemIds.size());
        if (i >= itemIds.size()) continue;
        showItem(box, itemIds[i], counts[i]);
        // Comes after showItem, which puts the item in with a count of 1. This sets the owned
        // count against the needed one, such as 3 of 5.
        box.setInnerNumWithTotal(countOwned(itemIds[i]), counts[i]);
    }
    Node& coinPlace = *ChildBinder(&holder).g<Node*>("coinNode");
    pictureIn(coinPlace, 0.5f, {-50, 0})
        ->setPicture(getCoinIconPath(static_cast<CoinType>(m_room.uploadCoinTp)));
    labelIn(coinPlace, {.fontSize = 25, .color = {255, 255, 0}, .anchor = {0, 0.5f}})
        ->setString(std::to_string(m_room.uploadNeedCoin));
}

void StudyRoomPopup::payPrice(std::vector<std::string> sounds) {
    // A tap while another window lies on top must not pay.
    if (!isOnTop()) return;
    if (!m_isEnough) return refuse();
    std::vector<std::string> itemIds;
    std::vector<int> counts;
    // Called again for the lists alone, since showPrice doesn't keep them. They become the
    // materials of the payment.
    checkNeedItemIsEnough(m_room, itemIds, counts);
    std::vector<Ingredient> materials;
    for (std::size_t i = 0; i < itemIds.size(); ++i) materials.push_back({itemIds[i], counts[i]});
    const auto finish = [popup = RefPtr(this), sounds = std::move(sounds),
                         price = DeedMaterials(materials)](bool isOk) {
        if (!isOk) return;
        // Waits for the server's consent, so a refused request costs no materials. The owner's
        // callback then runs before the popup closes.
        price.take();
        for (const std::string& sound : sounds) audio_utils::playUISound(sound);
        if (popup->m_raisedCallback) popup->m_raisedCallback();
        popup->closeWindow();
    };
    WebServersStudyRoom::unlockNewStudyRoom(
        m_room.roomIdx,
        afterPaying(m_room.uploadNeedCoin, static_cast<CoinType>(m_room.uploadCoinTp), finish));
}

void StudyRoomPopup::addOtherLinks(ItemReverseLinkUI& window, const std::string&) {
    window.addGachaDirect();
}

void StudyRoomPopup::showItem(ItemBoxWithText& box, const std::string& itemId, int needed) {
    if (!showItemInBox(box, itemId, 1)) return;
    m_items.push_back({&box, itemId, needed});
    // The capture saves the box's own callback before this one replaces it. The stock is counted
    // at the touch: with 5 needed and 5 owned the saved callback runs, with 3 owned a click opens
    // the ways to get the item and other touches do nothing.
    box.m_touchCallback = [this, itemId, needed, showTooltip = box.m_touchCallback](
                              ItemBoxWithText* touched, ItemBoxTouchEventType event) {
        if (countOwned(itemId) >= needed) return showTooltip(touched, event);
        if (event == ItemBoxTouchEventType::clicked) showWhereToGet(itemId, needed);
    };
}

void StudyRoomPopup::showWhereToGet(const std::string& itemId, int needed) {
    ItemReverseLinkUI* window = ItemReverseLinkUI::create();
    if (!window) return;
    window->setItemInfo(itemId, -1);
    window->addStageDirectByItemId(itemId, needed);
    addOtherLinks(*window, itemId);
    window->addRandomShopDirectByItemId(itemId);
    window->m_navigationCallback = leaveAndReturnTo("StudyRoomMainUI");
    showWindow(window);
    // This base is no GuideHelper, but a derived popup can be. StudyRoomInfoUI is one, and so
    // hands its guide on to the window.
    if (auto* guided = dynamic_cast<GuideHelper*>(this))
        window->attachToGuideParent(guided->m_parentGuideHelper);
}

// Copper decides between the two texts, whatever the price is in.
void StudyRoomPopup::refuse() const {
    audio_utils::playUISound("didang_fail");
    const bool lacksCopper = getOwnedCoins(CoinType::Copper) < m_room.uploadNeedCoin;
    showNotice(
        localized(lacksCopper ? "id_studyRoomUnlock_notEnoughCopper" : "id_studyRoomUnlock_notEnoughMt"));
}

}  // namespace Orvanta
