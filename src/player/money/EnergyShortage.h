#pragma once

namespace Orvanta {

// Sells energy, or tells that there is no more today.
void showBuyEnergyAlert();
// The same as a plain question, with the counts fresh from the server. No window of the game asks so.
void showBuyEnergyAlert_old();

}  // namespace Orvanta
