#include "features/social/friends/FriendMgr.h"

namespace Orvanta {

void FriendMgr::getFriendList(const std::function<void(bool)>& done) {
    NOT_BUILT("FriendMgr::getFriendList");
    if (done) done(false);
    notify(&IFriendObserver::OBS_OnGetFriendList, false, m_friends);
}

}  // namespace Orvanta
