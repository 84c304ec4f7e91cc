/*
 * Lists the materials for the next rarity step, sets the button to match and requests the step on
 * a tap. A tap is checked for the last level, then the price, then the materials, before anything
 * is sent. When the request succeeds, the window is refreshed and a result shows the power before
 * and after.
 */
#include "features/characters/window/tabs/CharInfoLayerUpgradeRarityTabController.h"

#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "features/characters/growth/CharAdvanceRarityMgr.h"
#include "features/characters/lists/ItemListNode.h"
#include "features/characters/popups/CharAdvanceRarityUI.h"
#include "features/characters/window/CharInfoLayer.h"
#include "player/money/CoinShortage.h"
#include "player/money/showCost.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

CharAdvanceRarityMgr& rarities() {
    return *CharAdvanceRarityMgr::getInstance();
}

bool isAtLastLevel(const CharacterData& character) {
    return rarities().isMaxAdvanceLv(character.m_infoId, character.m_advanceLv);
}

void showAdvanced(CharInfoLayer& window, int instanceId, int powerBefore) {
    // Looked up anew by id, as this runs only after the request has been answered.
    const CharacterData* character = findRecord(GameRecord::getInstance()->m_characterDataMap, instanceId);
    if (!character) return;
    // Comes before the result is made, so the window is up to date even when no result can be
    // shown.
    window.refreshRarityInfo(character->m_infoId);
    CharAdvanceRarityUI* result = CharAdvanceRarityUI::create();
    if (!result) return;
    result->playWithCharDataId(instanceId, powerBefore, character->getVisualBattlePoint());
    showGrowthResult(result, window.m_parentGuideHelper);
}

}  // namespace

void CharInfoLayerUpgradeRarityTabController::refreshList(const CharacterData& character) {
    m_items->refreshRecipe(
        {"@char_rarity:" + character.m_infoId, rarities().getIngredientsForPersent(character)});
}

void CharInfoLayerUpgradeRarityTabController::refreshBtn(const CharacterData& character) {
    // Coins play no part in this: with the materials there but too few coins the button stays
    // available, and a tap brings the coin alert.
    const bool isPossible = !isAtLastLevel(character) && rarities().isIngredientEnough(character);
    m_button->setAvailable(isPossible);
    m_button->setBtnLabelString(localized(isAtLastLevel(character) ? "Max" : "id_shenp"));
    const CharAdvanceRarityCfg& level = *rarities().getCurAdvanceLvCfg(character);
    // The plain label set above stays when the step is free or not possible; otherwise the price
    // joins it.
    if (!isPossible || !level.hasPrice()) return;
    showCost(*m_button, localized("id_shenp"), level.getCoinType(), level.cost);
}

void CharInfoLayerUpgradeRarityTabController::onButtonTapped() {
    const CharacterData* character = m_owner.getCurChar();
    if (character && !isAtLastLevel(*character)) onUpgradeCharRarityBtnClicked(*character);
}

void CharInfoLayerUpgradeRarityTabController::onUpgradeCharRarityBtnClicked(const CharacterData& character) {
    const CharAdvanceRarityCfg& level = *rarities().getCurAdvanceLvCfg(character);
    // Price before materials: a player who lacks both hears only of the coins.
    if (level.hasPrice() && !checkCanPayCost(level.cost, level.getCoinType(), false)) {
        showNoCoinAlert(level.getCoinType(), CharInfoLayer::kName);
    } else if (!rarities().isIngredientEnough(character)) {
        showNotice(localized("id_advance_lacks_material"));
    } else {
        const int id = character.m_saveInstanceId;
        // The RefPtr keeps the window alive until the answer. Id and power are copied, and the
        // power is taken now because the advance may change it.
        rarities().requestAdvanceLv(
            id, [window = RefPtr(&m_owner), id, before = character.getVisualBattlePoint()](bool isOk) {
                if (isOk) showAdvanced(*window, id, before);
            });
    }
}

}  // namespace Orvanta
