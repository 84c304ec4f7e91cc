#pragma once

namespace Orvanta {

// Loads the tables of a full-sized game anew.
void loadFullGame();

}  // namespace Orvanta
