#pragma once

#include "record/types/OnlineFakePlayerInfo.h"

namespace Orvanta {

enum class UIWorldSceneType : int;

// A made-up player for a hub, dressed about as well as the real one.
OnlineFakePlayerMiniInfo drawFakePlayer(UIWorldSceneType scene);
int drawFakeEquipRarity(int highestCharLevel);

}  // namespace Orvanta
