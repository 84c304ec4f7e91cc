#include "engine/base/StepTimer.h"

#include <chrono>

#include "engine/base/Log.h"

namespace engine {
namespace {

double milliseconds() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch())
        .count();
}

}  // namespace

StepTimer::StepTimer(std::string name)
    : m_name(std::move(name)), m_created(milliseconds()), m_started(m_created) {}

StepTimer::~StepTimer() {
    log("CountTime:" + m_name + ", used time:" + std::to_string(milliseconds() - m_created) + " ms");
}

void StepTimer::start(std::string label) {
    m_label = std::move(label);
    m_started = milliseconds();
}

void StepTimer::stop() {
    log("CountTime:" + m_name + ", " + m_label + ", used time:" + std::to_string(milliseconds() - m_started) +
        " ms");
}

}  // namespace engine
