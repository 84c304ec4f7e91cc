/*
 * Hands out event boards by name and passes their page news on to the observers.
 */
#include "features/social/ranks/OnlineLeaderBoardMgr.h"

#include "record/PlayerScoped.h"

namespace Orvanta {
namespace {

const PlayerScoped kForget([] { OnlineLeaderBoardMgr::getInstance()->clearBoards(); });

}  // namespace

OnlineLeaderBoard* OnlineLeaderBoardMgr::getLeaderBoard(const std::string& name) {
    // Creates the board on first use. Map entries don't move, so the pointer stays good when
    // others are added.
    OnlineLeaderBoard& board = m_boards[name];
    board.name = name;
    return &board;
}

void OnlineLeaderBoardMgr::notifyLeaderBoardChanged(OnlineLeaderBoard* board, bool isOk) {
    notify(&IOnlineLeaderBoard::OBS_OnOnlineLeaderBoardGetRank, board, isOk);
}

void OnlineLeaderBoardMgr::clearBoards() {
    // Boards are emptied but not erased, so pointers handed out earlier remain valid.
    for (auto& [name, board] : m_boards) board.clear();
}

}  // namespace Orvanta
