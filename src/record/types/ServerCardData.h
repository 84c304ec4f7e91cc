#pragma once

namespace Orvanta {

// A card that the player holds, such as the monthly one. A negative end never comes.
struct ServerCardData {
    int type = 0;
    int end_time = 0;
};

}  // namespace Orvanta
