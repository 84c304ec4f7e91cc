#pragma once

#include "engine/platform/JavaBridge.h"
#include "modes/pvp/live/IMultiPlayerMatchImp.h"

namespace Orvanta {

// The live match over the app's Java class "BluetoothMatchService", which has one peer.
class BluetoothMultiPlayerMatchImp : public IMultiPlayerMatchImp {
public:
    using IMultiPlayerMatchImp::IMultiPlayerMatchImp;

    void _hostMatch() override;
    void _instantMatch() override { _hostMatch(); }
    void _cancelMatch() override;
    void _disconnect() override { _cancelMatch(); }
    void _sendProtocolToPlayer(std::unique_ptr<Protocol> message, int connection) override;
    void _sendProtocolToAllPlayer(std::unique_ptr<Protocol> message) override;

    // The service calls these from one thread of its own, one at a time.
    static void nativeStartMatch(bool isHost);
    static void nativeMatchFailed();
    static void nativeConnectionLost();
    static void nativeReadMessage(const JavaBytes& bytes, int length);
};

}  // namespace Orvanta
