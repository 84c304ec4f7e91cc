#pragma once

#include <string>

class TiXmlElement;

namespace Orvanta {

// Hears which names the loaders look up in data files, and as what, so that the package's check finds those
// that nobody reads and values that can't be read. In the game there is no listener.
class NameLookups {
public:
    // What somebody reads as a number is one, though others take its text.
    enum class Kind { text, number, flag };

    virtual void onAttribute(const TiXmlElement& element, const char* name, Kind kind) = 0;
    // The members that are looked up from now on belong to this file.
    virtual void onJsonFile(const std::string& file) = 0;
    virtual void onMember(const char* name, Kind kind) = 0;

    static inline NameLookups* listener = nullptr;

protected:
    ~NameLookups() = default;
};

}  // namespace Orvanta
