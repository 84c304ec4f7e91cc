#include "features/social/friends/SuggestFriendUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool SuggestFriendUI::init() {
    return NOT_BUILT_WINDOW("SuggestFriendUI");
}

void SuggestFriendUI::updateData() {
    NOT_BUILT("SuggestFriendUI::updateData");
}

}  // namespace Orvanta
