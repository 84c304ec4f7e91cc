#include "journeys/support/ServersPlayer.h"

#include <sys/wait.h>
#include <unistd.h>

#include <array>

#include "engine/io/FileUtils.h"
#include "journeys/support/hasContentChanged.h"
#include "server/NetWorkTime.h"
#include "server/record/RecordInPlay.h"
#include "testing/server/JsonText.h"
#include "testing/server/ServerAccounts.h"
#include "testing/server/ServerFunctions.h"

namespace Orvanta {
namespace {

constexpr char kPartsEnd = '\0';

std::string readServersRecord(ServerAccounts& accounts, const std::string& session) {
    ServerCall call(accounts, session, "");
    ServerFunctions::find("getAllRecord")(call);
    return jsonOfReply(call.reply);
}

}  // namespace

std::string ServersPlayer::read(const std::string& session) const {
    const ServerAccounts::Session* owner = m_accounts.findSession(session);
    return owner ? m_accounts.readPlayer(owner->account, owner->serverId) : "";
}

// Nothing is new where the game still says what the server's record said last.
const PlayerDescription& ServersPlayer::describe(const std::string& session) {
    const std::string player = read(session);
    const std::int64_t hour = NetWorkTime::getTime() / 3600;
    const bool isKnown = m_hour == hour && m_description == describePlayer() &&
                         (player == m_described || !hasContentChanged(m_described, player));
    if (!isKnown) m_description = takeRecordInCopy(session);
    m_described = player;
    m_hour = hour;
    return m_description;
}

// The game itself must not take the record.
PlayerDescription ServersPlayer::takeRecordInCopy(const std::string& session) const {
    int pipeEnds[2];
    if (pipe(pipeEnds) != 0) return {};
    const std::string record = readServersRecord(m_accounts, session);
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
    while (const ssize_t size = ::read(pipeEnds[0], part.data(), part.size())) text.append(part.data(), size);
    close(pipeEnds[0]);
    waitpid(copy, nullptr, 0);
    const std::size_t end = text.find(kPartsEnd);
    return {text.substr(0, end), {end == std::string::npos ? "" : text.substr(end + 1)}};
}

}  // namespace Orvanta
