#pragma once

#include <map>
#include <string>
#include <vector>

#include "record/types/StageTaskRecord.h"

namespace Orvanta {

class IStreamIO;

// The player's progress in one stage on one difficulty.
struct StageRecordInfo {
    // A stage that was just unlocked.
    static StageRecordInfo unlocked(const std::string& recordId);
    // Everything but the tasks; the better pass stays.
    void copyWithoutTask(const StageRecordInfo& other);

    std::vector<std::string> unlockDoor;
    std::vector<std::string> arriveMaps;
    // Negative while locked.
    int enterCount = 0;
    // The stars of the best pass; negative before it.
    int passLevel = -1;
    std::vector<int> getTreasureIds;
    int specialEventId = -1;
    std::map<int, StageTaskRecord> m_tasks;
    // Its key among the records: the stage's name, with "_Hard" on the hard difficulty.
    std::string stageName;
    int extra_reward = 0;
};

IStreamIO& operator<<(IStreamIO& stream, const StageRecordInfo& info);
const IStreamIO& operator>>(const IStreamIO& stream, StageRecordInfo& info);

}  // namespace Orvanta
