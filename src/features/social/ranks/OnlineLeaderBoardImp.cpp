/*
 * Answers leaderboard requests through the game server's functions, turning their replies into the
 * callbacks of `ILeaderBoardImp`. Score reports and name changes are sent without waiting for a
 * reply.
 */
#include "features/social/ranks/OnlineLeaderBoardImp.h"

#include "app/platform/channels/PlayerNames.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersPlayer.h"
#include "server/functions/WebServersRanks.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

void OnlineLeaderBoardImp::getGlobalLeaderBoardData(Text boardId, int start, int count,
                                                    const RowsDone& done) {
    WebServersRanks::getLeaderBoardData(boardId, start, count,
                                        [done](bool isOk, Text board, const auto& rows) {
                                            if (done) done(board, rows, isOk);
                                        });
}

void OnlineLeaderBoardImp::getCurPlayerData(const RowDone& done) {
    // The board's id is copied when asking, as `m_curBoardId` may name another board by the time
    // the answer comes. The server gives only rank and score; the name is read from the local
    // record. The row is passed on after a failure too, so the flag must be checked.
    WebServersRanks::getSelfRank(m_curBoardId, [done, board = m_curBoardId](Text code, int rank, int score) {
        const std::string name = getNoname(GameRecord::getInstance()->getPlayerName());
        if (done)
            done({.recordId = board, .name = name, .rank = rank, .score = score},
                 ReturnCodes::checkRetCodeIsOk(code));
    });
}

void OnlineLeaderBoardImp::reportScore(int score, Text boardId, Text, const ReportDone&) {
    WebServersRanks::reportScore(boardId, score, nullptr);
}

void OnlineLeaderBoardImp::setNickName(Text name) {
    WebServersPlayer::setRecordName(name, nullptr);
}

}  // namespace Orvanta
