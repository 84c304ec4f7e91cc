#pragma once

namespace Orvanta {

// The messages of a live match by their number.
class Protocols {
public:
    static void initProtocols();
};

}  // namespace Orvanta
