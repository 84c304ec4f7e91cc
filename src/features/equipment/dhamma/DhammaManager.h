#pragma once

#include "core/base/Singleton.h"
#include "record/json/Json.h"

namespace Orvanta {

// The dhamma manuals, which strengthen every character.
class DhammaManager : public Singleton<DhammaManager> {
public:
    // Also from the replies that change the manuals.
    void loadRecord(JsonValue& record, JsonAllocator& allocator);

    // What all manuals add together, as the server says.
    int m_atk = 0;
    int m_def = 0;
    int m_hp = 0;
    int m_skill = 0;
};

}  // namespace Orvanta
