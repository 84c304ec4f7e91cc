#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <thread>
#include <vector>

// A small HTTP server on this machine. Each connection has its own thread and carries one exchange.
class LoopbackServer {
public:
    // Gets the whole request as received, answers the whole reply. An empty reply keeps the client waiting
    // until the server is destroyed.
    using Answer = std::function<std::string(const std::string& request)>;

    explicit LoopbackServer(Answer answer);
    ~LoopbackServer();

    std::string url(const std::string& path = "/") const;

    // A reply with status 200 and these extra header lines.
    static std::string ok(const std::string& body, const std::string& headerLines = "");

private:
    void accept();
    void serve(int connection);

    Answer m_answer;
    int m_socket;
    int m_port = 0;
    std::atomic<bool> m_closing = false;
    std::vector<int> m_connections;
    std::vector<std::thread> m_threads;
    std::thread m_acceptor;
};
