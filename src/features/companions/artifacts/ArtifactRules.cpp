/*
 * Adds up what artifacts and their slots give, and sorts shares into bands for display. Both sums
 * over the record share one loop and differ only in the function that adds a slot, so the rule for
 * availability is the same in each. A slot's place is kept as two indices and looked up anew at
 * each read or write, so it holds no pointer into the record.
 */
#include "features/companions/artifacts/ArtifactRules.h"

#include "core/base/FindRecord.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

using AddSlot = void (*)(BaseAdds& sums, const PropSlotData& slot);

// The sum is cut to a whole number after every slot.
void addShares(BaseAdds& sums, const PropSlotData& slot) {
    for (std::size_t i = 0; i < sums.size(); ++i) {
        const float amount =
            static_cast<float>(slot.*kSlotProperties[i].maximum) * slot.*kSlotProperties[i].share;
        // With a sum of 10, a maximum of 25 and a share of 0.5, 22.5 becomes 22; a second such
        // slot gives 34, not 35.
        sums[i] = Value(static_cast<float>(sums[i]) + amount).asInt();
    }
}

void addMaxima(BaseAdds& sums, const PropSlotData& slot) {
    addTo(sums, {slot.atk, slot.def, slot.hp, slot.skill});
}

BaseAdds sumAvailable(AddSlot addSlot) {
    BaseAdds sums{};
    for (const ShenqiData& artifact : GameRecord::getInstance()->m_shenqiDataVec) {
        if (!isArtifactAvailable(artifact)) continue;
        addTo(sums, {artifact.atk, artifact.def, artifact.hp, artifact.skill});
        for (const PropSlotData& slot : artifact.slotDataVec) addSlot(sums, slot);
    }
    return sums;
}

}  // namespace

PropSlotData SlotPlace::read() const {
    const ShenqiData* owner = findRecordAt(GameRecord::getInstance()->m_shenqiDataVec, artifact);
    const PropSlotData* data = owner ? findRecordAt(owner->slotDataVec, slot) : nullptr;
    return data ? *data : PropSlotData();
}

void SlotPlace::write(const PropSlotData& data) const {
    GameRecord::getInstance()->setShenqiSlotData(artifact, slot, data);
}

bool isArtifactAvailable(const ShenqiData& artifact) {
    // An unlock level of -1 makes an artifact available whatever its flag says.
    return artifact.isUnlocked || artifact.unlockLevel == -1;
}

BaseAdds getShownArtifactTotals(const ShenqiData& artifact) {
    BaseAdds totals{artifact.atk, artifact.def, artifact.hp, artifact.skill};
    for (const PropSlotData& slot : artifact.slotDataVec)
        if (slot.isUnlocked && isArtifactAvailable(artifact)) addShares(totals, slot);
    return totals;
}

BaseAdds sumArtifactMaxima() {
    return sumAvailable(addMaxima);
}

BaseAdds sumArtifactShares() {
    return sumAvailable(addShares);
}

// A limit belongs to the band below it: 0.2 gives 0, 0.5 gives 2 and 1.0 gives 4. Anything above
// 1.0 passes all limits and gives 0.
int getShareBand(float share) {
    for (int band = 0; const float limit : {0.2f, 0.4f, 0.6f, 0.8f, 1.0f}) {
        if (share <= limit) return band;
        ++band;
    }
    return 0;
}

int getSlotBand(const PropSlotData& slot) {
    // The plain average decides: shares of 0.2, 0.4, 0.6 and 1.0 make 0.55, which is band 2.
    return getShareBand((slot.atkPer + slot.defPer + slot.hpPer + slot.skillPer) / 4);
}

}  // namespace Orvanta
