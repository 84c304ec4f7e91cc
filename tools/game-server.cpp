// The stand-in for the servers as a program of its own; `play` starts it beside the game.
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>
#include <cstdio>

#include "core/game.h"
#include "engine/io/FileUtils.h"
#include "testing/server/GameServer.h"
#include "testing/server/ServerFunctions.h"

using namespace Orvanta;

namespace {

int explain() {
    std::fputs(
        "game-server PACKAGE WRITABLE [--chinese] [FUNCTION=FAULT]...\n"
        "Serves the game that runs with this package and writable directory, until a signal or the end of\n"
        "its input. FUNCTION may be \"*\". FAULT is errorPage, badRange, slow, silent, cutOff, wrongCipher,\n"
        "lacksMember, emptyBody, emptyReply or a return code; with \":2\" behind it, it happens twice.\n",
        stderr);
    return 2;
}

// Empty once the server has it, or else what is wrong.
std::string orderFault(const std::string& text, GameServer& server) {
    ServerFault fault;
    const std::size_t sign = text.find('=');
    if (sign == std::string::npos || !ServerFault::parse(text.substr(sign + 1), fault))
        return "There is no fault \"" + text + "\": game-server without options lists them.";
    const std::string function = text.substr(0, sign);
    if (function != "*" && !ServerFunctions::find(function))
        return "The servers have no function \"" + function + "\".";
    server.fail(function, fault);
    return "";
}

// A second server would take the first one's game away from it. One that is ending gets a moment.
bool claimFolder(const std::string& folder) {
    const int directory = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    for (int tries = 0; tries < 20; ++tries, usleep(50'000))
        if (flock(directory, LOCK_EX | LOCK_NB) == 0) return true;
    return false;
}

}  // namespace

int main(int argc, char** argv) {
    if (argc < 3) return explain();
    FileUtils::instance().setPackagePath(argv[1]);
    FileUtils::instance().setWritablePath(argv[2]);
    const std::string writablePath = FileUtils::instance().writablePath();
    if (access(writablePath.c_str(), W_OK) != 0) {
        std::fprintf(stderr, "Nothing can be written to %s.\n", argv[2]);
        return 2;
    }
    if (!claimFolder(writablePath)) {
        std::fprintf(stderr, "Another game runs with %s: --writable DIR takes another folder.\n", argv[2]);
        return 2;
    }
    GameServer server(writablePath + "server");
    for (int i = 3; i < argc; ++i) {
        if (argv[i] == std::string("--chinese")) {
            server.speakChinese();
            continue;
        }
        const std::string problem = orderFault(argv[i], server);
        if (problem.empty()) continue;
        std::fprintf(stderr, "%s\n", problem.c_str());
        return 2;
    }
    server.writeSettings(writablePath);
    std::puts("ready");
    std::fflush(stdout);
    char byte;
    while (read(STDIN_FILENO, &byte, 1) > 0) continue;
}
