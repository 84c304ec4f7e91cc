#pragma once

#include "engine/base/Value.h"

namespace Orvanta {

// Receipts that the payment server doesn't have yet. They last as long as the game runs: without an app store
// there are none that a player could lose.
class IOSIapLocalStore {
public:
    static IOSIapLocalStore* getInstance() {
        static IOSIapLocalStore instance;
        return &instance;
    }

    void load() {}
    void save() {}
    ValueList getValues() const { return m_receipts; }
    void setValues(const ValueList& receipts) { m_receipts = receipts; }

private:
    ValueList m_receipts;
};

}  // namespace Orvanta
