// What windows ask for already.
#include "server/WebServers.h"

namespace Orvanta {

// The five ints fix what a caller's completion must accept; it has no name here because the body
// doesn't use it.
void WebServers::buyEnergy(const Done<int, int, int, int, int>&) {
    NOT_BUILT("WebServers::buyEnergy");
}

void WebServers::getCurEnergyBuyTimes(const CodeDone<int, int>&) {
    NOT_BUILT("WebServers::getCurEnergyBuyTimes");
}

void WebServers::getRaidStageNameMap(const Done<>&) {
    NOT_BUILT("WebServers::getRaidStageNameMap");
}

}  // namespace Orvanta
