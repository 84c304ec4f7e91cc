#include "record/types/StageRecordInfo.h"

#include <algorithm>

#include "core/files/IStreamIO.h"

namespace Orvanta {

StageRecordInfo StageRecordInfo::unlocked(const std::string& recordId) {
    StageRecordInfo info;
    info.stageName = recordId;
    return info;
}

void StageRecordInfo::copyWithoutTask(const StageRecordInfo& other) {
    unlockDoor = other.unlockDoor;
    arriveMaps = other.arriveMaps;
    enterCount = other.enterCount;
    passLevel = std::max(passLevel, other.passLevel);
    getTreasureIds = other.getTreasureIds;
    specialEventId = other.specialEventId;
    stageName = other.stageName;
}

IStreamIO& operator<<(IStreamIO& stream, const StageRecordInfo& info) {
    return stream << info.unlockDoor << info.arriveMaps << info.enterCount << info.passLevel
                  << info.specialEventId << info.getTreasureIds << info.stageName;
}

const IStreamIO& operator>>(const IStreamIO& stream, StageRecordInfo& info) {
    // Lists are read by appending.
    info.unlockDoor.clear();
    info.arriveMaps.clear();
    info.getTreasureIds.clear();
    return stream >> info.unlockDoor >> info.arriveMaps >> info.enterCount >> info.passLevel >>
           info.specialEventId >> info.getTreasureIds >> info.stageName;
}

}  // namespace Orvanta
