#pragma once

#include "core/base/Observer.h"

namespace Orvanta {

class OnlineLeaderBoard;

// Hears of each page of an event's board.
class IOnlineLeaderBoard : public Observer<IOnlineLeaderBoard> {
public:
    virtual void OBS_OnOnlineLeaderBoardGetRank(OnlineLeaderBoard* /*board*/, bool /*isOk*/) {}
};

}  // namespace Orvanta
