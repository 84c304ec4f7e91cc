#pragma once

namespace Orvanta {

// The seconds to the next point of energy and to the last one, as a panel shows them: the running second
// counts as over. -1 while nothing is counted.
struct EnergyCountdown {
    static EnergyCountdown read();

    int toNext = -1;
    int toFull = -1;
};

}  // namespace Orvanta
