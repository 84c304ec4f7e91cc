#pragma once

namespace Orvanta {

// A message of the live match.
class Protocol {
public:
    // Thrown by a read past the end of the data.
    class Exception {};
};

}  // namespace Orvanta
