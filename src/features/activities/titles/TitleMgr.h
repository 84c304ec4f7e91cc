#pragma once

#include <string>

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "features/activities/titles/CriteriaProgress.h"
#include "features/activities/titles/ITitleObserver.h"
#include "features/characters/BaseAdds.h"
#include "record/json/Json.h"

namespace Orvanta {

// The titles that the player can earn and wear.
class TitleMgr : public Singleton<TitleMgr>, public Observable<ITitleObserver> {
public:
    void loadRecord(JsonValue& record, JsonAllocator& allocator);
    // Replaces what each title asks for.
    void loadConfig(const JsonValue& config);
    // The title that the player wears.
    std::string GetActivedTitleName() const;
    // What the player's titles add together.
    BaseAdds GetTotalADD() const;
    bool hasClaimableTitle() const;
    // Null for an unknown one.
    const CriteriaProgress* GetProgress(const std::string& titleId) const;
    // These answer whether a request is on its way; the observers hear of a success.
    bool asyncActiveTitle(const std::string& titleId);
    bool asyncClaimTitle(const std::string& titleId);

    std::string curTitle;
    std::map<std::string, CriteriaProgress> m_progresses;
};

}  // namespace Orvanta
