#pragma once

#include <functional>

namespace Orvanta {

// A window that is a tab of the PvE hub, and leaves it to the hub to close it.
class ICloseEventSource {
public:
    virtual ~ICloseEventSource() = default;

    std::function<void(ICloseEventSource*)> closeListener;
};

}  // namespace Orvanta
