#include "support/LoopbackServer.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>

namespace {

// The body counts only if a length is given: with the blank line at 40 and a length of 5, the
// request is whole from 40 + 4 + 5 = 49 bytes.
bool isWhole(const std::string& request) {
    const std::size_t end = request.find("\r\n\r\n");
    if (end == std::string::npos) return false;
    const std::size_t length = request.find("Content-Length: ");
    return length == std::string::npos || request.size() >= end + 4 + std::stoul(request.substr(length + 16));
}

}  // namespace

LoopbackServer::LoopbackServer(Answer answer)
    : m_answer(std::move(answer)), m_socket(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    // The port is still 0, which lets the system choose one; getsockname then tells which.
    if (bind(m_socket, reinterpret_cast<sockaddr*>(&address), size) || listen(m_socket, 16) ||
        getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size))
        throw std::runtime_error("no loopback server");
    m_port = ntohs(address.sin_port);
    m_acceptor = std::thread([this] { accept(); });
}

LoopbackServer::~LoopbackServer() {
    m_closing = true;
    shutdown(m_socket, SHUT_RDWR);
    // After this join nothing is added to m_connections and m_threads, so they can be walked
    // without a lock.
    m_acceptor.join();
    for (const int connection : m_connections) shutdown(connection, SHUT_RDWR);
    for (std::thread& thread : m_threads) thread.join();
    // Closed only after the joins, as a number freed earlier could be given out again while a
    // thread still uses it.
    for (const int connection : m_connections) close(connection);
    close(m_socket);
}

std::string LoopbackServer::url(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(m_port) + path;
}

std::string LoopbackServer::ok(const std::string& body, const std::string& headerLines) {
    return "HTTP/1.1 200 OK\r\n" + headerLines + "Content-Length: " + std::to_string(body.size()) +
           "\r\n\r\n" + body;
}

void LoopbackServer::accept() {
    while (!m_closing) {
        const int connection = ::accept(m_socket, nullptr, nullptr);
        if (connection < 0) continue;
        m_connections.push_back(connection);
        m_threads.emplace_back([this, connection] { serve(connection); });
    }
}

void LoopbackServer::serve(int connection) {
    std::string request;
    char bytes[4096];
    ssize_t count = 0;
    while (!isWhole(request) && (count = recv(connection, bytes, sizeof bytes, 0)) > 0)
        request.append(bytes, std::size_t(count));
    if (!isWhole(request)) return;
    const std::string reply = m_answer(request);
    if (reply.empty()) return;
    send(connection, reply.data(), reply.size(), MSG_NOSIGNAL);
    shutdown(connection, SHUT_WR);
}
