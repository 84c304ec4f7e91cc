#pragma once

#include <string>

#include "server/transport/Done.h"

namespace Orvanta {

// The player's name, tutorial and mails. The caller changes the mails.
class WebServersPlayer {
public:
    static void setRecordName(const std::string& name, const Done<>& done);
    // What fails waits in `CacheWebserversData`.
    static void uploadGuideStatusMap(const Done<>& done);
    static void getOneMailReward(const std::string& mailId, const Done<>& done);
    // After a success: whether the server's answer came. If not, the record has all that the mails brought.
    static void getAllMailReward(const Done<bool>& done);
    static void updateMailDataMap(const Done<>& done);
};

}  // namespace Orvanta
