#pragma once

#include <atomic>
#include <functional>
#include <list>
#include <string>
#include <string_view>
#include <thread>

namespace Orvanta {

// A small HTTP server on this machine. Each connection has its own thread and carries one exchange, unless
// the reply says "Connection: keep-alive".
class LoopbackServer {
public:
    // Gets the whole request as received, answers the whole reply. An empty reply keeps the client waiting
    // for as long as it likes.
    using Answer = std::function<std::string(const std::string& request)>;
    // In place of a reply: the connection ends without a byte.
    static constexpr std::string_view kHangUp = "hang up";

    explicit LoopbackServer(Answer answer);
    ~LoopbackServer();

    std::string url(const std::string& path = "/") const;
    // Host and port.
    std::string address() const;

    // A reply with status 200 and these extra header lines.
    static std::string ok(const std::string& body, const std::string& headerLines = "");

private:
    struct Connection {
        int socket;
        std::thread thread;
        std::atomic<bool> isDone = false;
    };

    void accept();
    void serve(int connection) const;
    void forgetDoneConnections();

    Answer m_answer;
    int m_socket;
    int m_port = 0;
    std::atomic<bool> m_closing = false;
    std::list<Connection> m_connections;
    std::thread m_acceptor;
};

}  // namespace Orvanta
