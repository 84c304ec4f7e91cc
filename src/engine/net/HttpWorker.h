#pragma once

#include <atomic>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

namespace engine {

struct HttpResult {
    unsigned id = 0;
    bool transferred = false;
    long status = 0;
    std::string error;
    std::string headers;
    std::string data;
};

// The thread that transfers: any number of exchanges side by side. It deals in plain texts only, as requests
// and their handlers belong to the main thread.
class HttpWorker {
public:
    struct Job {
        unsigned id = 0;
        std::string url;
        bool post = false;
        std::string data;
        std::vector<std::string> headers;
        int connectTimeout = 0;
        int readTimeout = 0;
    };

    HttpWorker();
    // Abandons open transfers.
    ~HttpWorker();

    void add(Job job);
    // From the next job on. A late answer to an earlier one changes them no more.
    void keepCookies(const std::string& file);
    std::vector<HttpResult> takeResults();

private:
    class Transfer;

    void run();
    void begin(Job job);
    void finish(void* handle, const std::string& error);
    void finishEnded();
    void loadCookies(const std::string& file);
    void saveCookies(void* handle);

    void* m_multi;
    std::shared_ptr<void> m_share;
    std::string m_cookieFile;
    std::string m_cookies;  // as last saved
    std::map<void*, std::unique_ptr<Transfer>> m_transfers;

    std::mutex m_lock;
    std::vector<Job> m_jobs;
    std::optional<std::string> m_wantedCookieFile;
    std::vector<HttpResult> m_results;
    std::atomic<bool> m_closing = false;
    std::thread m_thread;
};

}  // namespace engine
