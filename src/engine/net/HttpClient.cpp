#include "engine/net/HttpClient.h"

#include "engine/base/Clock.h"
#include "engine/net/HttpWorker.h"

namespace engine {
namespace {

// The game sends some requests again as soon as they fail.
constexpr double kShortestFailure = 0.5;

}  // namespace

HttpClient& HttpClient::instance() {
    static auto* client = new HttpClient;  // handlers may hold objects until the very end
    return *client;
}

HttpClient::HttpClient() = default;
HttpClient::~HttpClient() = default;

HttpWorker& HttpClient::worker() {
    if (!m_worker) m_worker = std::make_unique<HttpWorker>();
    return *m_worker;
}

void HttpClient::enableCookies(const std::string& file) {
    worker().keepCookies(file);
}

void HttpClient::send(HttpRequest* request) {
    const unsigned id = ++m_lastId;
    m_open[id] = {request, uptime(), uptime() + m_readTimeout, nullptr};
    if (m_transport) {
        const Transport transport = m_transport;
        return transport(*request,
                         [this, id](long status, const std::string& headers, const std::string& data) {
                             receive(status ? HttpResult{id, true, status, "", headers, data}
                                            : HttpResult{id, false, 0, data, "", ""});
                         });
    }
    m_open[id].givenUpAt = std::numeric_limits<double>::infinity();
    worker().add({id, request->url, request->method == HttpRequest::Method::post, request->data,
                  request->headers, m_connectTimeout, m_readTimeout});
}

void HttpClient::receive(HttpResult result) {
    const auto open = m_open.find(result.id);
    if (open == m_open.end() || open->second.reply) return;
    const RefPtr<HttpReply> reply = adopt(new HttpReply);
    reply->request = open->second.request;
    reply->transferred = result.transferred;
    reply->status = result.status;
    reply->error = std::move(result.error);
    reply->headers = std::move(result.headers);
    reply->data = std::move(result.data);
    open->second.reply = reply;
}

void HttpClient::update() {
    if (m_worker)
        for (HttpResult& result : m_worker->takeResults()) receive(std::move(result));

    std::vector<unsigned> due;
    for (const auto& [id, open] : m_open) {
        if (!open.reply && uptime() >= open.givenUpAt) receive({id, false, 0, "No answer in time", "", ""});
        if (open.reply && (open.reply->transferred || uptime() >= open.sentAt + kShortestFailure))
            due.push_back(id);
    }
    for (const unsigned id : due) {
        const auto open = m_open.extract(id);
        if (open.empty()) continue;
        const HttpRequest::Handler handler = open.mapped().request->handler;
        if (handler) handler(this, open.mapped().reply);
    }
}

void HttpClient::shutdown() {
    m_worker.reset();
    m_transport = nullptr;
    m_connectTimeout = kConnectTimeout;
    m_readTimeout = kReadTimeout;
    // Handlers may hold the last reference to something that sends a request.
    std::exchange(m_open, {}).clear();
    m_open.clear();
}

}  // namespace engine
