/*
 * Sets the contract between a source of leaderboards and the code that asks it. A source has to
 * provide the global board, the player's own row, score reports and the login state; the rest it
 * may override. Results arrive through callbacks that carry their own success flag.
 */
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "record/types/LeaderBoardData.h"

namespace Orvanta {

// Where leaderboards come from. What a source doesn't offer does nothing, and never calls back.
class ILeaderBoardImp {
public:
    using Text = const std::string&;
    using RowsDone = std::function<void(Text boardId, const std::vector<LeaderBoardData>& rows, bool isOk)>;
    using RowDone = std::function<void(const LeaderBoardData& row, bool isOk)>;
    using ReportDone = std::function<void(bool isOk)>;
    using GiftsDone = std::function<void(bool isOk, const std::vector<std::string>& gifts)>;

    // Sources are owned and deleted through this base type, which needs a virtual destructor.
    virtual ~ILeaderBoardImp() = default;

    virtual void getGlobalLeaderBoardData(Text boardId, int start, int count, const RowsDone& done) = 0;
    // Of the board `m_curBoardId`.
    virtual void getCurPlayerData(const RowDone& done) = 0;
    // The board comes before the tag here, but after it in `LeaderBoardDataManager`; both are
    // strings, so a swap would compile.
    virtual void reportScore(int score, Text boardId, Text tag, const ReportDone& done) = 0;
    virtual bool isLoggedIn() const = 0;
    virtual void init(Text boardId) { m_curBoardId = boardId; }

    virtual void getFriendLeaderBoardData(Text /*boardId*/, int /*start*/, int /*count*/, const RowsDone&) {}
    virtual void setGloalLeaderboardCallback(const RowsDone&) {}
    virtual void showLoginView(const RowDone&) {}
    virtual void showGiftConvertUI(const GiftsDone&) {}
    virtual void setNickName(Text /*name*/) {}

    std::string m_curBoardId;
};

}  // namespace Orvanta
