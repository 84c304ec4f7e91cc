#include "testing/server/LoopbackServer.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>

namespace Orvanta {
namespace {

bool isWhole(const std::string& request) {
    const std::size_t end = request.find("\r\n\r\n");
    if (end == std::string::npos) return false;
    const std::size_t length = request.find("Content-Length: ");
    return length >= end || request.size() >= end + 4 + std::strtoul(&request[length + 16], nullptr, 10);
}

std::string receive(int connection) {
    std::string request;
    char bytes[4096];
    ssize_t count = 0;
    while (!isWhole(request) && (count = recv(connection, bytes, sizeof bytes, 0)) > 0)
        request.append(bytes, std::size_t(count));
    return request;
}

void waitUntilClosed(int connection) {
    char bytes[64];
    while (recv(connection, bytes, sizeof bytes, 0) > 0) continue;
}

}  // namespace

LoopbackServer::LoopbackServer(Answer answer)
    : m_answer(std::move(answer)), m_socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    if (bind(m_socket, reinterpret_cast<sockaddr*>(&address), size) || listen(m_socket, 16) ||
        getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size))
        throw std::runtime_error("no loopback server");
    m_port = ntohs(address.sin_port);
    m_acceptor = std::thread([this] { accept(); });
}

LoopbackServer::~LoopbackServer() {
    m_closing = true;
    shutdown(m_socket, SHUT_RDWR);
    m_acceptor.join();
    for (const Connection& connection : m_connections) shutdown(connection.socket, SHUT_RDWR);
    for (Connection& connection : m_connections) {
        connection.thread.join();
        close(connection.socket);
    }
    close(m_socket);
}

std::string LoopbackServer::address() const {
    return "127.0.0.1:" + std::to_string(m_port);
}

std::string LoopbackServer::url(const std::string& path) const {
    return "http://" + address() + path;
}

std::string LoopbackServer::ok(const std::string& body, const std::string& headerLines) {
    return "HTTP/1.1 200 OK\r\n" + headerLines + "Content-Length: " + std::to_string(body.size()) +
           "\r\n\r\n" + body;
}

void LoopbackServer::accept() {
    while (!m_closing) {
        const int socket = ::accept(m_socket, nullptr, nullptr);
        if (socket < 0) continue;
        forgetDoneConnections();
        Connection& connection = m_connections.emplace_back(socket);
        connection.thread = std::thread([this, &connection] {
            serve(connection.socket);
            connection.isDone = true;
        });
    }
}

void LoopbackServer::forgetDoneConnections() {
    m_connections.remove_if([](Connection& connection) {
        if (!connection.isDone) return false;
        connection.thread.join();
        close(connection.socket);
        return true;
    });
}

void LoopbackServer::serve(int connection) const {
    for (bool isKept = true; isKept;) {
        const std::string request = receive(connection);
        if (!isWhole(request)) return;
        std::string reply = m_answer(request);
        if (reply.empty()) break;
        isKept = reply.find("Connection: keep-alive\r\n") != std::string::npos;
        // Or the client sends its next request just as this connection ends.
        if (const std::size_t end = reply.find("\r\n\r\n"); !isKept && end != std::string::npos)
            reply.insert(end, "\r\nConnection: close");
        if (reply != kHangUp) send(connection, reply.data(), reply.size(), MSG_NOSIGNAL);
        if (!isKept) shutdown(connection, SHUT_WR);
    }
    waitUntilClosed(connection);
}

}  // namespace Orvanta
