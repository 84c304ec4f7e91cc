#include "features/activities/tabs/draws/RunningLight.h"

#include "core/base/RandomIndex.h"

namespace Orvanta {

namespace {

constexpr float kSlowest = 0.5f;
constexpr float kFastest = 0.05f;
constexpr float kPauseBetweenRuns = 0.33f;

}  // namespace

void RunningLight::start(const std::vector<int>& wonSlots) {
    m_wonSlots.assign(wonSlots.begin(), wonSlots.end());
    startNextRunning(kSlowest);
}

void RunningLight::startNextRunning(float firstWait) {
    if (m_wonSlots.empty()) return;
    const int distance = static_cast<int>(getPending() == 1 ? randomIndex(10) + 20 : randomIndex(16) + 6);
    m_position %= kSlots;
    m_target = (m_position + distance) / kSlots * kSlots + std::clamp(m_wonSlots.front(), 0, kSlots - 1);
    if (m_target <= m_position) m_target += kSlots;
    m_stepsTaken = 0;
    m_elapsed = 0;
    m_wait = firstWait;
}

void RunningLight::updateRunning(float dt) {
    if (m_position >= m_target || (m_elapsed += dt) < m_wait) return;
    ++m_position;
    ++m_stepsTaken;
    m_elapsed = 0;
    m_wait = getNextWait();
    m_onLight(m_position % kSlots);
    if (m_position < m_target) return;
    m_wonSlots.pop_front();
    m_onArrived();
    startNextRunning(kPauseBetweenRuns);
}

float RunningLight::getNextWait() const {
    const int remaining = m_target - m_position;
    if (getPending() > 1) return kFastest;
    if (m_stepsTaken <= 1) return kSlowest - 0.225f * static_cast<float>(m_stepsTaken);
    return remaining <= 2 ? kSlowest - 0.15f * static_cast<float>(remaining) : kFastest;
}

}  // namespace Orvanta
