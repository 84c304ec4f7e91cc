#pragma once

#include "core/Singleton.h"

namespace Orvanta {

// The boss that all players fight.
class PubBossMgr : public Singleton<PubBossMgr> {
public:
    void loadConfigFromFile();
};

}  // namespace Orvanta
