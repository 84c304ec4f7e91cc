#pragma once

#include <cstdint>
#include <map>
#include <memory>

#include "core/files/OctetsStream.h"

namespace Orvanta {

// A message of the live match: on the wire its id, then its fields. One prototype of each kind is registered.
class Protocol {
public:
    // A body was too short for its message.
    using Exception = StreamEnd;

    // The first one of an id stays.
    static void registerPrototype(std::unique_ptr<Protocol> prototype);
    static void destroy();

    // Both null for an id without a prototype. A short body throws.
    static std::unique_ptr<Protocol> create(int id);
    static std::unique_ptr<Protocol> decode(const OctetsStream& stream);

    explicit Protocol(int id) : m_id(static_cast<std::uint16_t>(id)) {}
    virtual ~Protocol() = default;

    int getId() const { return m_id; }
    void encode(OctetsStream& stream) const;

    // It has come over this connection. Main thread.
    virtual void process(int connection) = 0;
    // A fresh message of this kind, not a copy.
    virtual std::unique_ptr<Protocol> clone() const = 0;
    virtual void marshal(OctetsStream& stream) const = 0;
    virtual void unmarshal(const OctetsStream& stream) = 0;

private:
    static std::map<std::uint16_t, std::unique_ptr<Protocol>> s_protocolMap;

    std::uint16_t m_id;
};

}  // namespace Orvanta
