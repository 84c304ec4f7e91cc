#pragma once

namespace Orvanta {

class IStreamIO;

// A record that reads and writes itself as bytes. The two numbers of the reader are a version and have no use
// yet.
class IDataIO {
public:
    virtual ~IDataIO() = default;
    virtual void loadFromeRecord(IStreamIO& stream, int major, int minor) = 0;
    virtual void saveToRecord(IStreamIO& stream) = 0;
};

}  // namespace Orvanta
