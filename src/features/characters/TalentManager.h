#pragma once

#include "core/Singleton.h"

namespace Orvanta {

// The tree of talents.
class TalentManager : public Singleton<TalentManager> {
public:
    void loadConfig();
};

}  // namespace Orvanta
