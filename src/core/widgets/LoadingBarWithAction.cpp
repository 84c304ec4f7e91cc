/*
 * Moves a loading bar to a whole percentage over time. setPercentWithAction sets the target and a
 * signed speed; update gathers speed times frame time, moves the bar by whole percents and calls
 * back on arrival.
 */
#include "core/widgets/LoadingBarWithAction.h"

namespace Orvanta {
namespace {

// Percent per second, for a short way with a long duration: 2 % in 10 seconds would be 0.2, so it
// goes at 1 and takes about 2 seconds.
constexpr float kSlowest = 1;
constexpr float kAtOnce = 1e6f;  // there within any frame

}  // namespace

LoadingBarWithAction* LoadingBarWithAction::create(const std::string& picture, int percent) {
    return createObject<LoadingBarWithAction>(picture, percent);
}

bool LoadingBarWithAction::init(const std::string& picture, int percent) {
    if (!LoadingBar::init(picture, static_cast<float>(percent))) return false;
    setCurrenPercent(percent);
    scheduleUpdate();
    return true;
}

// From 100 to 40 in 2 seconds the way is -60 and the speed -30. A new call replaces the callback
// of a move still under way. If the bar is at the target already, update stops at its first line
// and the callback doesn't run.
void LoadingBarWithAction::setPercentWithAction(int target, float duration, DoneCallback doneCallback) {
    m_targetPercent = std::clamp(target, 0, 100);
    const auto way = static_cast<float>(m_targetPercent - m_currentPercent);
    const float speed = duration > 0 ? std::max(std::fabs(way) / duration, kSlowest) : kAtOnce;
    m_speed = std::copysign(speed, way);
    // What the old move had gathered may point the other way.
    m_accumulated = 0;
    m_doneCallback = std::move(doneCallback);
}

void LoadingBarWithAction::jumpToPercent(float percent) {
    setPercent(percent);
    // The count goes on in whole percents: after a jump to 33.7 it starts from 33.
    setCurrenPercent(static_cast<int>(getPercent()));
}

void LoadingBarWithAction::update(float dt) {
    if (m_currentPercent == m_targetPercent) return;
    m_accumulated += m_speed * dt;
    // At -30 and frames of 0.016 seconds this gathers -0.48, -0.96, -1.44; then the bar moves by
    // -1 and -0.44 is kept for the next frame.
    if (std::fabs(m_accumulated) <= 1) return;

    const int way = m_targetPercent - m_currentPercent;
    // At kAtOnce one such frame gathers 16000. 100 covers the longest way and keeps the number
    // within an int.
    const auto step = static_cast<int>(std::clamp(m_accumulated, -100.f, 100.f));
    m_accumulated -= static_cast<float>(step);
    // The last step is cut to the way that is left, so the bar can't pass its target.
    m_currentPercent += std::abs(step) < std::abs(way) ? step : way;
    setPercent(static_cast<float>(m_currentPercent));
    if (m_currentPercent != m_targetPercent) return;
    // Runs a copy, because the callback may start a new move on this bar, which replaces
    // m_doneCallback.
    if (const DoneCallback callback = m_doneCallback) callback(getPercent());
}

}  // namespace Orvanta
