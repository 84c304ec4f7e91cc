#pragma once

#include <string>

namespace Orvanta {

// Base of the tabs of `ActivityUIV3`.
class ActivityTabV3 : public Node {
public:
    virtual bool lockUI() const { return false; }
    // It has become the tab that shows.
    virtual void switchTo() {}
    virtual void onClaimed(int step, bool isOk, const std::string& text) = 0;

protected:
    // No claim of its own is under way.
    bool m_isReady = false;
};

}  // namespace Orvanta
