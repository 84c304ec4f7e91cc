/*
 * Packs plain values into a byte buffer and takes them back out. The write operators for numbers
 * and flags go through push, which appends the value's bytes to m_octets, while pop hands the
 * reads to popBytes and m_position keeps the place. Push adds no type or length mark, so a reader
 * has to ask for the same types in the same order as the writer.
 */
#pragma once

#include <string>

#include "core/files/IStreamIO.h"
#include "core/files/Octets.h"

namespace Orvanta {

// The stream over a byte buffer: writes append, reads go on where the last one ended.
class OctetsStream : public IStreamIO {
public:
    OctetsStream() = default;
    // m_position stays 0, so reads start at the first byte of the buffer given.
    explicit OctetsStream(Octets octets) : m_octets(std::move(octets)) {}

    const Octets& octets() const { return m_octets; }
    std::size_t position() const { return m_position; }

    IStreamIO& operator<<(char value) override { return push(value); }
    IStreamIO& operator<<(unsigned char value) override { return push(value); }
    // One byte, 1 or 0, whatever size the compiler gives a bool.
    IStreamIO& operator<<(bool value) override { return push<unsigned char>(value ? 1 : 0); }
    IStreamIO& operator<<(short value) override { return push(value); }
    IStreamIO& operator<<(unsigned short value) override { return push(value); }
    IStreamIO& operator<<(int value) override { return push(value); }
    IStreamIO& operator<<(unsigned value) override { return push(value); }
    // A long has 4 bytes on some platforms and 8 on others; as an int it takes the same room on
    // each. The value must fit an int.
    IStreamIO& operator<<(long value) override { return push(static_cast<int>(value)); }
    IStreamIO& operator<<(float value) override { return push(value); }
    IStreamIO& operator<<(const std::string& value) override;

    const IStreamIO& operator>>(char& value) const override { return pop(value); }
    const IStreamIO& operator>>(unsigned char& value) const override { return pop(value); }
    const IStreamIO& operator>>(bool& value) const override;
    const IStreamIO& operator>>(short& value) const override { return pop(value); }
    const IStreamIO& operator>>(unsigned short& value) const override { return pop(value); }
    const IStreamIO& operator>>(int& value) const override { return pop(value); }
    const IStreamIO& operator>>(unsigned& value) const override { return pop(value); }
    const IStreamIO& operator>>(long& value) const override;
    const IStreamIO& operator>>(float& value) const override { return pop(value); }
    const IStreamIO& operator>>(std::string& value) const override;

    bool readFromFile(const std::string& path) override;
    bool writeToFile(const std::string& path) const override;

private:
    template <class T>
    IStreamIO& push(T value) {
        // The bytes go in as they lie in memory, in the machine's own byte order. The type sets
        // the length: a short and then an int add 2 + 4 = 6 bytes.
        m_octets.append(&value, sizeof(value));
        return *this;
    }
    template <class T>
    const IStreamIO& pop(T& value) const {
        popBytes(&value, sizeof(value));
        return *this;
    }
    void popBytes(void* target, std::size_t length) const;

    Octets m_octets;
    // Mutable because the read operators are const: reading from a const stream still moves its
    // place.
    mutable std::size_t m_position = 0;
};

}  // namespace Orvanta
