#pragma once

#include <string>
#include <vector>

namespace Orvanta {

// A refining slot of an artifact.
struct PropSlotData {
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;
    float atkPer = 0;
    float defPer = 0;
    float hpPer = 0;
    float skillPer = 0;
    bool isUnlocked = false;
};

// An artifact.
struct ShenqiData {
    std::string infoId;
    std::string iconFile;
    std::string titleFile;
    int curLevel = 0;
    int maxLevel = 0;
    int curExp = 0;
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;
    std::string beforeUnlockId;
    // Team level; -1 for none.
    int unlockLevel = 0;
    bool isUnlocked = false;
    int levUpCost = 0;
    int levUpCostType = 0;
    std::string costMtId;
    int costMtNum = 0;
    std::vector<PropSlotData> slotDataVec;
};

}  // namespace Orvanta
