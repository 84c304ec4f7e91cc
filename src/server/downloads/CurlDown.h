#pragma once

#include <cstdint>
#include <string>

namespace Orvanta {

class CurlDownDelegate;

// Downloads one file, and goes on where an earlier attempt was cut off. Belongs to the thread that runs it.
class CurlDown {
public:
    // The folder ends in "/"; the file is named like the last part of the address.
    CurlDown(const std::string& url, const std::string& folder);

    // Hears everything on the download's thread, and outlives it.
    void setDelegate(CurlDownDelegate* delegate) { m_delegate = delegate; }
    // The whole download: returns after the success or the failure was reported.
    void downloadControler();

    // In bytes; what was there before counts as downloaded.
    double getTotalLength() const { return static_cast<double>(m_totalLength); }
    double getDownloadedLength() const { return static_cast<double>(m_downloadedLength); }

private:
    class Transfer;

    // -1 when the server doesn't tell.
    std::int64_t getDownloadFileLenth() const;
    // One attempt to get what is missing; the transfer library's code.
    int download();
    std::int64_t getLocalFileLength() const;
    void reportProgress(std::int64_t downloadedLength);

    std::string m_url;
    std::string m_path;
    std::int64_t m_totalLength = 0;
    std::int64_t m_downloadedLength = 0;
    CurlDownDelegate* m_delegate = nullptr;
};

}  // namespace Orvanta
