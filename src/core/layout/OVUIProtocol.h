#pragma once

namespace Orvanta {

// A widget that a layout file names as its class. Its owner calls this once the widget's children are there.
class OVUIProtocol {
public:
    virtual ~OVUIProtocol() = default;
    virtual void initAfterCSBLoaded() { m_isCsbInited = true; }

    bool m_isCsbInited = false;
};

}  // namespace Orvanta
