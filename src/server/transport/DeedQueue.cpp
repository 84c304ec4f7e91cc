#include "server/transport/DeedQueue.h"

#include <deque>

#include "core/base/CallLater.h"
#include "engine/base/Clock.h"
#include "record/PlayerScoped.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {
namespace {

// The second tap of a double one comes within this time.
constexpr double kDoubleTap = 0.3;

// The first one is under way.
std::deque<std::function<void()>> s_deeds;
bool s_isAnswered = false;
int s_turn = 0;
std::optional<DeedQueue::Doubt> s_doubt;
double s_holdsAtLeastUntil = 0;

void freeTaps() {
    WebServerWaitUI::getUI()->holdTaps(!s_deeds.empty());
}

// However soon the reply has come.
void freeTapsAfterDoubleTap() {
    const double until = s_holdsAtLeastUntil;
    if (uptime() >= until) return freeTaps();
    callLater(static_cast<float>(until - uptime()), [until] {
        if (until == s_holdsAtLeastUntil) freeTaps();
    });
}

const PlayerScoped kForget(DeedQueue::forgetAll);

}  // namespace

void DeedQueue::begin(const std::function<void()>& send) {
    if (s_deeds.empty()) s_holdsAtLeastUntil = uptime() + kDoubleTap;
    s_deeds.push_back(send);
    ++s_turn;
    WebServerWaitUI::getUI()->holdTaps(true);
    if (s_deeds.size() == 1) send();
}

void DeedQueue::noteAnswer() {
    s_isAnswered = true;
    ++s_turn;
}

bool DeedQueue::isBusy() {
    return !s_deeds.empty() && !s_isAnswered;
}

bool DeedQueue::hasCrossed(int turn) {
    return turn != s_turn || !s_deeds.empty();
}

int DeedQueue::getTurn() {
    return s_turn;
}

void DeedQueue::forgetAll() {
    s_deeds.clear();
    s_isAnswered = false;
    freeTaps();
}

void DeedQueue::end() {
    s_isAnswered = false;
    if (!s_deeds.empty()) s_deeds.pop_front();
    if (s_deeds.empty()) return freeTapsAfterDoubleTap();
    std::function(s_deeds.front())();
}

const DeedQueue::Doubt* DeedQueue::getDoubt() {
    return s_doubt ? &*s_doubt : nullptr;
}

void DeedQueue::setDoubt(const Doubt& doubt) {
    s_doubt = doubt;
}

std::optional<UncountedSpending> DeedQueue::settleDoubt() {
    if (!s_doubt || s_doubt->isSettled) return std::nullopt;
    s_doubt->isSettled = s_doubt->player == PlayerScoped::getOwner() && s_doubt->isDone();
    if (!s_doubt->isSettled) {
        s_doubt.reset();
        return std::nullopt;
    }
    s_doubt->spending.readPrice();
    return s_doubt->spending;
}

bool DeedQueue::endDoubt() {
    const auto doubt = std::exchange(s_doubt, std::nullopt);
    return doubt && doubt->isSettled;
}

}  // namespace Orvanta
