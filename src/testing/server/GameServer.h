#pragma once

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <functional>
#include <map>
#include <mutex>
#include <optional>
#include <random>
#include <string>

#include "engine/base/Clock.h"
#include "server/transport/ServerReply.h"
#include "testing/server/LoopbackServer.h"
#include "testing/server/ServerAccounts.h"
#include "testing/server/ServerFault.h"

namespace Orvanta {

class ReceivedRequest;
class ServerCall;
struct Refusal;

// A stand-in for the account server, the payment server and the game servers, which are no part of this
// project. It speaks as they do, keeps accounts and players, and takes from what the game reports as much as
// the game relies on; it has no other rules, and trusts whom it shouldn't.
class GameServer {
public:
    // By a socket, on threads of its own, or only by calls of `answer`.
    enum class Reach { socket, direct };
    struct Answer {
        // A whole HTTP reply, or less when the server breaks down.
        std::string text;
        // Seconds until it is sent.
        double delay = 0;
        // Empty when the game can't read all that the server has said.
        std::string code = {};
    };

    // What it keeps lies in this folder.
    explicit GameServer(const std::string& folder, Reach reach = Reach::socket);
    ~GameServer();

    // To a whole HTTP request.
    Answer answer(const std::string& text);
    // Keeps what the deed has changed, unless it was refused; answers the refusal, or `RET_OK`.
    static Refusal carryOut(ServerCall& call, const std::function<void(ServerCall&)>& deed);
    // Only while no request can come.
    ServerAccounts& getAccounts() { return m_accounts; }

    // Lets the game that runs with this writable directory find the server.
    void writeSettings(const std::string& writablePath) const;

    // From now on the function fails in this way. The name is that of the table of functions, or "*"
    // for all that have no fault of their own.
    void fail(const std::string& function, const ServerFault& fault);
    // After this long a silent server hangs up. The game's own patience lasts for 90 s: tests are shorter.
    void setSilence(double seconds) { m_silence = seconds; }
    // The phone's clock is wrong by so many seconds; one in the same process is the phone's.
    void setClockError(double seconds) { m_clockError = seconds; }
    // By its own clock.
    double getTime() const { return now() - m_clockError; }
    // How often the function has been called.
    int countCalls(const std::string& function) const;
    // What it writes itself is English otherwise.
    void speakChinese() { m_isChinese = true; }
    // Replies come as plain text, which the game understands as well.
    void setPlain(bool isPlain) { m_isPlain = isPlain; }
    // It says only what it must.
    void speakLeanly() { m_isLean = true; }
    // No answer has a member of this name any more, at whatever depth.
    void leaveOut(const std::string& member) { m_leftOut = member; }

private:
    std::string getAddress() const;
    std::string answerInTime(const std::string& text);
    ServerReply call(const ReceivedRequest& request, std::string& sessionId);
    std::string pack(const ServerReply& reply, std::string headers) const;
    // Packages and pictures to download, from the folder "files".
    std::string sendFile(const ReceivedRequest& request) const;
    std::string withoutOneMember(const std::string& json);
    ServerFault takeFault(const std::string& function);

    const std::string m_folder;
    mutable std::mutex m_lock;
    std::condition_variable m_closing;
    bool m_isClosing = false;
    std::atomic<bool> m_isPlain = false;
    std::atomic<bool> m_isChinese = false;
    std::atomic<bool> m_isLean = false;
    std::string m_leftOut;
    std::atomic<double> m_silence = 600;
    std::atomic<double> m_clockError = 0;
    ServerAccounts m_accounts;
    std::map<std::string, ServerFault> m_faults;
    std::map<std::string, int> m_calls;
    // Which member a reply loses.
    std::minstd_rand m_chance;
    // Last: it ends before what its threads use.
    std::optional<LoopbackServer> m_http;
};

}  // namespace Orvanta
