#pragma once

#include <functional>
#include <map>
#include <string>

namespace Orvanta {

// The way to the phone's sharing service.
class IShare {
public:
    static IShare* getInstance();
    virtual ~IShare() = default;

    // Answers on the main thread; any code but 0 is a failure.
    virtual void share(const std::map<std::string, std::string>& parameters,
                       const std::function<void(int, const char*)>& done);
};

}  // namespace Orvanta
