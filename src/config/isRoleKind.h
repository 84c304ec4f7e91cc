#pragma once

#include "config/GameTypes.h"

namespace Orvanta {

// A character, a formation entity or an aid.
constexpr bool isRoleKind(ItemType type) {
    return type == ItemType::PlayRole || type == ItemType::PolicyRole || type == ItemType::AidRole;
}

}  // namespace Orvanta
