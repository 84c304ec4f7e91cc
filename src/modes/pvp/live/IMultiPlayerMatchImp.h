#pragma once

#include <memory>

namespace Orvanta {

class IMultiPlayerMatchDelegate;
class Protocol;

// One way by which two devices find each other and talk.
class IMultiPlayerMatchImp {
public:
    // The delegate outlives it.
    IMultiPlayerMatchImp(int minPlayers, int maxPlayers, IMultiPlayerMatchDelegate* delegate)
        : m_minPlayers(minPlayers), m_maxPlayers(maxPlayers), m_delegate(delegate) {}
    virtual ~IMultiPlayerMatchImp() = default;

    virtual void _hostMatch() = 0;
    virtual void _instantMatch() = 0;
    virtual void _cancelMatch() = 0;
    virtual void _sendProtocolToPlayer(std::unique_ptr<Protocol> message, int connection) = 0;
    virtual void _sendProtocolToAllPlayer(std::unique_ptr<Protocol> message) = 0;
    virtual void _disconnect() = 0;

    const int m_minPlayers;
    const int m_maxPlayers;
    IMultiPlayerMatchDelegate* const m_delegate;
};

}  // namespace Orvanta
