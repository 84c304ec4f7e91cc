#include "journeys/deeds/DeadlyWrite.h"

#include <dlfcn.h>
#include <unistd.h>

#include <cstring>

#include "journeys/deeds/Doer.h"

namespace {

// Negative: it lives on.
int s_writesLeft = -1;
// The watchers of each call take records in copies of the process.
pid_t s_game = 0;

bool isServers(const char* path) {
    return std::strstr(path, "/server/") != nullptr;
}

}  // namespace

// Every file comes into its place by it.
extern "C" int rename(const char* from, const char* to) noexcept {
    static const auto rename =
        reinterpret_cast<int (*)(const char*, const char*)>(dlsym(RTLD_NEXT, "rename"));
    const bool isCounted = s_writesLeft >= 0 && getpid() == s_game && !isServers(to);
    if (isCounted && s_writesLeft == 0) Orvanta::Doer::die();
    const int outcome = rename(from, to);
    if (isCounted && --s_writesLeft == 0) Orvanta::Doer::die();
    return outcome;
}

namespace Orvanta {

void dieAfterWrites(int count) {
    s_writesLeft = count;
    s_game = getpid();
}

}  // namespace Orvanta
