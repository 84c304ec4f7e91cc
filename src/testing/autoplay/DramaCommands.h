#pragma once

#include "testing/autoplay/DriverSteps.h"

namespace Orvanta {

// What the driver's dramas can do without a touch. Each tells the drama when it is done, also after a
// failure.
class DramaCommands {
public:
    static void forge();
    // Each piece that the leader wears, once.
    static void reinforce();
    // A negative count buys until the day's limit or the gold ends it.
    static void buyEnergy(int count);
    static void buyCopper(int count);
    // For real money.
    void buyProduct(const std::string& productId, int count);

private:
    void buyProductOnce(const std::string& productId, const StepOutcome& done);

    bool m_isStoreRefreshed = false;
};

}  // namespace Orvanta
