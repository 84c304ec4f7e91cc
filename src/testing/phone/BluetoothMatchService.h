#pragma once

#include <atomic>
#include <chrono>
#include <mutex>
#include <thread>

#include "engine/platform/JavaBridge.h"

namespace Orvanta {

// Stands in for the app's match service where there is no phone: two games on one machine meet at a port of
// 127.0.0.1. Who comes first listens there, and is the host.
class BluetoothMatchService {
public:
    enum class State { idle, searching, listening, connected };

    static BluetoothMatchService& instance();
    ~BluetoothMatchService();

    // Answers the game's calls from now on.
    void install();
    // False for what is no port, and for one at which somebody else than such a game listens.
    bool meetAt(const std::string& port);

    // What a state brings is queued for the game before the state shows.
    State getState() const;
    // Of the present connection.
    std::size_t getBytesWritten() const { return m_bytesWritten; }
    std::size_t getBytesHandedOn() const { return m_bytesHandedOn; }

    // Both count from the next search on.
    int port = 47122;
    std::chrono::milliseconds patience = std::chrono::seconds(30);

private:
    using Deadline = std::chrono::steady_clock::time_point;

    struct Link {
        int socket = -1;
        bool isHost = false;
    };

    void hostMatch();
    void stop();
    void write(const JavaBytes& bytes);

    // On its thread.
    void run(int meetingPort, Deadline deadline);
    Link findPeer(int meetingPort, Deadline deadline);
    int awaitJoiner(int listener, int meetingPort, Deadline deadline);
    bool beginMatch(const Link& link);
    void handOnBytes(int socket);
    bool goesOn(Deadline deadline) const;

    mutable std::mutex m_lock;
    State m_state = State::idle;
    int m_socket = -1;
    std::atomic<bool> m_isStopping = false;
    // The game is gone, and hears nothing more.
    bool m_isEnding = false;
    std::atomic<std::size_t> m_bytesWritten = 0;
    std::atomic<std::size_t> m_bytesHandedOn = 0;
    std::thread m_thread;
};

}  // namespace Orvanta
