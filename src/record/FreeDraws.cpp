#include "record/FreeDraws.h"

#include "player/time/secondsUntil.h"
#include "record/PlayerScoped.h"

namespace Orvanta {
namespace {

const PlayerScoped kForget([] { FreeDraws::deleteInstance(); });

}  // namespace

int FreeDraws::getWait(GachaType type) const {
    return std::max(secondsUntil(getTime(type)), 0);
}

void FreeDraws::setWait(GachaType type, int seconds) {
    m_times[static_cast<int>(type)] = NetWorkTime::getTime() + std::max(seconds, 0);
}

}  // namespace Orvanta
