#pragma once

#include "core/Singleton.h"

namespace Orvanta {

struct TalentOnlineData;

// The tree of talents.
class TalentManager : public Singleton<TalentManager> {
public:
    void loadConfig();
    // The server's totals take the place of those kept here.
    void applyOnlineData(const TalentOnlineData& data);
};

}  // namespace Orvanta
