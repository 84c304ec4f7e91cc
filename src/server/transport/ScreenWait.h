#pragma once

#include <memory>

namespace Orvanta {

// The waiting indicator for who opens a window that must load or hear from the server first. What calls back
// holds it, and it ends with its last holder, whichever road is taken. Copies are the same wait.
class ScreenWait {
public:
    ScreenWait();

private:
    class Hold;
    std::shared_ptr<Hold> m_hold;
};

}  // namespace Orvanta
