/*
 * Shows how many lamps the summons have lit and what they have brought, and asks the server side
 * for another light or for the rewards. The tab keeps no count of its own: each refresh reads
 * SoulMgr's light data again. onStartup has to come first, since the refreshes use the lamps and
 * widgets it binds. The two buttons only send requests through SoulMgr; the view changes when
 * refreshUI or onLightChanged is called.
 */
#include "features/companions/souls/ui/SoulSummonTabController.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/layout/ArmatureHelpers.h"
#include "engine/armature/Armature.h"
#include "features/companions/souls/SoulMgr.h"
#include "features/equipment/WindowParts.h"
#include "features/equipment/growth/SmallBagNode.h"
#include "player/money/CoinShortage.h"
#include "town/windows/HelpDetailLayer.h"

namespace Orvanta {

namespace {

// Of the lamps behind the first.
const std::array<Color3B, 4> kLampColors{{{70, 255, 0}, {0, 255, 255}, {255, 0, 255}, {255, 255, 0}}};

// Asked again at each use instead of being kept, so a refresh after a change shows the manager's
// present numbers.
const SoulLightData& summons() {
    return SoulMgr::getInstance()->getLightData();
}

void burn(Armature& lamp) {
    lamp.getAnimation()->play("Fire_Stand", -1, 1);
}

}  // namespace

void SoulSummonTabController::onStartup() {
    bindChildren(&m_content,
                 {
                     bind("rewards-node", m_pool),
                     bind("empty-tip-node", m_emptyTip),
                     labelledButton("claim-bwl", m_claimBtn, "get", [this] { onClaimBtnClicked(); }),
                     labelledButton("light-bwl", m_lightBtn, "id_zhaohuan", [this] { onLightBtnClicked(); }),
                 });
    setUpLamps();
    m_pool->setCols(7);
    m_pool->setMargin(8);
    m_pool->setShowName(true);
    m_pool->setDesignItemSize({95, 119});
}

void SoulSummonTabController::refreshUI() {
    refreshContent();
    refreshLight();
    refreshBtn();
}

void SoulSummonTabController::onLightChanged() {
    // The lamp lit last sits one below the count: with 3 lights it is lamp 2. With none lit there
    // is no newest lamp, and only the refreshes below run.
    Armature** newest = summons().lights > 0 ? findRecordAt(m_lamps, summons().lights - 1) : nullptr;
    // This must come before refreshLightVisible: a lamp that is still hidden is how a new light is
    // recognised. Once it has been shown, the lighting animation would not be played.
    if (newest && !(*newest)->isVisible()) playThen(**newest, "Fire_Start", "Fire_Stand");
    refreshLightVisible();
    refreshContent();
    refreshBtn();
}

void SoulSummonTabController::onHelpDetailClicked() {
    HelpDetailLayer::presentByFile("data/soul/summonExplain.txt");
}

void SoulSummonTabController::refreshContent() {
    std::vector<SmallBagItemModel> entries;
    for (const auto& [itemId, count] : summons().rewards)
        entries.push_back(
            {.item = findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, itemId), .count = count});
    m_pool->refreshMergeDataByItemInfo(entries);
    m_emptyTip->setVisible(entries.empty());
}

void SoulSummonTabController::refreshLight() {
    refreshLightVisible();
    // Hidden lamps are set burning too; visibility alone decides which ones are seen.
    for (Armature* lamp : m_lamps) burn(*lamp);
}

void SoulSummonTabController::refreshLightVisible() {
    // Lamps light up from the left of the array: with 2 lights, indexes 0 and 1 are shown and 2 to
    // 4 hidden.
    for (int index = 0; Armature * lamp : m_lamps) lamp->setVisible(index++ < summons().lights);
}

void SoulSummonTabController::refreshBtn() {
    const SoulMgr& souls = *SoulMgr::getInstance();
    // The number of lamps already lit is the index of the next one's costs: with 2 lit, it asks
    // for entry 2.
    const SoulLightCfg next = souls.getLightCfg(summons().lights);
    m_claimBtn->setAvailable(!summons().rewards.empty());
    // With five lamps the button works for counts 0 to 4 and goes off at 5.
    m_lightBtn->setAvailable(summons().lights < std::ssize(m_lamps));
    bindChildren(&m_content,
                 {
                     showText("cost-richlabel", localized("id_zhaohuancost_%d_%d", next.cost1, next.cost2)),
                     showText("star-coin-richlabel", localized("id_left_star_coin_%d", souls.getStarCoin())),
                 });
}

void SoulSummonTabController::onLightBtnClicked() {
    SoulMgr& souls = *SoulMgr::getInstance();
    // Either currency is enough, so the alert appears only when both checks fail.
    if (!souls.isStarCoinEnoughForLight() && !souls.isMoneyEnoughForLight())
        showNoCoinAlert(CoinType::Gold, "");
    souls.reqLight();
}

void SoulSummonTabController::onClaimBtnClicked() {
    SoulMgr::getInstance()->reqClaimLightRewards();
}

void SoulSummonTabController::setUpLamps() {
    for (std::size_t index = 0; index < m_lamps.size(); ++index) {
        // The nodes are named from zero, "light0" to "light4", in the order in which they light
        // up.
        Armature* lamp = m_lamps[index] =
            ChildBinder(&m_content).g<Armature*>("light" + std::to_string(index));
        // Lamp 0 keeps the colour of its layout, and lamp 1 takes kLampColors[0]. The colour array
        // must therefore stay at least one shorter than the lamp array, never more than that.
        if (index > 0) lamp->setColor(kLampColors[index - 1]);
    }
}

}  // namespace Orvanta
