#pragma once

#include <string>

#include "core/base/Observer.h"

namespace Orvanta {

// A hit that another player has told in the world chat.
struct HitDamageBroadcastMsg {
    int bossType = 0;
    int damage = 0;
    std::string senderName;
};

// Hears the outcome of every request about a public boss or a fort. An error is a key of the text table.
class IPubBossObserver : public Observer<IPubBossObserver> {
public:
    virtual void OBS_OnStartHit(int /*type*/, bool /*isOk*/, const std::string& /*error*/) {}
    virtual void OBS_OnHit(int /*type*/, bool /*isOk*/, const std::string& /*error*/) {}
    // After each page.
    virtual void OBS_OnGetRank(int /*type*/, bool /*isOk*/, const std::string& /*error*/) {}
    virtual void OBS_OnGetStatus(int /*type*/, bool /*isOk*/, const std::string& /*error*/) {}
    virtual void OBS_OnBuyDrumbuff(int /*type*/, bool /*isOk*/) {}
    virtual void OBS_OnBroadcastDamage(const HitDamageBroadcastMsg&) {}
};

}  // namespace Orvanta
