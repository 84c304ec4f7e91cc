#pragma once

#include "record/storage/ICloudStorageDriver.h"

namespace Orvanta {

// Without a remote store, a second local file takes its place.
class CloudStorageDriver_Null : public ICloudStorageDriver {
public:
    explicit CloudStorageDriver_Null(const std::string& fileName) : m_fileName(fileName) {}

    std::string download() override;
    void uploadAsync(const std::string& document) override;
    std::string getHostname() const override { return "test device"; }
    std::string getDeviceId() const override { return "dev"; }

private:
    std::string m_fileName;
};

}  // namespace Orvanta
