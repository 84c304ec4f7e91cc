#pragma once

#include <string>
#include <vector>

#include "engine/base/Color.h"

namespace Orvanta {

struct StudyRoomData;

// What the texts in a room's record mean.

struct BedName {
    // Of "key:grade"; without a grade it is the lowest.
    static BedName of(const std::string& bedName);

    std::string key;
    Color3B color;
};

// Whether the player can pay for the room's next level. Appends the items of that price to the two lists.
bool checkNeedItemIsEnough(const StudyRoomData& room, std::vector<std::string>& itemIds,
                           std::vector<int>& counts);
// The item that a study is shown to give.
std::string getStudyYieldId(const StudyRoomData& room);
// In gold, for ending a study early.
int getQuickDonePrice(int rarity, int starLevel, float effectK);

}  // namespace Orvanta
