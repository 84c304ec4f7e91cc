#include "journeys/support/RecordComparison.h"

#include <gtest/gtest.h>

#include <sstream>

#include "journeys/support/ServersPlayer.h"
#include "record/GuessedIds.h"
#include "server/pending/WaitingBattles.h"
#include "server/record/RecordWatch.h"
#include "server/transport/DeedQueue.h"

namespace Orvanta {
namespace {

// Where two lines part, with what stands before it.
std::string differenceOf(const std::string& own, const std::string& servers) {
    constexpr std::size_t kBefore = 60, kShown = 120;
    std::istringstream ownLines(own), serversLines(servers);
    std::string text, ownLine, serversLine;
    while (std::getline(ownLines, ownLine) && std::getline(serversLines, serversLine)) {
        if (ownLine == serversLine) continue;
        const std::size_t place = std::ranges::mismatch(ownLine, serversLine).in1 - ownLine.begin();
        const std::size_t start = place > kBefore ? place - kBefore : 0;
        text += "\n  game:   " + ownLine.substr(0, ownLine.find(' ')) + " ... " +
                ownLine.substr(start, kShown) +
                "\n  server: " + serversLine.substr(0, serversLine.find(' ')) + " ... " +
                serversLine.substr(start, kShown);
    }
    return text;
}

}  // namespace

void RecordComparison::beforeCall(const std::string& function, const std::string& session) {
    if (m_serversPlayer.read(session) != m_player) m_unheard.insert(0);
    // The end of a battle stands in the game at once. Its report tells the server, perhaps after a look at
    // the record.
    const auto& battles = WaitingBattles::getInstance()->list();
    const bool isReport = !battles.empty();
    const bool isSure = m_unheard.empty() && !m_isStopped && RecordWatch::getInstance()->isSure() &&
                        GuessedIds::getInstance()->isEmpty();
    if (DeedQueue::isBusy() && !isReport && isSure) compare(function, session);
}

int RecordComparison::afterCall(const std::string& session) {
    ++m_lastCall;
    const std::string player = m_serversPlayer.read(session);
    if (std::exchange(m_player, player) != player) m_unheard.insert(m_lastCall);
    return m_lastCall;
}

void RecordComparison::onRecord(const std::string& session) {
    m_player = m_serversPlayer.read(session);
    m_unheard.clear();
}

bool RecordComparison::hasNews(const std::string& session) const {
    return !m_unheard.empty() || m_serversPlayer.read(session) != m_player ||
           m_serversPlayer.describe(session) != describePlayer();
}

void RecordComparison::compare(const std::string& function, const std::string& session) const {
    const PlayerDescription own = describePlayer();
    const PlayerDescription& servers = m_serversPlayer.describe(session);
    if (servers == own) return;
    ADD_FAILURE() << function << " goes out while game and server are of two minds:"
                  << differenceOf(own.lasting, servers.lasting)
                  << differenceOf(own.ofTheDay.value, servers.ofTheDay.value);
}

}  // namespace Orvanta
