#pragma once

#include <string>

#include "features/social/friends/IFriendObserver.h"
#include "features/social/ranks/IOnlineFakePlayerObserver.h"

namespace Orvanta {

// Opens the card of another player in a hub, once its details and the friend list have come.
class HubProfileOpener : public IOnlineFakePlayerObserver, public IFriendObserver {
public:
    ~HubProfileOpener() override { stopListening(); }

    // While the hub is on stage.
    void listen();
    void stopListening();
    void open(const std::string& accountId);

    void OBS_OnGetPlayerDetailInfo(bool isOk, const std::string& accountId) override;
    void OBS_OnGetFriendList(bool isOk, const std::map<std::string, FriendData>& friends) override;

private:
    void showPending();

    std::string m_pendingId;
};

}  // namespace Orvanta
