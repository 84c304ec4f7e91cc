#pragma once

#include <map>
#include <string>

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "features/social/ranks/IOnlineLeaderBoard.h"
#include "features/social/ranks/OnlineLeaderBoard.h"

namespace Orvanta {

// The boards of events, by name. A board lives as long as the process.
class OnlineLeaderBoardMgr : public Singleton<OnlineLeaderBoardMgr>, public Observable<IOnlineLeaderBoard> {
public:
    OnlineLeaderBoard* getLeaderBoard(const std::string& name);
    void notifyLeaderBoardChanged(OnlineLeaderBoard* board, bool isOk);
    void clearBoards();

private:
    std::map<std::string, OnlineLeaderBoard> m_boards;
};

}  // namespace Orvanta
