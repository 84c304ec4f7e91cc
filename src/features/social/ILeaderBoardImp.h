#pragma once

namespace Orvanta {

// Where leaderboards come from.
class ILeaderBoardImp {
public:
    virtual ~ILeaderBoardImp() = default;
};

}  // namespace Orvanta
