#pragma once

#include <array>

#include "features/characters/BaseAdds.h"
#include "record/types/ShenqiData.h"

namespace Orvanta {

// What holds for artifacts and their slots, in windows and battle properties alike. Shares are floats
// throughout, their limits too: as doubles they would fall into other bands.

// One of attack, defence, life and skill, as a slot keeps it.
struct SlotProperty {
    int PropSlotData::*maximum;
    float PropSlotData::*share;
};

inline constexpr std::array<SlotProperty, 4> kSlotProperties{{
    {&PropSlotData::atk, &PropSlotData::atkPer},
    {&PropSlotData::def, &PropSlotData::defPer},
    {&PropSlotData::hp, &PropSlotData::hpPer},
    {&PropSlotData::skill, &PropSlotData::skillPer},
}};

// Where a slot lies in the player's record.
struct SlotPlace {
    // One of zeros when the record has none there.
    PropSlotData read() const;
    void write(const PropSlotData& data) const;

    int artifact = 0;
    int slot = 0;
};

bool isArtifactAvailable(const ShenqiData& artifact);
// Its own values and the shares of its open slots; only its own ones while it isn't available.
BaseAdds getShownArtifactTotals(const ShenqiData& artifact);
// Of all available artifacts, with every slot at its maximum.
BaseAdds sumArtifactMaxima();
// The same with the slots' shares: what counts in battle.
BaseAdds sumArtifactShares();

// From 0 for up to a fifth, to 4; 0 also for what is no share.
int getShareBand(float share);
int getSlotBand(const PropSlotData& slot);

}  // namespace Orvanta
