#include "features/social/friends/FriendUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool FriendUI::init() {
    return NOT_BUILT_WINDOW("FriendUI");
}

}  // namespace Orvanta
