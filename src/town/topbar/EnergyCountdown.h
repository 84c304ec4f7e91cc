#pragma once

namespace Orvanta {

// The seconds to the next point of energy and to the last one, as a panel counts them down.
class EnergyCountdown {
public:
    // What to show now; -1 while nothing is counted.
    struct Seconds {
        int toNext;
        int toFull;
    };

    // From where the top bar stands.
    EnergyCountdown();

    Seconds tick();

private:
    int m_toNext;
    int m_toFull = -1;
};

}  // namespace Orvanta
