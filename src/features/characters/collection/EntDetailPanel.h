#pragma once

namespace Orvanta {

struct EntBagData;

// Fills the right side of the collection window with an entry: portrait, story, skills and both buttons.
void showEntDetails(Node& window, const EntBagData& entry);

}  // namespace Orvanta
