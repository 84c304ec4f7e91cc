#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/RefPtr.h"

namespace engine {

class HttpClient;
class HttpReply;
class HttpWorker;
struct HttpResult;

// What is asked. Copied and destroyed on the main thread only, as its handler may hold nodes.
class HttpRequest : public Ref {
public:
    enum class Method { get, post };
    using Handler = std::function<void(HttpClient*, HttpReply*)>;

    static HttpRequest* create() { return static_cast<HttpRequest*>((new HttpRequest)->autorelease()); }

    std::string url;
    Method method = Method::get;
    std::string data;
    std::string tag;
    std::vector<std::string> headers;  // sent verbatim, in this order
    Handler handler;
};

// What came back; data are kept as far as received, also after a failure.
class HttpReply : public Ref {
public:
    RefPtr<HttpRequest> request;
    bool transferred = false;  // true for every HTTP status
    long status = 0;
    std::string error;
    std::string data;
    std::string headers;  // the raw block as received
};

// Sends requests side by side; each handler runs exactly once, on the main thread, in a later turn.
class HttpClient {
public:
    // In bytes; a longer one is a failed transfer.
    static constexpr std::size_t kLongestReply = 64 << 20;

    static HttpClient& instance();

    void send(HttpRequest* request);
    // Seconds; taken over at `send`. The second bounds the whole exchange after connecting.
    void setConnectTimeout(int seconds) { m_connectTimeout = seconds; }
    void setReadTimeout(int seconds) { m_readTimeout = seconds; }
    // One store for all requests, kept between runs.
    void enableCookies(const std::string& file);

    // Replaces the network for tests. The function may answer at once, later, or not at all: the read
    // time-out then answers, by `uptime()`. Status 0 is a failed transfer, with its error text as data.
    using Answer = std::function<void(long status, const std::string& headers, const std::string& data)>;
    using Transport = std::function<void(const HttpRequest& request, Answer answer)>;
    void setTransport(Transport transport) { m_transport = std::move(transport); }

    // The director's step: runs the handlers of what has arrived.
    void update();
    // Abandons what is open and joins the worker.
    void shutdown();

private:
    struct Open {
        RefPtr<HttpRequest> request;
        double sentAt = 0;
        double givenUpAt = 0;  // the worker's own transfers give up by themselves
        RefPtr<HttpReply> reply;
    };

    static constexpr int kConnectTimeout = 30;
    static constexpr int kReadTimeout = 60;

    HttpClient();
    ~HttpClient();
    HttpWorker& worker();
    void receive(HttpResult result);

    std::map<unsigned, Open> m_open;
    unsigned m_lastId = 0;
    int m_connectTimeout = kConnectTimeout;
    int m_readTimeout = kReadTimeout;
    Transport m_transport;
    std::unique_ptr<HttpWorker> m_worker;
};

}  // namespace engine
