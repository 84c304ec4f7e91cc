#pragma once

#include "journeys/whole/RestlessPlayer.h"

namespace Orvanta {

// Other players around the restless one. What they do reaches the server as from their games, and what those
// would say reaches the chat. Their moments are as bad as chance has it.
class Crowd : public RestlessPlayer {
public:
    // The player finds friends, and a guild that Hazel leads. The game learns of them at the next login.
    void gather();
    void letSomebodyAct();

private:
    using Account = const std::string&;

    void write(Account who);
    void partOrMeet(Account who);
    void giveEnergy(Account who);
    void rob(Account who);
    void work(Account who);
    void send(Account who);
    void fight(Account who);
    void leaveOrJoin(Account who);
    void kickOrAdmit(Account);
    void changeRole(Account);
    void upgrade(Account);

    // Those of other games, for these to read.
    void tellFriend(Account who, const ValueMap& values);
    void tellGuild(Account who, const ValueMap& values);
};

}  // namespace Orvanta
