#pragma once

#include <memory>
#include <string>

namespace Orvanta {

// The way to the remote copy of a save.
class ICloudStorageDriver {
public:
    static std::unique_ptr<ICloudStorageDriver> NewDriver(const std::string& fileName);
    virtual ~ICloudStorageDriver() = default;

    // Empty when there is none.
    virtual std::string download() = 0;
    virtual void uploadAsync(const std::string& document) = 0;
    virtual std::string getHostname() const = 0;
    virtual std::string getDeviceId() const = 0;
};

}  // namespace Orvanta
