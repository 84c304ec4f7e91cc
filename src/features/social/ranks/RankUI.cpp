#include "features/social/ranks/RankUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool RankUI::init() {
    return NOT_BUILT_WINDOW("RankUI");
}

}  // namespace Orvanta
