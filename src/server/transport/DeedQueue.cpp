#include "server/transport/DeedQueue.h"

#include <deque>

#include "core/base/CallLater.h"
#include "engine/base/Clock.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"
#include "record/PlayerScoped.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {
namespace {

// The second tap of a double one comes within this time.
constexpr double kDoubleTap = 0.3;

std::deque<DeedQueue::Send> s_waiting;
const DeedQueue::Turn* s_current = nullptr;
double s_holdsAtLeastUntil = 0;

// However soon the reply has come.
void freeTapsAfterDoubleTap() {
    if (s_current) return;
    const double rest = s_holdsAtLeastUntil - uptime();
    if (rest > 0) return callLater(static_cast<float>(rest), freeTapsAfterDoubleTap);
    WebServerWaitUI::getUI()->holdTaps(false);
}

void beginNext() {
    if (s_current) return;
    if (s_waiting.empty()) return freeTapsAfterDoubleTap();
    const DeedQueue::Send send = std::move(s_waiting.front());
    s_waiting.pop_front();
    send(std::make_shared<DeedQueue::Turn>());
}

const PlayerScoped kForget(DeedQueue::forgetAll);

}  // namespace

DeedQueue::Turn::Turn() {
    s_current = this;
    showWebServerWaitUI(true, false);
}

// The next one may not begin amid the handler that lets go of this.
DeedQueue::Turn::~Turn() {
    if (!noteAnswer()) return;
    s_current = nullptr;
    Director::instance().scheduler().runOnMainThread(beginNext);
}

bool DeedQueue::Turn::noteAnswer() {
    if (s_current != this) return false;
    if (!std::exchange(m_isAnswered, true)) showWebServerWaitUI(false, false);
    return true;
}

void DeedQueue::begin(const Send& send) {
    Director::instance().events().cancelTouches();
    if (!s_current && s_waiting.empty()) s_holdsAtLeastUntil = uptime() + kDoubleTap;
    WebServerWaitUI::getUI()->holdTaps(true);
    s_waiting.push_back(send);
    beginNext();
}

bool DeedQueue::isBusy() {
    return s_current && !s_current->isAnswered();
}

void DeedQueue::forgetAll() {
    if (isBusy()) showWebServerWaitUI(false, false);
    s_waiting.clear();
    s_current = nullptr;
    WebServerWaitUI::getUI()->holdTaps(false);
}

}  // namespace Orvanta
