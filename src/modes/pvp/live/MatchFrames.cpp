/*
 * Turns messages into frames of a length and a body, and arriving bytes back into messages. Bytes
 * may arrive cut at any place, so read keeps an unfinished frame in m_buffer for the next call.
 */
#include "modes/pvp/live/MatchFrames.h"

#include <cstring>

#include "core/files/OctetsStream.h"

namespace Orvanta {

namespace {

constexpr std::size_t kHeadSize = sizeof(std::int32_t);

// Null for a body that can't be decoded; read then skips that frame and goes on with the next.
std::unique_ptr<Protocol> decodeBody(std::string body) {
    try {
        return Protocol::decode(OctetsStream(Octets(std::move(body))));
    } catch (const Protocol::Exception&) {
        return nullptr;
    }
}

}  // namespace

std::vector<unsigned char> MatchFrames::frameOf(const Protocol& message) {
    OctetsStream body;
    message.encode(body);

    // A text is written as its length and its bytes, just as a frame.
    OctetsStream frame;
    frame << std::string(body.octets().bytes());
    const std::string_view bytes = frame.octets().bytes();
    return {bytes.begin(), bytes.end()};
}

MatchFrames::Arrivals MatchFrames::read(std::span<const unsigned char> bytes) {
    m_buffer.append(bytes.begin(), bytes.end());

    Arrivals arrivals;
    std::size_t start = 0;
    while (m_buffer.size() - start >= kHeadSize) {
        std::int32_t length = 0;
        std::memcpy(&length, &m_buffer[start], kHeadSize);
        // After an impossible length the next frame's start can't be found, so the buffer is
        // dropped; messages read before it are still returned.
        if (length < 0 || length > kLongestBody) {
            reset();
            arrivals.isBroken = true;
            return arrivals;
        }
        const auto size = static_cast<std::size_t>(length);
        // A length of 10 with 8 body bytes present waits for the other 2; a complete one moves
        // start by 14.
        if (m_buffer.size() - start - kHeadSize < size) break;

        if (auto message = decodeBody(m_buffer.substr(start + kHeadSize, size)))
            arrivals.messages.push_back(std::move(message));
        start += kHeadSize + size;
    }
    m_buffer.erase(0, start);
    return arrivals;
}

}  // namespace Orvanta
