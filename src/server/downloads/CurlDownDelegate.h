#pragma once

#include <string>

namespace Orvanta {

class CurlDown;

// Hears how a download goes, on the download's own thread.
class CurlDownDelegate {
public:
    virtual ~CurlDownDelegate() = default;

    virtual void onError(int code) = 0;
    virtual void onProgress(double percent, const CurlDown& download, const std::string& path) = 0;
    virtual void onSuccess(const std::string& path) = 0;
};

}  // namespace Orvanta
