#include "journeys/support/ServersPlayer.h"

#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <sstream>

#include "engine/base/Clock.h"
#include "engine/io/FileUtils.h"
#include "journeys/support/hasContentChanged.h"
#include "server/NetWorkTime.h"
#include "server/record/RecordInPlay.h"
#include "testing/server/GameServer.h"
#include "testing/server/JsonText.h"
#include "testing/server/ServerAccounts.h"
#include "testing/server/ServerFunctions.h"

namespace Orvanta {
namespace {

constexpr char kPartsEnd = '\0';

std::string textOf(const PlayerDescription& player) {
    std::string text = player.lasting + kPartsEnd + player.ofTheDay.value;
    for (const auto& [offer, isClaimed] : player.ofOffers.claims)
        text += kPartsEnd + offer + (isClaimed ? '1' : '0');
    return text;
}

PlayerDescription readDescription(const std::string& text) {
    std::istringstream parts(text);
    PlayerDescription player;
    std::getline(parts, player.lasting, kPartsEnd);
    std::getline(parts, player.ofTheDay.value, kPartsEnd);
    for (std::string claim; std::getline(parts, claim, kPartsEnd);)
        player.ofOffers.claims[claim.substr(0, claim.size() - 1)] = claim.back() == '1';
    return player;
}

// By the server's clock: the phone's may be wrong.
std::string readServersRecord(GameServer& server, const std::string& session) {
    const double phoneTime = now();
    clock_control::setNow(server.getTime());
    ServerCall call(server.getAccounts(), session, "");
    ServerFunctions::find("getAllRecord")(call);
    clock_control::setNow(phoneTime);
    return jsonOfReply(call.reply);
}

}  // namespace

std::string ServersPlayer::read(const std::string& session) const {
    const ServerAccounts::Session* owner = m_server.getAccounts().findSession(session);
    // Who has logged in elsewhere is refused.
    return owner && !owner->isReplaced ? m_server.getAccounts().readPlayer(owner->account, owner->serverId)
                                       : "";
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
    const std::string record = readServersRecord(m_server, session);
    const pid_t copy = fork();
    if (copy == 0) {
        FileUtils::instance().setWritablePath(FileUtils::instance().writablePath() + "copy");
        takeRecordInPlay(record);
        const std::string text = textOf(describePlayer());
        _exit(write(pipeEnds[1], text.data(), text.size()) != std::ssize(text));
    }
    close(pipeEnds[1]);
    std::string text;
    std::array<char, 1 << 16> part;
    while (const ssize_t size = ::read(pipeEnds[0], part.data(), part.size())) text.append(part.data(), size);
    close(pipeEnds[0]);
    waitpid(copy, nullptr, 0);
    return readDescription(text);
}

}  // namespace Orvanta
