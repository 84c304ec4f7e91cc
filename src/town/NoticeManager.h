#pragma once

#include <string>

#include "core/IGlobalObserver.h"
#include "core/Singleton.h"

namespace Orvanta {

// The red dots that tell where something waits for the player.
class NoticeManager : public Singleton<NoticeManager>, public IGlobalObserver {
public:
    void updateMail();
    void updateActivity(const std::string& activityId);
    void updateDhammaNotice();
    // While many materials change.
    void pauseDhammaNotice(bool pause);
};

}  // namespace Orvanta
