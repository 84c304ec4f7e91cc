#pragma once

namespace Orvanta {

// For the town that has just been entered: loads the pictures that most windows share, and those of the
// windows that are opened most, so that their first opening takes no longer than the later ones.
void preloadWindowPictures(Node& page);

}  // namespace Orvanta
