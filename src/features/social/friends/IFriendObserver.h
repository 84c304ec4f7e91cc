#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/base/Observer.h"
#include "record/types/FriendData.h"

namespace Orvanta {

// Hears what becomes of requests about friends, and what friends tell by chat. A message is ready to be
// shown.
class IFriendObserver : public Observer<IFriendObserver> {
public:
    using Text = const std::string&;
    using Players = std::map<std::string, FriendData>;

    virtual void OBS_OnDelFriend(Text /*account*/, bool /*isOk*/, Text /*message*/) {}
    virtual void OBS_OnAddFriend(Text /*account*/, bool /*isOk*/, Text /*message*/) {}
    virtual void OBS_OnGetFriendList(bool /*isOk*/, const Players& /*friends*/) {}
    virtual void OBS_OnGetSuggestList(bool /*isOk*/, const Players& /*suggestions*/) {}
    virtual void OBS_OnGetEnergy(Text /*account*/, bool /*isOk*/, int /*energy*/, Text /*message*/) {}
    virtual void OBS_OnGiftEnergy(Text /*account*/, bool /*isOk*/, Text /*message*/) {}
    virtual void OBS_OnPrivateMessage(Text /*account*/) {}
    // A window wants the conversation with this partner opened.
    virtual void OBS_OnPrivateChatWith(Text /*account*/) {}
    virtual void OBS_OnGiftAllEnergy(bool /*isOk*/) {}
    virtual void OBS_OnGetAllEnergy(bool /*isOk*/, Text /*message*/,
                                    const std::vector<std::string>& /*accounts*/, int /*energy*/) {}
    virtual void OBS_OnBeGiftEnergy(Text /*account*/) {}
    virtual void OBS_OnUpdateData(Text /*account*/) {}
};

}  // namespace Orvanta
