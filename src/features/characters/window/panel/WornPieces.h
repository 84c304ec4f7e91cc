#pragma once

#include <string>

#include "config/GameTypes.h"

namespace Orvanta {

class CharacterData;

inline constexpr int kEquipSlotCount = 4;

enum class SetPartner { anyPiece, otherKind };
// Whether another slot has such a piece of the same set.
bool hasSetPartner(const CharacterData& character, int slot, SetPartner partner);

// In the record at once, and queued for the server; the analytics hear of it as this event. False when the
// piece is there already.
bool putOn(CharacterData& character, int slot, int equipInstanceId, const char* event);

}  // namespace Orvanta
