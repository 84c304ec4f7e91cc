#pragma once

#include <string>

namespace Orvanta {

struct StudyRoomData {
    int roomIdx = 0;
    int curLevel = 0;
    // -1 when no one studies.
    int finishStudyTime = -1;
    int curStudyCharId = -1;
    std::string roomTitle;
    std::string bedName;
    // The next upgrade: items with their counts, and 1 gold or any other copper.
    std::string uploadNeedItems;
    int uploadCoinTp = 0;
    int uploadNeedCoin = 0;
    float effectK = 0;
    float nextEffectK = 0;
    std::string getItemIds;
};

}  // namespace Orvanta
