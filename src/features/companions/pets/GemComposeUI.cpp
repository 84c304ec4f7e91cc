#include "features/companions/pets/GemComposeUI.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/PicRuleUI.h"
#include "engine/armature/Armature.h"
#include "features/companions/CompanionWindows.h"
#include "features/companions/pets/PetRules.h"
#include "features/equipment/WindowParts.h"
#include "player/items/ItemBoxWithText.h"
#include "server/functions/WebServersCompanions.h"

namespace Orvanta {

bool GemComposeUI::init(const std::string& gemId) {
    using enum ButtonWithLabel::ColorType;
    if (!findPetGem(gemId)) return false;
    if (!initWithLayout("UI/PetUI/gemComposeLayer.csb",
                        {
                            onTap("closeBtn", [this] { closeIfOnTop(); }),
                            onTap("ruleBtn", [] { showRulePicture("UI/PetUI/SS_Guize2.png"); }),
                            labelledButton("equipBtn", "setSlot", blue, [this] { fit(); }),
                            labelledButton(
                                "composeBtn", m_composeBtn, "compose", [this] { compose(); }, blue),
                            bind("leftGemNode", m_box),
                            m_stats.bindUnder(""),
                        }))
        return false;
    _refreshGemInfo(gemId, false);
    return true;
}

void GemComposeUI::_refreshGemInfo(const std::string& gemId, bool playsEffects) {
    if (const PetGemInfo* gem = findPetGem(gemId)) m_gem = gem;
    m_stats.show({m_gem->atk, m_gem->def, m_gem->hp, m_gem->skill}, "");
    bindChildren(m_rootNode, {showText("gemNameLabel", localized(m_gem->itemData->ItemName))});
    showBox();
    if (m_gem->lvUpCost < 1) m_composeBtn->setBtnLabelString(localized("Max"));
    if (!canCompose()) m_composeBtn->setColorType(ButtonWithLabel::ColorType::gray);
    if (playsEffects) playEffects();
}

bool GemComposeUI::canCompose() const {
    return m_gem->lvUpCost >= 1 && countOwnedGems(m_gem->infoId) >= m_gem->lvUpCost;
}

void GemComposeUI::compose() {
    if (!canCompose()) return;
    WebServersCompanions::composeGem(m_gem->infoId,
                                     [window = RefPtr(this)](bool isOk, const std::string& resultId) {
                                         if (!isOk) return;
                                         audio_utils::playUISound("hechengbaoshi");
                                         window->_refreshGemInfo(resultId, true);
                                         if (window->m_afterComposeCallback) window->m_afterComposeCallback();
                                     });
}

void GemComposeUI::fit() {
    if (!isOnTop()) return;
    audio_utils::playUISound("xiangqianbaoshi");
    closeWindow();
    if (m_setIntoSlotCallback) m_setIntoSlotCallback(m_gem->infoId);
}

void GemComposeUI::showBox() {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    const int owned = countOwnedGems(m_gem->infoId);
    m_box->setData({.cellConfig = config.getCellConfigInfo(m_gem->itemData->SrcName),
                    .count = owned,
                    .kindData = config.getPackDataItemByName(m_gem->infoId)});
    // The window has a label of its own for that.
    m_box->setItemName("");
    OrvantaRichLabel* count = m_box->getInnerLabel();
    if (count && owned < m_gem->lvUpCost) {
        count->setDefaultFontColor({255, 0, 0});
        count->refresh();
    }
}

void GemComposeUI::playEffects() {
    playEffect(*m_rootNode, {"a1Arm", "a2Arm", "a3Arm", "a4Arm"}, "ChageEf");
    playEffect(*m_rootNode, {"a-arm", "bArm"}, "FrameEf");
}

}  // namespace Orvanta
