#include "features/characters/collection/CharFriendshipEffTipLayer.h"

namespace Orvanta {

bool CharFriendshipEffTipLayer::persentUnshowActivedSet() {
    return NOT_BUILT("CharFriendshipEffTipLayer::persentUnshowActivedSet");
}

}  // namespace Orvanta
