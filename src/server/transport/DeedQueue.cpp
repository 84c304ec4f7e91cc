#include "server/transport/DeedQueue.h"

#include <deque>

#include "record/PlayerScoped.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {
namespace {

// The first one is under way.
std::deque<std::function<void()>> s_deeds;
bool s_isAnswered = false;
std::optional<DeedQueue::Doubt> s_doubt;

void holdTaps() {
    WebServerWaitUI::getUI()->holdTaps(!s_deeds.empty());
}

// No reply comes for a player who was forgotten.
const PlayerScoped kForget([] {
    s_deeds.clear();
    s_isAnswered = false;
    s_doubt.reset();
    holdTaps();
});

}  // namespace

void DeedQueue::begin(const std::function<void()>& send) {
    s_deeds.push_back(send);
    holdTaps();
    if (s_deeds.size() == 1) send();
}

void DeedQueue::noteAnswer() {
    s_isAnswered = true;
}

bool DeedQueue::isBusy() {
    return !s_deeds.empty() && !s_isAnswered;
}

void DeedQueue::end() {
    s_isAnswered = false;
    if (!s_deeds.empty()) s_deeds.pop_front();
    holdTaps();
    if (!s_deeds.empty()) std::function(s_deeds.front())();
}

const DeedQueue::Doubt* DeedQueue::getDoubt() {
    return s_doubt ? &*s_doubt : nullptr;
}

void DeedQueue::setDoubt(const Doubt& doubt) {
    s_doubt = doubt;
}

std::optional<UncountedSpending> DeedQueue::settleDoubt() {
    const auto doubt = std::exchange(s_doubt, std::nullopt);
    if (!doubt || !doubt->isDone()) return std::nullopt;
    return doubt->spending;
}

}  // namespace Orvanta
