#include "features/characters/popups/CharLevelLine.h"

#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/layout/ChildBinder.h"
#include "core/text/TextHelpers.h"
#include "engine/text/Label.h"
#include "engine/ui/LoadingBar.h"
#include "features/characters/collection/EntBagData.h"
#include "player/items/ItemBoxWithText.h"
#include "record/types/CharacterData.h"

namespace Orvanta {

void showCharLevelLine(Node& window, const CharacterData& character, int addedExp) {
    ItemBoxWithText* head = nullptr;
    Label* level = nullptr;
    LoadingBar* bar = nullptr;
    Label* numbers = nullptr;
    bindChildren(&window, {bind("head-ib", head), bind("level-label", level), bind("exp-progress/bar", bar),
                           bind("exp-progress/label", numbers)});
    const EntBagData entry{.m_instanceId = character.m_saveInstanceId, .m_infoId = character.m_infoId};
    entry.getIconViewData().updateToIcon(head);
    level->setString(localized("Lv%d", character.m_saveLevel));

    const int needed = CharacterData::getNeedExp(character.m_saveLevel);
    const int reached = clampedSum(character.m_saveExp, addedExp);
    bar->setPercent(needed > 0 ? static_cast<float>(reached) * 100 / static_cast<float>(needed) : 100);
    numbers->setString(needed > 0 ? createStringFromFormat("%d/%d", reached, needed) : "MAX");
}

}  // namespace Orvanta
