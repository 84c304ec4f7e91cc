#include "journeys/support/RecordComparison.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <sstream>

#include "engine/io/FileUtils.h"
#include "record/GuessedIds.h"
#include "server/pending/WaitingBattles.h"
#include "server/record/RecordInPlay.h"
#include "server/record/RecordWatch.h"
#include "server/record/deed.h"
#include "server/transport/DeedQueue.h"
#include "testing/server/JsonText.h"
#include "testing/server/ServerFunctions.h"

namespace Orvanta {
namespace {

constexpr char kPartsEnd = '\0';

// The game itself must not take the record: in a copy of it one sees what it would say then.
PlayerDescription describeWith(const std::string& record) {
    int pipeEnds[2];
    if (pipe(pipeEnds) != 0) return {};
    const pid_t copy = fork();
    if (copy == 0) {
        FileUtils::instance().setWritablePath(FileUtils::instance().writablePath() + "copy");
        takeRecordInPlay(record);
        const PlayerDescription player = describePlayer();
        const std::string text = player.lasting + kPartsEnd + player.ofTheDay.value;
        _exit(write(pipeEnds[1], text.data(), text.size()) != std::ssize(text));
    }
    close(pipeEnds[1]);
    std::string text;
    std::array<char, 1 << 16> part;
    while (const ssize_t size = read(pipeEnds[0], part.data(), part.size())) text.append(part.data(), size);
    close(pipeEnds[0]);
    waitpid(copy, nullptr, 0);
    const std::size_t end = text.find(kPartsEnd);
    return {text.substr(0, end), {end == std::string::npos ? "" : text.substr(end + 1)}};
}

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
    if (readPlayer(session) != m_player) m_unheard.insert(0);
    // The end of a battle stands in the game at once. Its report tells the server, perhaps after a look at
    // the record.
    const auto& battles = WaitingBattles::getInstance()->list();
    const bool isReport = !battles.empty();
    const bool isSure = m_unheard.empty() && !m_isStopped && RecordWatch::getInstance()->isSure() &&
                        !GuessedIds::getInstance()->isAnyUntold();
    if (DeedQueue::isBusy() && !isReport && isSure) compare(function, session);
}

int RecordComparison::afterCall(const std::string& session) {
    ++m_lastCall;
    const std::string player = readPlayer(session);
    if (std::exchange(m_player, player) != player) m_unheard.insert(m_lastCall);
    return m_lastCall;
}

void RecordComparison::onRecord(const std::string& session) {
    m_player = readPlayer(session);
    m_unheard.clear();
}

bool RecordComparison::hasNews(const std::string& session) const {
    return !m_unheard.empty() || readPlayer(session) != m_player ||
           describeWith(readServersRecord(session)) != describePlayer();
}

std::string RecordComparison::readPlayer(const std::string& session) const {
    const ServerAccounts::Session* owner = m_accounts.findSession(session);
    return owner ? m_accounts.readPlayer(owner->account, owner->serverId) : "";
}

std::string RecordComparison::readServersRecord(const std::string& session) const {
    ServerCall call(m_accounts, session, "");
    ServerFunctions::find("getAllRecord")(call);
    return jsonOfReply(call.reply);
}

void RecordComparison::compare(const std::string& function, const std::string& session) const {
    const PlayerDescription own = describePlayer();
    const PlayerDescription servers = describeWith(readServersRecord(session));
    if (servers == own) return;
    ADD_FAILURE() << function << " goes out while game and server are of two minds:"
                  << differenceOf(own.lasting, servers.lasting)
                  << differenceOf(own.ofTheDay.value, servers.ofTheDay.value);
}

}  // namespace Orvanta
