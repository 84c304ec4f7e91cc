#pragma once

#include <string>

#include "core/base/Singleton.h"
#include "features/characters/BaseAdds.h"
#include "record/json/Json.h"

namespace Orvanta {

// The titles that the player can earn and wear.
class TitleMgr : public Singleton<TitleMgr> {
public:
    void loadRecord(JsonValue& record, JsonAllocator& allocator);
    // Replaces what each title asks for.
    void loadConfig(const JsonValue& config);
    // The title that the player wears.
    std::string GetActivedTitleName() const;
    // What the player's titles add together.
    BaseAdds GetTotalADD() const;
    bool hasClaimableTitle() const;
};

}  // namespace Orvanta
