#pragma once

namespace engine {
class ListView;
}

namespace Orvanta {

// From now on the list comes to rest at a whole row when a finger lets it go. Takes the list's touch
// listener.
void snapToRowAfterTouches(ListView& list);

}  // namespace Orvanta
