#pragma once

// Other players around the one who plays. What they do reaches the server as from their games, and what those
// would say reaches the chat. Their moments are as bad as chance has it.
namespace Orvanta {

// The player finds friends, and a guild that Hazel leads. The game learns of them at the next login.
void gatherCrowd();
void letSomebodyAct();

}  // namespace Orvanta
