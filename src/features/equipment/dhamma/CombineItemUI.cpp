/*
 * Runs the window that combines ingredients into one material. The state starts the work at
 * waiting and is busy from the request until the effect has ended, then ready; a failed request
 * leads back to waiting. If the window is covered when the answer comes, it goes to combined and
 * skips the effect. One button serves all of this: it combines while waiting and closes the window
 * afterwards. initById must succeed before anything else is used.
 */
#include "features/equipment/dhamma/CombineItemUI.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/layout/ArmatureHelpers.h"
#include "engine/armature/Armature.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/ItemBoxLooks.h"
#include "features/equipment/WindowParts.h"
#include "features/equipment/dhamma/DhammaLinks.h"
#include "features/equipment/dhamma/DhammaManager.h"
#include "player/items/RewardList.h"
#include "server/functions/WebServersSkills.h"

namespace Orvanta {
namespace {

constexpr std::size_t kMostIngredients = 3;

}  // namespace

bool CombineItemUI::initById(const std::string& materialId) {
    const ItemDataInfo* material = findItemRecord(materialId);
    // Checked before the layout is loaded: an unknown material or one without a recipe opens no
    // window.
    if (!material || material->combine.empty()) return false;
    m_materialId = materialId;
    const auto close = [this] {
        // Closing is refused from the request until the effect has ended, as busy lasts that long.
        if (m_state != State::busy) closeIfOnTop();
    };
    if (!initWithLayout(
            "UI/DhammaUI/DhammaItemLayer.csb",
            {bind("combine-arm", m_effect), onTap("close-btn", close),
             labelledButton("combine-bwl", m_button, "LC_COMBINE", [this] { onCombineBtnClicked(); })}))
        return false;
    m_effect->setVisible(false);
    showRecipe(*material);
    refreshCounts();
    return true;
}

void CombineItemUI::OBS_materialChanged(const std::string& itemId) {
    // Once the wanted material itself changes, its box goes from 0 of 1 to 1 of 1, however many
    // are owned.
    if (itemId == m_materialId) m_resultBox->setInnerNumWithTotal(1, 1);
    refreshCounts();
}

void CombineItemUI::showRecipe(const ItemDataInfo& material) {
    // The layout has one group for two ingredients and one for three; a shorter recipe uses the
    // first.
    const bool isOfThree = material.combine.size() >= kMostIngredients;
    Node* ofTwo = nullptr;
    Node* ofThree = nullptr;
    bindChildren(m_rootNode, {bind("c-2-node", ofTwo), bind("c-3-node", ofThree)});
    ofTwo->setVisible(!isOfThree);
    ofThree->setVisible(isOfThree);
    m_movement = isOfThree ? "Animation2" : "Animation1";

    const ChildBinder children(isOfThree ? ofThree : ofTwo);
    children(&m_resultBox, "d-ib");
    showItemInBox(*m_resultBox, material.ItemID, 1);
    m_resultBox->setInnerNumWithTotal(0, 1);
    // The boxes are numbered from 1, so the first ingredient goes to "c-1-ib". A recipe of more
    // than three shows just its first three.
    for (std::size_t i = 0; i < std::min(material.combine.size(), kMostIngredients); ++i) {
        const Ingredient ingredient{material.combine[i].materialId, material.combine[i].count,
                                    children.g<ItemBoxWithText*>("c-" + std::to_string(i + 1) + "-ib")};
        if (const ItemDataInfo* item = findItemRecord(ingredient.id)) showItemLook(*ingredient.box, *item);
        ingredient.box->setVisible(true);
        // The ingredient is captured by value, since the local one is gone when the click comes.
        onBoxClick(*ingredient.box, [this, ingredient] { onIngredientClicked(ingredient); });
        m_ingredients.push_back(ingredient);
    }
}

void CombineItemUI::refreshCounts() {
    for (const Ingredient& ingredient : m_ingredients)
        ingredient.box->setInnerNumWithTotal(countOwnedMaterial(ingredient.id), ingredient.needed);
    // Only a waiting window sets the button here; otherwise a change of material could grey the
    // button that later closes the window.
    if (m_state == State::waiting)
        setButtonActive(*m_button, DhammaManager::getInstance()->canCombineMaterial(m_materialId));
}

void CombineItemUI::onIngredientClicked(const Ingredient& ingredient) {
    // Only an ingredient that is short leads on: owning 2 of 5 opens the hint, owning 5 does
    // nothing.
    if (m_state == State::waiting && countOwnedMaterial(ingredient.id) < ingredient.needed)
        showWhereToGetMaterial(ingredient.id, ingredient.needed, m_parentGuideHelper, 2);
}

void CombineItemUI::onCombineBtnClicked() {
    if (m_state == State::busy || !isOnTop()) return;
    // Keeps the window alive through this method, because m_state and m_useCallback are still read
    // after it has closed.
    const RefPtr<CombineItemUI> held(this);
    if (m_state != State::waiting) {
        closeWindowAtOnce();
        // The callback runs only from ready; a window in the combined state just closes.
        if (m_state == State::ready && m_useCallback) m_useCallback();
    } else if (DhammaManager::getInstance()->canCombineMaterial(m_materialId)) {
        // Set before the request goes out, so a second click can't send another. The callback
        // holds a reference too, which keeps the window alive until the answer.
        m_state = State::busy;
        WebServersSkills::combineMaterial(m_materialId, [this, held](bool isOk) {
            if (isOk) return onCombined();
            m_state = State::waiting;
        });
    }
}

void CombineItemUI::onCombined() {
    // Done before the check for the top window, so the result reaches the manager even when the
    // effect is skipped.
    DhammaManager::getInstance()->combineMaterial(m_materialId);
    if (!isOnTop()) {
        m_state = State::combined;
        return;
    }
    m_effect->setVisible(true);
    playToEnd(*m_effect, m_movement, [this] { onEffectEnded(); });
    audio_utils::playUISound("dhamma_combineMaterial");
}

void CombineItemUI::onEffectEnded() {
    audio_utils::playUISound("xinfahecheng");
    // Until now the state was still busy, which kept clicks and closing out during the effect.
    // From here the next click closes the window and runs the use callback.
    m_state = State::ready;
    m_button->setColorType(ButtonWithLabel::ColorType::blue);
    m_button->setBtnLabelString(localized("can equip"));
    if (m_refreshCallback) m_refreshCallback();
}

}  // namespace Orvanta
