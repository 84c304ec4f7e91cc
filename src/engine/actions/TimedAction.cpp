#include "engine/actions/TimedAction.h"

#include <algorithm>

namespace engine {
namespace {

// Three steps of 0.1 s fill 0.3 s, whatever their floats add up to.
constexpr double kRounding = 1e-6;

}  // namespace

void TimedAction::startWithTarget(Node* target) {
    Action::startWithTarget(target);
    m_elapsed = 0;
    m_done = false;
}

float TimedAction::step(float dt) {
    m_elapsed += dt;
    const double left = m_elapsed - m_duration;
    m_done = left >= -kRounding;
    progress(m_done ? 1 : static_cast<float>(m_elapsed / m_duration));
    return m_done ? static_cast<float>(std::max(left, 0.0)) : 0;
}

}  // namespace engine
