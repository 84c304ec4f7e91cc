#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace Orvanta {

// The way to the phone's sharing service.
class IShare {
public:
    static IShare* getInstance();
    // The phone's own, in place of the default that shares nothing.
    static void setInstance(std::unique_ptr<IShare> instance);
    virtual ~IShare() = default;

    // Answers on the main thread; any code but 0 is a failure.
    virtual void share(const std::map<std::string, std::string>& parameters,
                       const std::function<void(int, const char*)>& done);
};

}  // namespace Orvanta
