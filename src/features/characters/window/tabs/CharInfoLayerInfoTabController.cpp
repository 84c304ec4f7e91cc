/*
 * Binds the detail sheet and both buttons once in onStartup(), which must run before the first
 * refresh because show() uses the bound sheet. A refresh hands the window's character to the
 * sheet, while taps go straight on to the window.
 */
#include "features/characters/window/tabs/CharInfoLayerInfoTabController.h"

#include "core/widgets/ButtonBinding.h"
#include "features/characters/window/CharInfoLayer.h"
#include "features/characters/window/detail/CharDetailInfoNode.h"

namespace Orvanta {

void CharInfoLayerInfoTabController::onStartup() {
    constexpr auto kGold = ButtonWithLabel::ColorType::gold;
    bindChildren(&m_panel,
                 {bind("detail-info-node", m_details),
                  labelledButton("demoBtn", "LC_TRY_PLAY", kGold, [this] { m_owner.onDemoBtnClicked(); }),
                  labelledButton("auto-equip-bwl", "id_auto_change_equip", kGold,
                                 [this] { m_owner.onAutoEquipClicked(); })});
}

void CharInfoLayerInfoTabController::show(const CharacterData& character) {
    m_details->refreshChar(character);
}

}  // namespace Orvanta
