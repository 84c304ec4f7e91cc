#pragma once

namespace Orvanta {

// Asks the game server for the payments of earlier times that nobody knows to be settled.
void checkWaitingOrders();

}  // namespace Orvanta
