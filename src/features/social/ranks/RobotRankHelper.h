#pragma once

#include "core/base/Singleton.h"
#include "features/social/ranks/ILeaderBoardImp.h"

namespace Orvanta {

// A source of leaderboards that notes what it is asked, and answers nothing.
class RobotRankHelper : public ILeaderBoardImp, public Singleton<RobotRankHelper> {
public:
    void getGlobalLeaderBoardData(Text boardId, int, int, const RowsDone&) override {
        m_curBoardId = boardId;
    }
    void getFriendLeaderBoardData(Text boardId, int, int, const RowsDone&) override {
        m_curBoardId = boardId;
    }
    void getCurPlayerData(const RowDone& done) override { m_curPlayerHandler = done; }
    void showLoginView(const RowDone& done) override { m_loginViewHandler = done; }
    void reportScore(int, Text, Text, const ReportDone& done) override { m_reportHandler = done; }
    bool isLoggedIn() const override { return true; }

    RowDone m_curPlayerHandler;
    RowDone m_loginViewHandler;
    ReportDone m_reportHandler;
};

}  // namespace Orvanta
