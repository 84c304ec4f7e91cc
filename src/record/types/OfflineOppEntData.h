#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "record/types/CharacterData.h"
#include "record/types/EquipData.h"
#include "record/types/PetData.h"

namespace Orvanta {

// Another player's character with everything that makes it strong.
struct OfflineOppEntData {
    // Attack, defence, hit points and skill.
    std::array<EntityProperty, 4> calcOffEntDataBattleProperty() const;

    CharacterData charData;
    std::map<int, EquipData> equipMap;
    std::vector<int> policyAdds;
    std::vector<int> tianfuAdds;
    std::vector<int> xinfaAdds;
    std::vector<int> yxpuAdds;
    std::vector<int> titleAdds;
    std::vector<PetData> petDataList;
    std::string curTitle;
};

}  // namespace Orvanta
