#pragma once

namespace Orvanta {

// How strong something is, in one number. Cut from a 32-bit sum, as the server does.
int calcBattlePoint(int atk, int def, int hp, int skill);

}  // namespace Orvanta
