#pragma once

#include "features/social/ranks/ILeaderBoardImp.h"

namespace Orvanta {

// The game server's leaderboards.
class OnlineLeaderBoardImp : public ILeaderBoardImp {
public:
    void getGlobalLeaderBoardData(Text boardId, int start, int count, const RowsDone& done) override;
    // The row has the board's id in the place of a record's.
    void getCurPlayerData(const RowDone& done) override;
    // Never calls back: a report that fails is sent again.
    void reportScore(int score, Text boardId, Text tag, const ReportDone& done) override;
    bool isLoggedIn() const override { return true; }
    void setNickName(Text name) override;
};

}  // namespace Orvanta
