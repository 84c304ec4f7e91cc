#pragma once

#include <map>
#include <string>
#include <vector>

#include "server/transport/Done.h"

namespace Orvanta {

struct FriendData;

// Friends. A text that comes with a failure is its reply's body.
class WebServersFriends {
public:
    using Texts = std::vector<std::string>;

    using FriendMap = std::map<std::string, FriendData>;
    static void getFriendList(const Done<const FriendMap&>& done);
    static void getSuggestFriendList(const Done<const FriendMap&>& done);
    static void addFriend(const std::string& account, const StatusDone<const FriendData&>& done);
    static void delFriend(const std::string& account, const StatusDone<>& done);
    static void giftFriendEnergy(const std::string& account, const StatusDone<>& done);
    static void giftFriendAllEnergy(const Done<>& done);
    // How much was claimed.
    static void getFriendEnergy(const std::string& account, const Done<int, const std::string&>& done);
    // From whom, and how much.
    static void getFriendAllEnergy(const StatusDone<const Texts&, int>& done);
};

}  // namespace Orvanta
