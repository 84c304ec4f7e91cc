#pragma once

#include <functional>
#include <map>
#include <string>

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "features/social/friends/IFriendObserver.h"

namespace Orvanta {

// The one door to the player's friends.
class FriendMgr : public Singleton<FriendMgr>, public Observable<IFriendObserver> {
public:
    // The observers hear of it, too.
    void getFriendList(const std::function<void(bool isOk)>& done);

    // By account.
    std::map<std::string, FriendData> m_friends;
    bool m_isListLoaded = false;
};

}  // namespace Orvanta
