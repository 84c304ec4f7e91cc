#include "engine/net/HttpWorker.h"

#include <curl/curl.h>

#include <chrono>

#include "engine/io/FileUtils.h"
#include "engine/net/HttpClient.h"

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;

constexpr int kPollMilliseconds = 100;
constexpr long kRedirects = 5;
constexpr long kBytesAtOnce = 512 << 10;
// In whole seconds that have passed: after three a connection isn't used again. Many servers close one that
// is idle for five, perhaps just as a request goes out.
constexpr long kLongestIdleness = 2;

// Answers how much it has taken; less than all ends the transfer.
std::size_t append(char* bytes, std::size_t size, std::size_t count, void* target) {
    auto& text = *static_cast<std::string*>(target);
    if (text.size() + size * count > HttpClient::kLongestReply) return 0;
    text.append(bytes, size * count);
    return size * count;
}

// After a redirect only the last block counts.
std::size_t appendHeader(char* bytes, std::size_t size, std::size_t count, void* text) {
    const std::string_view line(bytes, size * count);
    if (line.starts_with("HTTP/")) static_cast<std::string*>(text)->clear();
    return append(bytes, size, count, text);
}

std::string cookiesOf(CURL* handle) {
    curl_slist* list = nullptr;
    curl_easy_getinfo(handle, CURLINFO_COOKIELIST, &list);
    std::string cookies;
    for (const curl_slist* line = list; line; line = line->next) cookies += std::string(line->data) + "\n";
    curl_slist_free_all(list);
    return cookies;
}

std::shared_ptr<CURLSH> createShare() {
    std::shared_ptr<CURLSH> share(curl_share_init(), curl_share_cleanup);
    curl_share_setopt(share.get(), CURLSHOPT_SHARE, CURL_LOCK_DATA_COOKIE);
    curl_share_setopt(share.get(), CURLSHOPT_SHARE, CURL_LOCK_DATA_SSL_SESSION);
    return share;
}

}  // namespace

// One exchange: the library's handle with everything that it points to.
class HttpWorker::Transfer {
public:
    Transfer(Job job, std::shared_ptr<CURLSH> share)
        : m_job(std::move(job)), m_share(std::move(share)), m_handle(curl_easy_init()) {
        m_result.id = m_job.id;
        set(CURLOPT_URL, m_job.url.c_str());
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        set(CURLOPT_HTTP_VERSION, long(CURL_HTTP_VERSION_1_1));
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_SHARE, m_share.get());
        set(CURLOPT_CONNECTTIMEOUT, long(m_job.connectTimeout));
        set(CURLOPT_BUFFERSIZE, kBytesAtOnce);
        set(CURLOPT_MAXAGE_CONN, kLongestIdleness);
        set(CURLOPT_ERRORBUFFER, m_error);
        set(CURLOPT_WRITEFUNCTION, append);
        set(CURLOPT_WRITEDATA, &m_result.data);
        set(CURLOPT_HEADERFUNCTION, appendHeader);
        set(CURLOPT_HEADERDATA, &m_result.headers);
        set(CURLOPT_PREREQFUNCTION, connected);
        set(CURLOPT_PREREQDATA, this);
        setMethod();
        setHeaders();
#ifdef __ANDROID__
        set(CURLOPT_CAINFO, FileUtils::instance().fullPath("cacert.pem").c_str());
#endif
    }

    ~Transfer() {
        curl_easy_cleanup(m_handle);
        curl_slist_free_all(m_headers);
    }

    CURL* handle() const {
        return m_handle;
    }
    const std::shared_ptr<CURLSH>& share() const {
        return m_share;
    }
    bool isLate() const {
        return m_connected && Clock::now() - m_connectedAt > std::chrono::seconds(m_job.readTimeout);
    }

    HttpResult takeResult(const std::string& error) {
        m_result.transferred = error.empty();
        m_result.error = !error.empty() && m_error[0] ? m_error : error;
        curl_easy_getinfo(m_handle, CURLINFO_RESPONSE_CODE, &m_result.status);
        return std::move(m_result);
    }

private:
    template <class Argument>
    void set(CURLoption option, Argument argument) {
        curl_easy_setopt(m_handle, option, argument);
    }

    void setMethod() {
        set(CURLOPT_FOLLOWLOCATION, m_job.post ? 0L : 1L);
        set(CURLOPT_MAXREDIRS, kRedirects);
        if (!m_job.post) return;
        // Behind TLS the library doesn't notice that the server has closed a kept connection. One that nobody
        // uses again would only keep others from a small server.
        if (m_job.url.starts_with("https:")) {
            set(CURLOPT_FRESH_CONNECT, 1L);
            set(CURLOPT_FORBID_REUSE, 1L);
        }
        set(CURLOPT_POST, 1L);
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(m_job.data.size()));
        set(CURLOPT_POSTFIELDS, m_job.data.data());
    }

    void setHeaders() {
        m_headers = curl_slist_append(nullptr, "Expect:");
        for (const std::string& line : m_job.headers) m_headers = curl_slist_append(m_headers, line.c_str());
        set(CURLOPT_HTTPHEADER, m_headers);
    }

    // When a kept connection breaks before the answer, the library would ask again on the next one. But the
    // server may have done already what it was told.
    static int connected(void* transfer, char*, char*, int, int) {
        auto* self = static_cast<Transfer*>(transfer);
        if (std::exchange(self->m_connected, true))
            return self->m_job.post ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
        self->m_connectedAt = Clock::now();
        return CURL_PREREQFUNC_OK;
    }

    Job m_job;
    HttpResult m_result;
    std::shared_ptr<CURLSH> m_share;
    CURL* m_handle;
    curl_slist* m_headers = nullptr;
    char m_error[CURL_ERROR_SIZE] = "";
    bool m_connected = false;
    Clock::time_point m_connectedAt;
};

HttpWorker::HttpWorker() : m_multi(curl_multi_init()), m_share(createShare()) {
    m_thread = std::thread([this] { run(); });
}

HttpWorker::~HttpWorker() {
    m_closing = true;
    curl_multi_wakeup(m_multi);
    m_thread.join();
    for (const auto& [handle, transfer] : m_transfers) curl_multi_remove_handle(m_multi, handle);
    m_transfers.clear();
    curl_multi_cleanup(m_multi);
}

void HttpWorker::add(Job job) {
    {
        const std::lock_guard guard(m_lock);
        m_jobs.push_back(std::move(job));
    }
    curl_multi_wakeup(m_multi);
}

void HttpWorker::keepCookies(const std::string& file) {
    const std::lock_guard guard(m_lock);
    m_wantedCookieFile = file;
}

std::vector<HttpResult> HttpWorker::takeResults() {
    const std::lock_guard guard(m_lock);
    return std::exchange(m_results, {});
}

void HttpWorker::run() {
    while (!m_closing) {
        std::vector<Job> jobs;
        std::optional<std::string> cookieFile;
        {
            const std::lock_guard guard(m_lock);
            jobs.swap(m_jobs);
            cookieFile = std::exchange(m_wantedCookieFile, std::nullopt);
        }
        if (cookieFile) loadCookies(*cookieFile);
        for (Job& job : jobs) begin(std::move(job));
        int running = 0;
        curl_multi_perform(m_multi, &running);
        finishEnded();
        curl_multi_poll(m_multi, nullptr, 0, m_transfers.empty() ? 60000 : kPollMilliseconds, nullptr);
    }
}

void HttpWorker::begin(Job job) {
    auto transfer = std::make_unique<Transfer>(std::move(job), m_share);
    // Without a file to read the library keeps no cookies.
    if (!m_cookieFile.empty()) curl_easy_setopt(transfer->handle(), CURLOPT_COOKIEFILE, "");
    curl_multi_add_handle(m_multi, transfer->handle());
    m_transfers[transfer->handle()] = std::move(transfer);
}

void HttpWorker::finishEnded() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(m_multi, &left)) {
        const CURLcode code = message->data.result;
        finish(message->easy_handle, code == CURLE_OK ? "" : curl_easy_strerror(code));
    }
    std::vector<void*> late;
    for (const auto& [handle, transfer] : m_transfers)
        if (transfer->isLate()) late.push_back(handle);
    for (void* handle : late) finish(handle, "The server took too long");
}

void HttpWorker::finish(void* handle, const std::string& error) {
    const auto transfer = m_transfers.extract(handle);
    if (transfer.mapped()->share() == m_share) saveCookies(handle);
    curl_multi_remove_handle(m_multi, handle);
    const std::lock_guard guard(m_lock);
    m_results.push_back(transfer.mapped()->takeResult(error));
}

void HttpWorker::loadCookies(const std::string& file) {
    m_share = createShare();
    if (std::exchange(m_cookieFile, file) != file) m_cookies = FileUtils::instance().readFile(file);
    const std::unique_ptr<CURL, void (*)(CURL*)> handle(curl_easy_init(), curl_easy_cleanup);
    curl_easy_setopt(handle.get(), CURLOPT_SHARE, m_share.get());
    std::size_t begin = 0;
    for (std::size_t end; (end = m_cookies.find('\n', begin)) != std::string::npos; begin = end + 1)
        curl_easy_setopt(handle.get(), CURLOPT_COOKIELIST, m_cookies.substr(begin, end - begin).c_str());
}

void HttpWorker::saveCookies(void* handle) {
    if (m_cookieFile.empty()) return;
    std::string cookies = cookiesOf(handle);
    if (cookies == m_cookies) return;
    m_cookies = std::move(cookies);
    FileUtils::instance().writeFile(m_cookieFile, m_cookies);
}

}  // namespace engine
