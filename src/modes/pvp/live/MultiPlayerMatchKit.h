#pragma once

#include <memory>

#include "modes/pvp/live/IMultiPlayerMatchImp.h"
#include "modes/pvp/live/Protocol.h"

namespace Orvanta {

// Carries the messages of a live match between two devices. Main thread.
class MultiPlayerMatchKit {
public:
    // The way they take; every number means Bluetooth.
    enum class KitType : int { Bluetooth = 1 };

    // Once; the first one stays. The delegate is never deleted.
    static void init(int minPlayers, int maxPlayers, KitType type, IMultiPlayerMatchDelegate* delegate);
    static void destroy() { s_self = nullptr; }

    explicit MultiPlayerMatchKit(std::unique_ptr<IMultiPlayerMatchImp> imp) : m_imp(std::move(imp)) {}

    void hostMatch() { m_imp->_hostMatch(); }
    void instantMatch() { m_imp->_instantMatch(); }
    void cancelMath() { m_imp->_cancelMatch(); }
    // The delegate hears of the loss later.
    void disconnect() { m_imp->_disconnect(); }

    // Without a connection the message is dropped.
    void sendProtocolToPlayer(std::unique_ptr<Protocol> message, int connection) {
        m_imp->_sendProtocolToPlayer(std::move(message), connection);
    }
    void sendProtocolToAllPlayer(std::unique_ptr<Protocol> message) {
        m_imp->_sendProtocolToAllPlayer(std::move(message));
    }

    IMultiPlayerMatchDelegate* getdelegate() const { return m_imp->m_delegate; }

    // Null before `init`.
    static std::unique_ptr<MultiPlayerMatchKit> s_self;

private:
    static std::unique_ptr<IMultiPlayerMatchImp> createImp(int minPlayers, int maxPlayers, KitType type,
                                                           IMultiPlayerMatchDelegate* delegate);

    std::unique_ptr<IMultiPlayerMatchImp> m_imp;
};

}  // namespace Orvanta
