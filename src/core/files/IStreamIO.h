#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Orvanta {

enum class StreamIOType : int { octets = 0 };

// Thrown by a read past the end, which leaves the variable as it was.
class StreamEnd {};

// A stream of typed values: little-endian, without padding or tags. Whole numbers of type long take 4 bytes.
class IStreamIO {
public:
    // Null for an unknown type.
    static std::unique_ptr<IStreamIO> create(StreamIOType type);
    virtual ~IStreamIO() = default;

    virtual IStreamIO& operator<<(char value) = 0;
    virtual IStreamIO& operator<<(unsigned char value) = 0;
    virtual IStreamIO& operator<<(bool value) = 0;
    virtual IStreamIO& operator<<(short value) = 0;
    virtual IStreamIO& operator<<(unsigned short value) = 0;
    virtual IStreamIO& operator<<(int value) = 0;
    virtual IStreamIO& operator<<(unsigned value) = 0;
    virtual IStreamIO& operator<<(long value) = 0;
    virtual IStreamIO& operator<<(float value) = 0;
    virtual IStreamIO& operator<<(const std::string& value) = 0;

    virtual const IStreamIO& operator>>(char& value) const = 0;
    virtual const IStreamIO& operator>>(unsigned char& value) const = 0;
    virtual const IStreamIO& operator>>(bool& value) const = 0;
    virtual const IStreamIO& operator>>(short& value) const = 0;
    virtual const IStreamIO& operator>>(unsigned short& value) const = 0;
    virtual const IStreamIO& operator>>(int& value) const = 0;
    virtual const IStreamIO& operator>>(unsigned& value) const = 0;
    virtual const IStreamIO& operator>>(long& value) const = 0;
    virtual const IStreamIO& operator>>(float& value) const = 0;
    virtual const IStreamIO& operator>>(std::string& value) const = 0;

    // Files hold the bytes masked. An empty file is replaced by "player.bk".
    virtual bool readFromFile(const std::string& path) = 0;
    virtual bool writeToFile(const std::string& path) const = 0;
};

// Lists: their length, then their elements. Reading appends.
template <class T>
IStreamIO& operator<<(IStreamIO& stream, const std::vector<T>& list) {
    stream << static_cast<unsigned>(list.size());
    for (const T& element : list) stream << element;
    return stream;
}

template <class T>
const IStreamIO& operator>>(const IStreamIO& stream, std::vector<T>& list) {
    unsigned count = 0;
    stream >> count;
    for (; count > 0; --count) {
        T element{};
        stream >> element;
        list.push_back(std::move(element));
    }
    return stream;
}

}  // namespace Orvanta
