#pragma once

#include <array>
#include <map>

#include "record/json/Json.h"
#include "record/types/CharPropsData.h"

namespace Orvanta {

// The rules of the formation.
class PolicyMgr {
public:
    static PolicyMgr* getInstance();

    void onGameInited();
    void loadRecord(JsonValue& record, JsonAllocator& allocator);
    // Replaces the slots.
    void loadConfig(const JsonValue& config);

    // For the place in the team that the character holds; empty when it holds none.
    // The formation entity on each slot.
    const std::map<int, int>& getCharPolicyContentMap(int charInstanceId) const;
    // Red, yellow, blue and green lines.
    const std::array<int, 4>& getCharPolicyColorNum(int charInstanceId) const;
    int getActivedSlotCount();

    // What the three boards add, as the server says.
    std::array<CharPropsData, 3> m_policyProps;

    // By team position: the matched lines of each colour, and the piece on each slot.
    std::array<std::array<int, 4>, 3> m_policyColorNums{};
    std::array<std::map<int, int>, 3> m_policyMaps;
};

}  // namespace Orvanta
