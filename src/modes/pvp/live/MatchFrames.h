#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "modes/pvp/live/Protocol.h"

namespace Orvanta {

// Messages as a stream of bytes: each frame is a 32-bit length and one encoded message.
class MatchFrames {
public:
    static constexpr int kLongestBody = 65536;

    struct Arrivals {
        // Without those of an unknown id or with a short body.
        std::vector<std::unique_ptr<Protocol>> messages;
        // A length that no message has: the next frame can't be found any more, and the reader is empty.
        bool isBroken = false;
    };

    static std::vector<unsigned char> frameOf(const Protocol& message);

    // What these bytes complete; the rest waits for the next ones.
    Arrivals read(std::span<const unsigned char> bytes);
    void reset() { m_buffer.clear(); }

private:
    std::string m_buffer;
};

}  // namespace Orvanta
