#include "journeys/support/describeServersPlayer.h"

#include <sys/wait.h>
#include <unistd.h>

#include <array>

#include "engine/io/FileUtils.h"
#include "server/record/RecordInPlay.h"
#include "testing/server/JsonText.h"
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

// The game itself must not take the record: a copy of it does.
PlayerDescription describeServersPlayer(ServerAccounts& accounts, const std::string& session) {
    int pipeEnds[2];
    if (pipe(pipeEnds) != 0) return {};
    const std::string record = readServersRecord(accounts, session);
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

}  // namespace Orvanta
