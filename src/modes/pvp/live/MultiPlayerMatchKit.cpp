/*
 * Creates the shared carrier of match messages together with its Bluetooth transport, which gets
 * the given delegate.
 */
#include "modes/pvp/live/MultiPlayerMatchKit.h"

#include "modes/pvp/live/BluetoothMultiPlayerMatchImp.h"

namespace Orvanta {

std::unique_ptr<MultiPlayerMatchKit> MultiPlayerMatchKit::s_self;

void MultiPlayerMatchKit::init(int minPlayers, int maxPlayers, KitType type,
                               IMultiPlayerMatchDelegate* delegate) {
    // A later call builds no transport either: its limits and delegate go unused unless destroy
    // has cleared the kit.
    if (!s_self)
        s_self = std::make_unique<MultiPlayerMatchKit>(createImp(minPlayers, maxPlayers, type, delegate));
}

std::unique_ptr<IMultiPlayerMatchImp> MultiPlayerMatchKit::createImp(int minPlayers, int maxPlayers, KitType,
                                                                     IMultiPlayerMatchDelegate* delegate) {
    return std::make_unique<BluetoothMultiPlayerMatchImp>(minPlayers, maxPlayers, delegate);
}

}  // namespace Orvanta
