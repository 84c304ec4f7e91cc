#include "town/hub/HubProfileOpener.h"

#include "features/social/friends/FriendMgr.h"
#include "features/social/ranks/OnlineFakePlayerMgr.h"
#include "town/hub/UIWorldScene.h"

namespace Orvanta {

void HubProfileOpener::listen() {
    m_pendingId.clear();
    OnlineFakePlayerMgr::getInstance()->AddObserver(this);
    FriendMgr::getInstance()->AddObserver(this);
}

void HubProfileOpener::stopListening() {
    m_pendingId.clear();
    OnlineFakePlayerMgr::getInstance()->RemoveObserver(this);
    if (const FriendMgr* friends = FriendMgr::m_self) friends->RemoveObserver(this);
}

void HubProfileOpener::open(const std::string& accountId) {
    m_pendingId = accountId;
    OnlineFakePlayerMgr::getInstance()->requestDetailInfo("main", accountId, nullptr);
}

void HubProfileOpener::OBS_OnGetPlayerDetailInfo(bool isOk, const std::string&) {
    const bool hasDetails =
        isOk && !m_pendingId.empty() && OnlineFakePlayerMgr::getInstance()->getDetailInfo(m_pendingId);
    if (!hasDetails) return m_pendingId.clear();
    FriendMgr& friends = *FriendMgr::getInstance();
    friends.m_isListLoaded ? showPending() : friends.getFriendList(nullptr);
}

void HubProfileOpener::OBS_OnGetFriendList(bool isOk, const std::map<std::string, FriendData>&) {
    if (isOk && !m_pendingId.empty()) showPending();
}

void HubProfileOpener::showPending() {
    const OnlineFakePlayerInfo* player = OnlineFakePlayerMgr::getInstance()->getDetailInfo(m_pendingId);
    if (!player) return;
    m_pendingId.clear();
    UIWorldScene::showOnlineProfile(*player);
}

}  // namespace Orvanta
