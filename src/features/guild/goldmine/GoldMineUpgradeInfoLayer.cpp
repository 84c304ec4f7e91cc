/*
 * Shows the price and the gain of raising a mine by one level, and passes the tap on to whoever
 * opened the window. refreshUI needs init to have succeeded, as it writes to the bound button; it
 * reads the mine and the tables from GoldMineMgr and fills the boxes and the text. A box whose
 * material is short leads to the places where it can be got, and a link chosen there goes through
 * followLink.
 */
#include "features/guild/goldmine/GoldMineUpgradeInfoLayer.h"

#include "app/Navigation.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonBinding.h"
#include "features/activities/missions/MissionManager.h"
#include "features/characters/WhereToGet.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/goldmine/GoldMineMgr.h"
#include "features/items/ItemReverseLinkUI.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "record/GameRecord.h"
#include "town/navigation/MainTownSceneRestoreUIStack.h"

namespace Orvanta {

namespace {

constexpr char kMainWindow[] = "GoldMineMainUI";

int countOwned(const Ingredient& material) {
    return GameRecord::getInstance()->getItemInfoItemCount(material.id);
}

void followLink(const std::string& target) {
    if (target != kRandomShopLink) return navigationFromMainTo(target, kMainWindow);
    // The upgrade window, and the mines below it.
    ModuleUI::popWindowAtOnce();
    ModuleUI::popWindowAtOnce();
    navigationFromMainTo(target, kMainWindow);
    MainTownSceneRestoreUIStack::getInstance()->storeUI(kMainWindow);
}

void showWhereToGet(const Ingredient& material) {
    ItemReverseLinkUI* window = ItemReverseLinkUI::create();
    if (!window) return;
    window->setItemInfo(material.id, -1);
    window->addStageDirectByItemId(material.id, material.count);
    // The window offers either a mission that yields the item or, when there is none, the gacha.
    if (Mission* mission = MissionManager::getInstance()->findGetableMissionByItemId(material.id))
        window->addAchDirect(mission);
    else
        window->addGachaDirect();
    window->addRandomShopDirectByItemId(material.id);
    window->m_navigationCallback = followLink;
    showWindow(window);
}

void showMaterial(ItemBoxWithText& box, const Ingredient& material) {
    // This comes before the touch callback is read below, so a tooltip that it sets on the box is
    // the one kept.
    showItemInBox(box, material.id, 1);
    box.setInnerNumWithTotal(countOwned(material), material.count);
    // The material is copied because the callback outlives this call. The old callback is captured
    // before the assignment replaces it.
    box.m_touchCallback = [material, showTooltip = box.m_touchCallback](ItemBoxWithText* touched,
                                                                        ItemBoxTouchEventType event) {
        // Counted anew at each touch, so a box whose material has been gathered meanwhile goes
        // back to the tooltip.
        if (countOwned(material) < material.count) {
            if (event == ItemBoxTouchEventType::clicked) showWhereToGet(material);
        } else if (showTooltip) {
            showTooltip(touched, event);
        }
    };
}

}  // namespace

bool GoldMineUpgradeInfoLayer::init() {
    const bool isBuilt =
        initWithLayout("UI/GoldMine/GoldMineUpgradeInfoLayer.csb",
                       {
                           bind("needInfoNode/needBox1", m_boxes[0]),
                           bind("needInfoNode/needBox2", m_boxes[1]),
                           bind("needInfoNode/needBox3", m_boxes[2]),
                           bind("upgradeBtn", m_upgradeBtn),
                           labelledButton("upgradeBtn", "Upgrade", ButtonWithLabel::ColorType::gold,
                                          [this] { onUpgradeBtnClicked(); }),
                           onTap("closeBtn", [this] { closeIfOnTop(); }),
                       });
    if (!isBuilt) return false;
    return true;
}

void GoldMineUpgradeInfoLayer::refreshUI(const std::string& userId, int mineId) {
    const GoldMineMgr& mines = *GoldMineMgr::getInstance();
    const int level = mines.findMine(userId, mineId).level;
    const GoldMineLevelCfg& current = mines.getMineLevelCfg(mineId, level);
    // With levels up to 3 in the table, a mine at 3 asks for 4 and gets the row of level 0, which
    // marks the top; its own earnings are then shown. A mine at 2 shows those of 3.
    const GoldMineLevelCfg& next = mines.getMineLevelCfg(mineId, clampedSum(level, 1));
    const bool isTop = next.level < 1;
    const GoldMineLevelCfg& shown = isTop ? current : next;
    m_upgradeBtn->setBtnLabelString(localized(isTop ? "id_mine_manji" : "Upgrade"));
    // The price of the next level stands in the row of the current one.
    m_upgradeBtn->setAvailable(!isTop && isIngredientEnough(current.upgradeItems));
    setIngredients(current.upgradeItems);
    setDescString(localized("id_mine_earn_desc_%s_%d", localized(shown.name), shown.basalEarnings));
}

void GoldMineUpgradeInfoLayer::setIngredients(const std::vector<Ingredient>& materials) {
    for (int place = 0; ItemBoxWithText * box : m_boxes) {
        // The place is counted before the check for a missing box, so later boxes keep their own
        // materials. Boxes past the last material are hidden.
        const Ingredient* material = findRecordAt(materials, place++);
        if (!box) continue;
        box->setVisible(material);
        if (material) showMaterial(*box, *material);
    }
}

void GoldMineUpgradeInfoLayer::setDescString(const std::string& text) {
    bindChildren(m_rootNode, {showText("desc-label", text)});
}

void GoldMineUpgradeInfoLayer::onUpgradeBtnClicked() {
    // While it leaves, a second tap would buy the level after.
    if (m_upgradeCallback && isOnTop()) m_upgradeCallback();
}

}  // namespace Orvanta
