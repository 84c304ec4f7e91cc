#pragma once

namespace Orvanta {

// From now on the game plays a package from elsewhere: it has none of the files and children of layouts that
// docs/own-game.md lists as the game's own. The writable folder hides them.
void leaveOutOwnNames();

}  // namespace Orvanta
