#include "features/activities/GodEquipActivityUI.h"

namespace Orvanta {

GodEquipActivityUI* GodEquipActivityUI::create() {
    return NOT_BUILT("GodEquipActivityUI::create");
}

}  // namespace Orvanta
