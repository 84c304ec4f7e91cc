#pragma once

#include "features/social/ILeaderBoardImp.h"

namespace Orvanta {

// The server's leaderboards.
class OnlineLeaderBoardImp : public ILeaderBoardImp {};

}  // namespace Orvanta
