#pragma once

#include <string>

#include "engine/ui/Widget.h"

namespace Orvanta {

// The click of a finger that comes down on a button.
void playClickSound(engine::Widget::TouchEventType type);

// Which sound of the windows goes with an event.
namespace audio_utils {

void playUISound(const std::string& name);
void playRankSound(int rank);
// A negative old rank is none.
void playRankUpSound(int oldRank, int newRank);
void playEquipCreateSuccessSound(int rarity);
void playChargeSuccessSound(int rarity);
void playChargeSuccessSoundByItemId(const std::string& itemId);

}  // namespace audio_utils
}  // namespace Orvanta
