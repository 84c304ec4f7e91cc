#pragma once

#include <string>

class TiXmlElement;

namespace Orvanta {

// Hears which names the loaders look up in data files, so that the package's check finds those that nobody
// reads. In the game there is no listener.
class NameLookups {
public:
    virtual void onAttribute(const TiXmlElement& element, const char* name) = 0;
    // The members that are looked up from now on belong to this file.
    virtual void onJsonFile(const std::string& file) = 0;
    virtual void onMember(const char* name) = 0;

    static inline NameLookups* listener = nullptr;

protected:
    ~NameLookups() = default;
};

}  // namespace Orvanta
