#pragma once

namespace Orvanta {

// Hears what happens in a live match.
class IMultiPlayerMatchDelegate {
public:
    virtual ~IMultiPlayerMatchDelegate() = default;
};

}  // namespace Orvanta
