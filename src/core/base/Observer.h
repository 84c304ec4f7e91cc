#pragma once

namespace Orvanta {

// Base of every observer interface T. An observer leaves every list before it is destroyed.
template <class T>
class Observer {
public:
    virtual ~Observer() = default;

    // The lists that hold this observer now.
    int m_observableCount = 0;
};

}  // namespace Orvanta
