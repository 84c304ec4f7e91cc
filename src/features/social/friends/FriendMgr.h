#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "engine/base/Value.h"
#include "features/social/chat/IChatObserver.h"
#include "features/social/friends/IFriendObserver.h"
#include "features/social/friends/PrivateChatData.h"

namespace Orvanta {

// The one door to the player's friends and private conversations. Results and refusals go to the observers;
// operations answer whether a request is on its way.
class FriendMgr : public Singleton<FriendMgr>, public Observable<IFriendObserver>, public IChatObserver {
public:
    FriendMgr();
    ~FriendMgr() override;
    // For a new login; the observers stay.
    void clear();

    // Null for who is no friend.
    FriendData* getFriendData(Text account);
    void getFriendList(const std::function<void(bool isOk)>& done);
    void getSuggestList();
    bool addFriend(Text account);
    bool delFriend(Text account);
    bool hasNotice() const { return !m_friends.empty(); }

    bool giftEnergy(Text account);
    bool getEnergy(Text account);
    bool giftAllEnergy();
    bool getAllEnergy();
    bool hasGiveableEnergy() const;
    bool hasGetableEnergy() const;
    // Collected today, and the most that may be.
    int getEnergyTimes() const;
    static int getSenderEnergyMaxTimes();

    // Begins it when there is none.
    PrivateChatData& getPrivateChatData(Text account);
    void removePrivateChatData(Text account) { m_privateChats.erase(account); }
    void privateChatWith(Text account) { notify(&IFriendObserver::OBS_OnPrivateChatWith, account); }

    void sendChangeName();
    void OBS_OnPlayerMessage(Text account, Text text, ChatMessageType type, const ExtraInfo& sender) override;
    void parseControlNotify(ValueMap values);

    // By account.
    std::map<std::string, FriendData> m_friends;
    std::map<std::string, FriendData> m_suggestions;
    std::map<std::string, PrivateChatData> m_privateChats;
    bool m_isListLoaded = false;

private:
    bool refuse(void (IFriendObserver::*event)(Text, bool, Text), Text account, const char* key) const;
    void onAdded(bool isOk, Text failure, const FriendData& added);
    void onAllCollected(bool isOk, Text failure, const std::vector<std::string>& accounts, int energy);
    void takeAddition(Text account, const ValueMap& data);
    void takePrivateLine(Text account, const ChatMessageData& line);
};

}  // namespace Orvanta
