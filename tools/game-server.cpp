// The stand-in for the servers as a program of its own; `play` starts it beside the game.
#include <unistd.h>
#include <cstdio>

#include "core/game.h"
#include "engine/io/FileUtils.h"
#include "testing/server/GameServer.h"

using namespace Orvanta;

namespace {

int explain() {
    std::fputs(
        "game-server PACKAGE WRITABLE [FUNCTION=FAULT]...\n"
        "Serves the game that runs with this package and writable directory, until a signal or the end of\n"
        "its input. FUNCTION may be \"*\". FAULT is errorPage, badRange, slow, silent, cutOff, wrongCipher,\n"
        "lacksMember, emptyBody, emptyReply or a return code; with \":2\" behind it, it happens twice.\n",
        stderr);
    return 2;
}

bool readFault(const std::string& text, GameServer& server) {
    ServerFault fault;
    const std::size_t sign = text.find('=');
    if (sign == std::string::npos || !ServerFault::parse(text.substr(sign + 1), fault)) return false;
    server.fail(text.substr(0, sign), fault);
    return true;
}

}  // namespace

int main(int argc, char** argv) {
    if (argc < 3) return explain();
    FileUtils::instance().setPackagePath(argv[1]);
    FileUtils::instance().setWritablePath(argv[2]);
    const std::string writablePath = FileUtils::instance().writablePath();
    GameServer server(writablePath + "server");
    for (int i = 3; i < argc; ++i) {
        if (!readFault(argv[i], server)) return explain();
    }
    server.writeSettings(writablePath);
    std::puts("ready");
    std::fflush(stdout);
    char byte;
    while (read(STDIN_FILENO, &byte, 1) > 0) continue;
}
