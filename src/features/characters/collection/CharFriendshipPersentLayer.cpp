#include "features/characters/collection/CharFriendshipPersentLayer.h"

namespace Orvanta {

void CharFriendshipPersentLayer::persentLayer(const std::string&, const std::string&) {
    NOT_BUILT("CharFriendshipPersentLayer::persentLayer");
}

}  // namespace Orvanta
