/*
 * Keeps the scroll offset of one direction and moves it by finger, glide, bounce or timed scroll.
 * The range runs from 0 to the content's length less the view's. A drag takes over from other
 * motions, release turns it into a glide, and a glide that stops past an end begins a bounce. Time
 * passes only in step, which also measures the finger's speed for the glide.
 */
#include "engine/ui/ScrollAxis.h"

namespace engine {

namespace {

constexpr float kFriction = 3.5f;         // share of its speed that a glide loses in a second, as an exponent
constexpr float kFrictionPastEnd = 25.f;  // the same past an end that bounces
constexpr float kSlowest = 15.f;          // points a second
constexpr float kBounceSeconds = 0.25f;
constexpr float kResistancePastEnd = 0.5f;

// Fast at first, then slower: half of the time covers 1 - 0.125 = 0.875 of the way.
float slowDown(float share) {
    const float rest = 1 - share;
    return 1 - rest * rest * rest;
}

}  // namespace

float ScrollAxis::getRange() const {
    // Content shorter than the view gives 0, so it can't scroll.
    return std::max(0.f, m_content - m_view);
}

float ScrollAxis::inRange(float offset) const {
    return std::clamp(offset, 0.f, getRange());
}

bool ScrollAxis::isPastEnd() const {
    return inRange(m_offset) != m_offset;
}

void ScrollAxis::setLengths(float view, float content) {
    if (view == m_view && content == m_content) return;
    m_view = view;
    m_content = content;
    if (m_motion == Motion::bounce && !isPastEnd()) m_motion = Motion::none;
    // A bounce is left to run back by itself; clamping would make it jump. Other motions are put
    // in range at once.
    if (m_motion != Motion::bounce) m_offset = inRange(m_offset);
}

float ScrollAxis::getPercent() const {
    return getRange() > 0 ? m_offset / getRange() * 100 : 0;
}

float ScrollAxis::at(float percent) const {
    return std::isnan(percent) ? 0 : getRange() * std::clamp(percent, 0.f, 100.f) / 100;
}

void ScrollAxis::moveTo(float offset) {
    // Tracking moves along, so the jump doesn't count as finger speed in the next step.
    m_offset = m_trackedOffset = offset;
    m_speed = 0;
    if (m_motion != Motion::finger) m_motion = Motion::none;
}

// Moves the offset and all marks of a running motion alike, so that neither its way nor the
// measured speed changes.
void ScrollAxis::shift(float distance) {
    m_offset += distance;
    m_trackedOffset += distance;
    m_start += distance;
    m_target += distance;
}

void ScrollAxis::drag(float distance, bool bounce) {
    if (m_motion != Motion::finger) {
        m_motion = Motion::finger;
        m_speed = 0;
        // Speed is measured from where the finger took hold, not from an older position.
        m_trackedOffset = m_offset;
    }
    advance(bounce && isPastEnd() ? distance * kResistancePastEnd : distance, bounce);
}

void ScrollAxis::advance(float distance, bool bounce) {
    // With bounce the offset may pass an end by half the view: 200 for a view of 400. Without, it
    // stops at the end.
    const float wanted = m_offset + distance, reach = bounce ? m_view / 2 : 0;
    m_pushesEnd = distance > 0 && wanted >= getRange();
    m_offset = std::clamp(wanted, -reach, getRange() + reach);
}

void ScrollAxis::release() {
    if (m_motion == Motion::finger) m_motion = Motion::glide;
}

void ScrollAxis::scrollTo(float offset, float seconds, bool slowingDown) {
    begin(Motion::timed, offset, seconds, slowingDown);
}

void ScrollAxis::scrollToEnd(float seconds, bool slowingDown) {
    begin(Motion::timed, getRange(), seconds, slowingDown);
    m_followsEnd = true;
}

void ScrollAxis::begin(Motion motion, float target, float seconds, bool slowingDown) {
    m_motion = motion;
    m_start = m_offset;
    m_target = target;
    m_elapsed = 0;
    m_duration = seconds;
    m_slowingDown = slowingDown;
    m_followsEnd = false;
    // Written this way to finish at once for not-a-number as well as for zero and less.
    if (!(seconds > 0)) finish();
}

void ScrollAxis::step(float dt, bool bounce) {
    m_pushesEnd = false;
    if (m_motion == Motion::finger && dt > 0) {
        // Averages the old speed with the latest: from rest, 10 points in 0.02 seconds give 250,
        // and the same again 375. A finger that holds still halves it each step.
        m_speed = (m_speed + (m_offset - m_trackedOffset) / dt) / 2;
        m_trackedOffset = m_offset;
    } else if (m_motion == Motion::glide) {
        glide(dt, bounce);
    } else if (m_motion == Motion::bounce || m_motion == Motion::timed) {
        runTimed(dt);
    }
}

void ScrollAxis::glide(float dt, bool bounce) {
    const float before = m_offset;
    // The exponents of successive steps add up, so the speed lost doesn't depend on the frame
    // rate.
    m_speed *= std::exp(-dt * (isPastEnd() ? kFrictionPastEnd : kFriction));
    advance(m_speed * dt, bounce);
    // An unchanged offset means that the glide has hit its limit.
    if (std::fabs(m_speed) > kSlowest && m_offset != before) return;
    m_motion = Motion::none;
    if (isPastEnd()) begin(Motion::bounce, inRange(m_offset), kBounceSeconds, true);
}

void ScrollAxis::runTimed(float dt) {
    m_elapsed += dt;
    if (m_elapsed >= m_duration) return finish();
    // The target is worked out in each step, since the range may change on the way.
    const float share = m_elapsed / m_duration, target = m_followsEnd ? getRange() : inRange(m_target);
    m_offset = m_start + (target - m_start) * (m_slowingDown ? slowDown(share) : share);
}

void ScrollAxis::finish() {
    if (m_motion == Motion::timed)
        m_offset = m_followsEnd ? getRange() : inRange(m_target);
    else if (m_motion != Motion::none)
        m_offset = inRange(m_offset);
    m_motion = Motion::none;
    m_speed = 0;
}

void ScrollAxis::stopGlide() {
    // A glide past an end goes on, as its finish is what starts the bounce back.
    if (m_motion == Motion::glide && !isPastEnd()) m_motion = Motion::none;
}

}  // namespace engine
