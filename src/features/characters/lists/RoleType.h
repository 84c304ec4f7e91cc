#pragma once

namespace Orvanta {

// Whom a list shows.
enum class RoleType : int { Character = 0, Aid = 1, Policy = 2 };

}  // namespace Orvanta
