#pragma once

#include <string>

#include "core/base/ObservesOnStage.h"
#include "core/windows/ModuleUI.h"
#include "features/social/friends/FriendMgr.h"

namespace Orvanta {

struct OnlineFakePlayerInfo;

// Another player's card, with a button that makes a friend of them.
class OnlinePlayerInfoLayer : public ObservesOnStage<ModuleUI, FriendMgr, IFriendObserver> {
public:
    static OnlinePlayerInfoLayer* create(const OnlineFakePlayerInfo& player) {
        return createObject<OnlinePlayerInfoLayer>(player);
    }
    using ModuleUI::init;
    bool init(const OnlineFakePlayerInfo& player);

    void OBS_OnAddFriend(Text account, bool isOk, Text message) override;

private:
    Node* m_addFriendBtn = nullptr;
    // Whom this window has asked for.
    std::string m_pendingFriendId;
};

}  // namespace Orvanta
