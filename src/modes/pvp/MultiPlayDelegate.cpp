#include "modes/pvp/MultiPlayDelegate.h"

namespace Orvanta {

void MultiPlayDelegate::ON_UI_PvpEntryClick() {
    NOT_BUILT("MultiPlayDelegate::ON_UI_PvpEntryClick");
}

}  // namespace Orvanta
