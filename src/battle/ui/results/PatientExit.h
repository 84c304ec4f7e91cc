#pragma once

#include <functional>

namespace Orvanta {

// The way out of a screen whose report is under way: whoever leaves early goes once the server has answered.
class PatientExit {
public:
    void onAnswer() {
        m_isAnswered = true;
        if (m_leave) m_leave();
    }
    // Once.
    void leave(const std::function<void()>& way) {
        if (m_leave) return;
        m_leave = way;
        if (m_isAnswered) way();
    }

private:
    bool m_isAnswered = false;
    std::function<void()> m_leave;
};

}  // namespace Orvanta
