#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "features/activities/titles/CriteriaProgress.h"
#include "features/activities/titles/ITitleObserver.h"
#include "features/characters/BaseAdds.h"
#include "record/json/Json.h"
#include "record/types/CharPropsData.h"

namespace Orvanta {

// The titles that the player can earn and wear.
class TitleMgr : public Singleton<TitleMgr>, public Observable<ITitleObserver> {
public:
    void loadRecord(JsonValue& record, JsonAllocator& allocator);
    // Replaces what each title asks for.
    void loadConfig(const JsonValue& config);
    // The table stays.
    void forgetPlayer();

    // The title that the player wears; null and empty without one.
    const CriteriaProgress* GetActivedTitle() const;
    std::string GetActivedTitleName() const;
    // What the player's titles add together.
    BaseAdds GetTotalADD() const;
    bool hasClaimableTitle() const;
    // Null for an unknown one.
    const CriteriaProgress* GetProgress(const std::string& titleId) const;
    // These answer whether a request is on its way; the observers hear of a success.
    bool asyncActiveTitle(const std::string& titleId);
    bool asyncClaimTitle(const std::string& titleId);

    // The ids of the owned ones, and of the one that is worn.
    std::vector<std::string> titles;
    std::string curTitle;
    // By id.
    std::map<std::string, CriteriaProgress> m_progresses;

private:
    void syncProgresses();
    void request(const char* function, const std::string& titleId,
                 void (TitleMgr::*onSuccess)(const std::string&));
    void wear(const std::string& titleId);
    void own(const std::string& titleId);

    // The progresses point into it.
    std::map<std::string, CriteriaCfg> m_configs;
    CharPropsData m_totalProps;
};

}  // namespace Orvanta
