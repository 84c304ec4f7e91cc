#include "features/companions/pets/PetManagerUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool PetManagerUI::init() {
    return NOT_BUILT_WINDOW("PetManagerUI");
}

}  // namespace Orvanta
