#pragma once

namespace Orvanta {

// While it lives the package's game runs on the null renderer, with a player of one character.
class SampleGame {
public:
    SampleGame();
    ~SampleGame();
};

}  // namespace Orvanta
