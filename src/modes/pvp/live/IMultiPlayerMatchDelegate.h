#pragma once

namespace Orvanta {

// Hears, on the main thread, what becomes of the connection of a live match.
class IMultiPlayerMatchDelegate {
public:
    virtual ~IMultiPlayerMatchDelegate() = default;

    // This device hosts the match, or has joined one.
    virtual void onHostMatch() = 0;
    virtual void onStartMatch() = 0;
    virtual void onCancelMatch() {}
    virtual void onMatchFail() {}
    virtual void onPlayerConnectMatch(int connection) = 0;
    virtual void onPlayerDisconnectMatch(int /*connection*/) {}
    // The connection is gone.
    virtual void onSendError() = 0;
};

}  // namespace Orvanta
