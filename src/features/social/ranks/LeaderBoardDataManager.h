#pragma once

#include <memory>
#include <string>

#include "core/base/Singleton.h"
#include "features/social/ranks/ILeaderBoardImp.h"

namespace Orvanta {

// The leaderboards, from whatever source is installed. Without one every question fails at once.
class LeaderBoardDataManager : public Singleton<LeaderBoardDataManager> {
public:
    using Source = ILeaderBoardImp;
    using Text = const std::string&;

    void setCurImp(std::unique_ptr<Source> source) { m_curImp = std::move(source); }

    void getGlobalLeaderBoardData(int start, int count, Text boardId, const Source::RowsDone& done);
    void getFriendLeaderBoardData(int start, int count, Text boardId, const Source::RowsDone& done);
    // An empty id asks the last board again; without `done` the row goes to `m_curPlayerData`.
    void getCurPlayerData(const Source::RowDone& done, Text boardId);
    void reportScore(int score, Text tag, Text boardId, const Source::ReportDone& done);

    bool isLogin() const { return m_curImp && m_curImp->isLoggedIn(); }
    void showLoginView(const Source::RowDone& done);
    void showGiftConvertUI(const Source::GiftsDone& done);
    void setNickName(Text name);
    void setGloalLeaderboardCallback(const Source::RowsDone& done);

    static std::string createTagStr(Text first, Text second, Text third, int number, Text last);
    // A tag of two parts is the row's name and icon.
    static void convertTagStr(Text tag, LeaderBoardData& row);

    LeaderBoardData m_curPlayerData;

private:
    std::unique_ptr<Source> m_curImp;
};

}  // namespace Orvanta
