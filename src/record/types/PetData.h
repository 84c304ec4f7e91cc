#pragma once

#include <map>
#include <string>
#include <vector>

namespace Orvanta {

struct PetData {
    // Only a slot that has a gem already.
    void setGemIdToGemMap(int slot, const std::string& gemId);

    std::string infoId;
    std::string iconFile;
    std::string titleFile;
    int curLevel = 0;
    int curExp = 0;
    int maxExp = 0;
    int atk = 0;
    int def = 0;
    int hp = 0;
    int skill = 0;
    // Team level; -1 for none.
    int unlock_level = 0;
    bool isUnlocked = false;
    std::map<int, std::string> gemMap;
    std::map<int, int> gemTypeMap;
    std::vector<int> slot_unlock;
};

}  // namespace Orvanta
