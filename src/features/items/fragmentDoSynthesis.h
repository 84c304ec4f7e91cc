#pragma once

namespace Orvanta {

// Makes what the fragments complete and spends them, without the server. False, and nothing is spent, when
// they are too few, when the player has that role already, or when there is no such thing to make.
bool fragmentDoSynthesis(const std::string& fragmentId);

}  // namespace Orvanta
