/*
 * Turns messages into bytes and back by a table of prototypes. The id that encode writes first
 * lets decode pick a prototype, clone it and have the clone read the rest, so a kind must be
 * registered before it can be decoded.
 */
#include "modes/pvp/live/Protocol.h"

namespace Orvanta {

std::map<std::uint16_t, std::unique_ptr<Protocol>> Protocol::s_protocolMap;

void Protocol::registerPrototype(std::unique_ptr<Protocol> prototype) {
    const std::uint16_t id = prototype->m_id;
    s_protocolMap.try_emplace(id, std::move(prototype));
}

void Protocol::destroy() {
    s_protocolMap.clear();
}

std::unique_ptr<Protocol> Protocol::create(int id) {
    // Narrowed as in the constructor, so that both agree: 65629 finds the message 93.
    const auto prototype = s_protocolMap.find(static_cast<std::uint16_t>(id));
    return prototype == s_protocolMap.end() ? nullptr : prototype->second->clone();
}

std::unique_ptr<Protocol> Protocol::decode(const OctetsStream& stream) {
    unsigned short id = 0;
    stream >> id;
    std::unique_ptr<Protocol> message = create(id);
    if (message) message->unmarshal(stream);
    return message;
}

void Protocol::encode(OctetsStream& stream) const {
    stream << m_id;
    marshal(stream);
}

}  // namespace Orvanta
