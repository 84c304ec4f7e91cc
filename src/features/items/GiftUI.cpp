#include "features/items/GiftUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool GiftUI::init(const std::string&) {
    return NOT_BUILT_WINDOW("GiftUI");
}

}  // namespace Orvanta
