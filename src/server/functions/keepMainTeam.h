#pragma once

namespace Orvanta {

// For windows that may have changed the main team: it goes to the server unless that has it already.
void keepMainTeam();

}  // namespace Orvanta
