/*
 * Hands each leaderboard request on to the installed source, putting the arguments into the order
 * that the source expects. Without a source, requests for rows or for a report call back at once
 * with false, while the login view, gifts, nickname and global callback are passed over silently.
 */
#include "features/social/ranks/LeaderBoardDataManager.h"

#include "core/text/TextHelpers.h"
#include "record/PlayerScoped.h"

namespace Orvanta {
namespace {

const PlayerScoped kForget([] { LeaderBoardDataManager::getInstance()->m_curPlayerData = {}; });

}  // namespace

void LeaderBoardDataManager::getGlobalLeaderBoardData(int start, int count, Text boardId,
                                                      const Source::RowsDone& done) {
    if (m_curImp) return m_curImp->getGlobalLeaderBoardData(boardId, start, count, done);
    if (done) done(boardId, {}, false);
}

void LeaderBoardDataManager::getFriendLeaderBoardData(int start, int count, Text boardId,
                                                      const Source::RowsDone& done) {
    if (m_curImp) return m_curImp->getFriendLeaderBoardData(boardId, start, count, done);
    if (done) done(boardId, {}, false);
}

void LeaderBoardDataManager::getCurPlayerData(const Source::RowDone& done, Text boardId) {
    if (!m_curImp) {
        if (done) done({}, false);
        return;
    }
    // The id stays set in the source, so a later call with an empty id asks about this board
    // again.
    if (!boardId.empty()) m_curImp->m_curBoardId = boardId;
    if (done) return m_curImp->getCurPlayerData(done);
    // A failed answer leaves the row of the last successful one in place.
    m_curImp->getCurPlayerData([this](const LeaderBoardData& row, bool isOk) {
        if (isOk) m_curPlayerData = row;
    });
}

void LeaderBoardDataManager::reportScore(int score, Text tag, Text boardId, const Source::ReportDone& done) {
    if (m_curImp) return m_curImp->reportScore(score, boardId, tag, done);
    if (done) done(false);
}

void LeaderBoardDataManager::showLoginView(const Source::RowDone& done) {
    if (m_curImp) m_curImp->showLoginView(done);
}

void LeaderBoardDataManager::showGiftConvertUI(const Source::GiftsDone& done) {
    if (m_curImp) m_curImp->showGiftConvertUI(done);
}

void LeaderBoardDataManager::setNickName(Text name) {
    if (m_curImp) m_curImp->setNickName(name);
}

void LeaderBoardDataManager::setGloalLeaderboardCallback(const Source::RowsDone& done) {
    if (m_curImp) m_curImp->setGloalLeaderboardCallback(done);
}

// The parts must hold no comma themselves. "a", "b", "c", 5 and "d" give "a,b,c,5,d".
std::string LeaderBoardDataManager::createTagStr(Text first, Text second, Text third, int number, Text last) {
    return first + "," + second + "," + third + "," + std::to_string(number) + "," + last;
}

void LeaderBoardDataManager::convertTagStr(Text tag, LeaderBoardData& row) {
    const std::vector<std::string> parts = splitToStringVector(tag, ",");
    // "Ann,face.png" sets the name to "Ann" and the icon to "face.png"; a tag with another number
    // of parts leaves the row as it was.
    if (parts.size() != 2) return;
    row.name = parts[0];
    row.iconPath = parts[1];
}

}  // namespace Orvanta
