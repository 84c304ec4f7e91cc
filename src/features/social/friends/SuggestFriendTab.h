#pragma once

#include <string>

#include "features/social/friends/FriendRow.h"

namespace Orvanta {

struct FriendData;

// A player whom the server suggests as a friend.
class SuggestFriendTab : public FriendRow {
public:
    static SuggestFriendTab* create() { return createObject<SuggestFriendTab>(); }
    bool init() override;
    void setData(const FriendData& player);
    const std::string& getPlayerId() const { return m_playerId; }

private:
    void askToAdd() const;

    std::string m_playerId;
    std::string m_playerName;
};

}  // namespace Orvanta
