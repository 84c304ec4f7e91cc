#include "features/social/chat/ControlQueue.h"

#include "engine/director/Scheduler.h"
#include "features/social/chat/ChatMgr.h"

namespace Orvanta {
namespace {

constexpr const char* kTimer = "ControlQueue_next";
constexpr float kPause = 1;

}  // namespace

void ControlQueue::add(const ChatReceiver& receiver, std::function<void()> handOver) {
    m_waiting.push_back({receiver, std::move(handOver)});
    if (m_waiting.size() == 1) tryFirstIn(0);
}

void ControlQueue::tryFirst() {
    // The service may have lost it.
    constexpr float kPatience = 10;
    m_isFirstUnderWay = false;
    if (m_waiting.empty()) return;
    const ChatMgr& chat = *ChatMgr::getInstance();
    if (!chat.isValid() || chat.isSending()) return tryFirstIn(kPause);
    if (m_waiting.front().triesLeft-- == 0) {
        m_waiting.pop_front();
        return tryFirstIn(0);
    }
    m_isFirstUnderWay = true;
    tryFirstIn(kPatience);
    // By a copy: the result may come within the call.
    const auto handOver = m_waiting.front().handOver;
    handOver();
}

void ControlQueue::tryFirstIn(float seconds) {
    Node::scheduler().unschedule(kTimer, this);
    Node::scheduler().schedule([this](float) { tryFirst(); }, this, 0, 0, seconds, false, kTimer);
}

bool ControlQueue::takeResult(const ChatReceiver& receiver, bool isOk) {
    if (!m_isFirstUnderWay || m_waiting.front().receiver != receiver) return false;
    m_isFirstUnderWay = false;
    if (isOk) m_waiting.pop_front();
    tryFirstIn(isOk ? 0 : kPause);
    return true;
}

void ControlQueue::clear() {
    m_waiting.clear();
    m_isFirstUnderWay = false;
    Node::scheduler().unschedule(kTimer, this);
}

}  // namespace Orvanta
