#pragma once

#include <array>

#include "record/CharPropsData.h"
#include "record/json/Json.h"

namespace Orvanta {

// The rules of the formation.
class PolicyMgr {
public:
    static PolicyMgr* getInstance();

    void onGameInited();
    void loadRecord(JsonValue& record, JsonAllocator& allocator);

    // What the three boards add, as the server says.
    std::array<CharPropsData, 3> m_policyProps;
};

}  // namespace Orvanta
