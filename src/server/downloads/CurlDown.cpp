/*
 * Fetches one file over HTTP with libcurl and resumes from the bytes already on disk.
 * downloadControler first asks for the full length, then repeats download() until the local file
 * has exactly that size. Each attempt uses a new Transfer that appends to the file, so the file's
 * size is all that one attempt hands to the next. libcurl's callbacks write the pieces and report
 * progress to the delegate, which must be set before downloadControler runs. All of it blocks the
 * calling thread.
 */
#include "server/downloads/CurlDown.h"

#include <curl/curl.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/io/FileUtils.h"
#include "server/downloads/CurlDownDelegate.h"

namespace Orvanta {
namespace {

using Clock = std::chrono::steady_clock;

// In a row, without a new byte.
constexpr int kMostFailures = 5;
constexpr std::chrono::milliseconds kPause{500};

// A server that is too slow, or has given up: the player decides whether to try again.
bool endsDownload(int code) {
    constexpr int kGivenUp = 20;
    // libcurl gives the timeout code for a slow connection attempt and also for a transfer below
    // the speed limit set in Transfer.
    return code == CURLE_OPERATION_TIMEDOUT || code == kGivenUp;
}

}  // namespace

// The transfer library's handle, set up for one exchange. An error page of the server is a failure.
class CurlDown::Transfer {
public:
    // Without FAILONERROR the text of an error page would be appended to the file. NOSIGNAL keeps
    // libcurl from using signals for its timeouts, which matters in a program with several
    // threads.
    explicit Transfer(const std::string& url) : m_handle(curl_easy_init()) {
        constexpr long kConnectSeconds = 30;
        // Staying below 5120 bytes per second for 5 seconds ends the transfer.
        constexpr long kLeastBytesPerSecond = 5120;
        constexpr long kSlowSeconds = 5;
        set(CURLOPT_URL, url.c_str());
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_FAILONERROR, 1L);
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_CONNECTTIMEOUT, kConnectSeconds);
        set(CURLOPT_LOW_SPEED_LIMIT, kLeastBytesPerSecond);
        set(CURLOPT_LOW_SPEED_TIME, kSlowSeconds);
#ifdef __ANDROID__
        set(CURLOPT_CAINFO, FileUtils::instance().fullPath("cacert.pem").c_str());
#endif
    }
    ~Transfer() {
        curl_easy_cleanup(m_handle);
    }
    // A copy would clean up the same handle twice.
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    // curl_easy_setopt is variadic and converts nothing, so the argument must have the exact type
    // the option expects, such as 1L and not 1.
    template <class Argument>
    void set(CURLoption option, Argument argument) {
        curl_easy_setopt(m_handle, option, argument);
    }
    CURLcode perform() {
        return curl_easy_perform(m_handle);
    }

    // -1 when it isn't known.
    std::int64_t askLength() {
        set(CURLOPT_NOBODY, 1L);
        curl_off_t length = -1;
        if (perform() == CURLE_OK) curl_easy_getinfo(m_handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        return length;
    }

    // Appends to the file what follows its first `start` bytes.
    CURLcode fetch(CurlDown& download, std::ofstream& file, std::int64_t start) {
        m_download = &download;
        m_start = start;
        set(CURLOPT_RESUME_FROM_LARGE, curl_off_t(start));
        set(CURLOPT_WRITEFUNCTION, write);
        set(CURLOPT_WRITEDATA, &file);
        set(CURLOPT_NOPROGRESS, 0L);
        set(CURLOPT_XFERINFOFUNCTION, onReceived);
        set(CURLOPT_XFERINFODATA, this);
        const CURLcode code = perform();
        // The library takes a refused range for a success.
        constexpr long kNoSuchRange = 416;
        long status = 0;
        curl_easy_getinfo(m_handle, CURLINFO_RESPONSE_CODE, &status);
        // Turned into an error so that downloadControler removes the file and starts over.
        return status == kNoSuchRange ? CURLE_RANGE_ERROR : code;
    }

private:
    static std::size_t write(const char* bytes, std::size_t size, std::size_t count, void* file) {
        auto* target = static_cast<std::ofstream*>(file);
        target->write(bytes, static_cast<std::streamsize>(size * count));
        // Any count other than the one given makes libcurl abort the transfer, so a full disk ends
        // the attempt.
        return *target ? size * count : 0;
    }

    // Called for every piece that comes: more often than anyone could look.
    static int onReceived(void* transfer, curl_off_t, curl_off_t received, curl_off_t, curl_off_t) {
        constexpr std::chrono::milliseconds kInterval{100};
        auto* self = static_cast<Transfer*>(transfer);
        const Clock::time_point now = Clock::now();
        if (received == 0 || now - self->m_reportedAt < kInterval) return 0;
        self->m_reportedAt = now;
        // `received` covers this attempt only: 500 new bytes after a start at 1000 are reported as
        // 1500.
        self->m_download->reportProgress(self->m_start + received);
        // Anything but 0 would abort the transfer.
        return 0;
    }

    CURL* m_handle;
    CurlDown* m_download = nullptr;
    std::int64_t m_start = 0;
    Clock::time_point m_reportedAt;
};

// "files/a.zip" gives "a.zip". Without a slash, npos + 1 wraps to 0 and the whole address is the
// name.
CurlDown::CurlDown(const std::string& url, const std::string& folder)
    : m_url(url), m_path(folder + url.substr(url.rfind('/') + 1)) {}

void CurlDown::downloadControler() {
    m_totalLength = getDownloadFileLenth();
    // Without a known length the loop below couldn't tell when the file is complete.
    if (m_totalLength < 1) {
        log("download file fail...");
        return m_delegate->onError(CURLE_OPERATION_TIMEDOUT);
    }
    std::int64_t longest = std::min(getLocalFileLength(), m_totalLength);
    int failures = 0;
    // A file that is already complete skips the loop and is reported as a success.
    while (getLocalFileLength() != m_totalLength) {
        if (failures > 0) std::this_thread::sleep_for(kPause);
        const int code = download();
        const std::int64_t length = getLocalFileLength();
        // Another file, or a server that can't go on in the middle: from the start again.
        std::error_code ignored;
        if (code == CURLE_RANGE_ERROR || length > m_totalLength) std::filesystem::remove(m_path, ignored);
        // Only a length beyond the best one so far is progress. After a file of 800 bytes was
        // removed, an attempt that reaches 300 still counts as a failure, so repeated restarts add
        // up to kMostFailures.
        failures = length > longest ? 0 : failures + 1;
        longest = std::max(longest, length);
        // A transfer may end with CURLE_OK and still leave the file short; the delegate then gets
        // CURLE_PARTIAL_FILE instead of a code that means success.
        if (endsDownload(code) || failures == kMostFailures)
            return m_delegate->onError(code == CURLE_OK ? CURLE_PARTIAL_FILE : code);
    }
    // The last pieces may have fallen within the reporting interval, so the full length is
    // reported here.
    reportProgress(m_totalLength);
    m_delegate->onSuccess(m_path);
}

std::int64_t CurlDown::getDownloadFileLenth() const {
    const std::int64_t length = Transfer(m_url).askLength();
    log("filesize : " + std::to_string(length) + " bytes");
    return length;
}

int CurlDown::download() {
    // Append mode creates a missing file and keeps the bytes of an existing one.
    std::ofstream file(m_path, std::ios::binary | std::ios::app);
    if (!file) return CURLE_READ_ERROR;
    return Transfer(m_url).fetch(*this, file, getLocalFileLength());
}

std::int64_t CurlDown::getLocalFileLength() const {
    std::error_code error;
    const auto length = std::filesystem::file_size(m_path, error);
    // A missing file counts as empty, so the download starts at byte 0.
    return error ? 0 : static_cast<std::int64_t>(length);
}

void CurlDown::reportProgress(std::int64_t downloadedLength) {
    m_downloadedLength = downloadedLength;
    // The total is at least 1 here, as downloadControler gives up earlier otherwise. The getters
    // return doubles, so 50 of 200 bytes give 25 and not 0.
    m_delegate->onProgress(getDownloadedLength() / getTotalLength() * 100, *this, m_path);
}

}  // namespace Orvanta
