#pragma once

#include <string>
#include <vector>

#include "server/transport/Done.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

struct PropSlotData;
struct ShenqiData;

// Pets and artifacts. The caller stores the artifact or its slot.
class WebServersCompanions : public ReturnCodes {
public:
    static void addPetExp(const std::string& petId, int times, const Done<>& done);
    // The gem that was made.
    static void composeGem(const std::string& gemId, const Done<const std::string&>& done);
    // The artifact, the slot that has opened, whether its level rose, whether another artifact is unlocked.
    static void upgradeShenqi(int index, const Done<const ShenqiData&, int, bool, bool>& done);
    // `changes` has a flag for each property: "1,0,0,1".
    static void xilianShenqi(int shenqiIndex, int slotIndex, const std::string& changes,
                             const Done<const PropSlotData&>& done);
    static void xilianShenqiTen(int shenqiIndex, int slotIndex, int changeIndex,
                                const Done<const std::vector<float>&>& done);
    static void xilianReplace(int shenqiIndex, int slotIndex, const Done<const PropSlotData&>& done);
    static void xilianReplaceTen(int selectIndex, const Done<>& done);
};

}  // namespace Orvanta
