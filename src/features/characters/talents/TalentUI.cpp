#include "features/characters/talents/TalentUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool TalentUI::init() {
    return NOT_BUILT_WINDOW("TalentUI");
}

}  // namespace Orvanta
