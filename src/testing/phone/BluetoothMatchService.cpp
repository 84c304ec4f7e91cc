#include "testing/phone/BluetoothMatchService.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include "modes/pvp/live/BluetoothMultiPlayerMatchImp.h"
#include "testing/phone/answerJava.h"
#include "testing/readCount.h"

namespace Orvanta {

namespace {

using Game = BluetoothMultiPlayerMatchImp;

constexpr std::chrono::milliseconds kPause(20);

sockaddr_in addressOf(int port) {
    return {.sin_family = AF_INET,
            .sin_port = htons(static_cast<std::uint16_t>(port)),
            .sin_addr = {htonl(INADDR_LOOPBACK)}};
}

void switchOn(int socket, int level, int option) {
    const int on = 1;
    setsockopt(socket, level, option, &on, sizeof on);
}

// -1 when the step fails.
int openSocket(const std::function<bool(int socket)>& prepare) {
    const int opened = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    switchOn(opened, SOL_SOCKET, SO_REUSEADDR);
    if (prepare(opened)) return opened;
    close(opened);
    return -1;
}

// A socket that happens to get that very port connects to itself.
int connectTo(int port) {
    return openSocket([address = addressOf(port)](int socket) {
        sockaddr_in own{};
        socklen_t size = sizeof own;
        return connect(socket, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0 &&
               getsockname(socket, reinterpret_cast<sockaddr*>(&own), &size) == 0 &&
               own.sin_port != address.sin_port;
    });
}

int listenAt(int port) {
    return openSocket([address = addressOf(port)](int socket) {
        return ::bind(socket, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0 &&
               listen(socket, 1) == 0;
    });
}

// A game that listens at a port has this name, too: others can tell it from a stranger. -1 when one has it.
int takeNameOf(int port) {
    const int name = socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
    // Behind a zero it is no file.
    sockaddr_un address{AF_UNIX, {}};
    std::snprintf(address.sun_path + 1, sizeof address.sun_path - 1, "orvanta-match-%d", port);
    if (::bind(name, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0) return name;
    close(name);
    return -1;
}

}  // namespace

BluetoothMatchService& BluetoothMatchService::instance() {
    static BluetoothMatchService instance;
    return instance;
}

BluetoothMatchService::~BluetoothMatchService() {
    {
        const std::lock_guard guard(m_lock);
        m_isEnding = true;
    }
    stop();
    if (m_thread.joinable()) m_thread.join();
}

void BluetoothMatchService::install() {
    const JavaClass service = JavaClass::ofApp("BluetoothMatchService");
    answerJava(service, "hostMatch", "()V", [this](const JavaArguments&) { hostMatch(); });
    answerJava(service, "_stop", "()V", [this](const JavaArguments&) { stop(); });
    answerJava(service, "write", "([B)V",
               [this](const JavaArguments& given) { write(std::get<JavaBytes>(given[0])); });
}

bool BluetoothMatchService::meetAt(const std::string& text) {
    port = readCount(text);
    if (port == 0 || port > 65535) return false;
    if (const int listener = listenAt(port); listener >= 0) return close(listener) == 0;
    const int name = takeNameOf(port);
    if (name >= 0) close(name);
    return name < 0;
}

BluetoothMatchService::State BluetoothMatchService::getState() const {
    const std::lock_guard guard(m_lock);
    return m_state;
}

void BluetoothMatchService::hostMatch() {
    const std::lock_guard guard(m_lock);
    if (m_state != State::idle) return;
    if (m_thread.joinable()) m_thread.join();
    m_state = State::searching;
    m_isStopping = false;
    m_bytesWritten = m_bytesHandedOn = 0;
    m_thread =
        std::thread(&BluetoothMatchService::run, this, port, std::chrono::steady_clock::now() + patience);
}

void BluetoothMatchService::stop() {
    const std::lock_guard guard(m_lock);
    m_isStopping = true;
    if (m_socket >= 0) shutdown(m_socket, SHUT_RDWR);
}

void BluetoothMatchService::write(const JavaBytes& bytes) {
    const std::lock_guard guard(m_lock);
    for (std::size_t done = 0; m_socket >= 0 && done < bytes.size();) {
        const ssize_t count = send(m_socket, bytes.data() + done, bytes.size() - done, MSG_NOSIGNAL);
        if (count <= 0) return;
        done += static_cast<std::size_t>(count);
        m_bytesWritten += static_cast<std::size_t>(count);
    }
}

void BluetoothMatchService::run(int meetingPort, Deadline deadline) {
    const Link link = findPeer(meetingPort, deadline);
    const bool isMatched = link.socket >= 0 && beginMatch(link);
    if (isMatched) handOnBytes(link.socket);

    const std::lock_guard guard(m_lock);
    if (link.socket >= 0) close(link.socket);
    m_socket = -1;
    m_state = State::idle;
    if (!m_isEnding) isMatched ? Game::nativeConnectionLost() : Game::nativeMatchFailed();
}

bool BluetoothMatchService::goesOn(Deadline deadline) const {
    return !m_isStopping && std::chrono::steady_clock::now() < deadline;
}

// Of two that come at once only one gets the port; the other finds it at its next try.
BluetoothMatchService::Link BluetoothMatchService::findPeer(int meetingPort, Deadline deadline) {
    for (; goesOn(deadline); std::this_thread::sleep_for(kPause)) {
        if (const int socket = connectTo(meetingPort); socket >= 0) return {socket, false};
        if (const int listener = listenAt(meetingPort); listener >= 0)
            return {awaitJoiner(listener, meetingPort, deadline), true};
    }
    return {};
}

int BluetoothMatchService::awaitJoiner(int listener, int meetingPort, Deadline deadline) {
    const int name = takeNameOf(meetingPort);
    {
        const std::lock_guard guard(m_lock);
        m_state = State::listening;
    }
    int socket = -1;
    for (pollfd waiting{listener, POLLIN}; socket < 0 && goesOn(deadline);)
        if (poll(&waiting, 1, static_cast<int>(kPause.count())) > 0)
            socket = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
    close(listener);
    close(name);
    return socket;
}

bool BluetoothMatchService::beginMatch(const Link& link) {
    const std::lock_guard guard(m_lock);
    if (m_isStopping) return false;
    switchOn(link.socket, IPPROTO_TCP, TCP_NODELAY);
    m_socket = link.socket;
    m_state = State::connected;
    Game::nativeStartMatch(link.isHost);
    return true;
}

void BluetoothMatchService::handOnBytes(int socket) {
    JavaBytes bytes(1024);
    for (ssize_t count = 0; (count = recv(socket, bytes.data(), bytes.size(), 0)) > 0 && !m_isStopping;) {
        Game::nativeReadMessage(bytes, static_cast<int>(count));
        m_bytesHandedOn += static_cast<std::size_t>(count);
    }
}

}  // namespace Orvanta
