#pragma once

#include <map>
#include <string>

#include "core/base/Observer.h"
#include "features/social/FriendData.h"

namespace Orvanta {

// Hears the answers to requests about friends.
class IFriendObserver : public Observer<IFriendObserver> {
public:
    virtual void OBS_OnGetFriendList(bool /*isOk*/, const std::map<std::string, FriendData>& /*friends*/) {}
};

}  // namespace Orvanta
