/*
 * Passes the window's current character to show(), and does nothing while there is none.
 */
#include "features/characters/window/tabs/CharInfoLayerTabController.h"

#include "features/characters/window/CharInfoLayer.h"

namespace Orvanta {

void CharInfoLayerTabController::refresh() {
    if (const CharacterData* character = m_owner.getCurChar()) show(*character);
}

}  // namespace Orvanta
