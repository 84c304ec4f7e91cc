#pragma once

#include <string>

namespace engine {

// Logs how long named steps took. Any thread.
class StepTimer {
public:
    explicit StepTimer(std::string name);
    ~StepTimer();

    void start(std::string label);
    void stop();

private:
    std::string m_name;
    std::string m_label;
    double m_created;
    double m_started;
};

}  // namespace engine
