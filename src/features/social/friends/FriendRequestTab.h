#pragma once

#include "features/social/friends/FriendRow.h"

namespace Orvanta {

struct FriendData;

// Who has added the player, and how long ago.
class FriendRequestTab : public FriendRow {
public:
    static FriendRequestTab* create() { return createObject<FriendRequestTab>(); }
    bool init() override { return initWithLayout("UI/FriendUI/NoticeNode.csb", 8, {}); }
    void setData(const FriendData& data);
};

}  // namespace Orvanta
