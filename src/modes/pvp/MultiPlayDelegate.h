#pragma once

#include "core/base/Singleton.h"
#include "modes/pvp/IMultiPlayerMatchDelegate.h"

namespace Orvanta {

// The session of a live match.
class MultiPlayDelegate : public Singleton<MultiPlayDelegate>, public IMultiPlayerMatchDelegate {
public:
    void ON_UI_PvpEntryClick();
};

}  // namespace Orvanta
