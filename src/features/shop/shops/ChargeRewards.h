#pragma once

namespace Orvanta {

// A payment is confirmed: it counts for the statistics, and the gifts of a limited offer are shown, which the
// server has given already.
void celebrateCharge();
// The player didn't wait for it. The window in front shows it, too.
void showLateCharge();

}  // namespace Orvanta
