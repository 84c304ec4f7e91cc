#pragma once

namespace Orvanta {

class ItemBoxWithText;
struct EntBagInfoViewData;

// Puts the face above the frame of a box, and the stars above the face.
void arrangePortraitBox(ItemBoxWithText& box);

// What collection and recruit window both tell of an entry: "info-icon-ib", "info-name-label", the story in
// "info-s-title-richlabel" and "info-s-desc-richlabel", and the fragments towards its next step in
// "info-fragment-slider" and "info-fragment-num-richlabel".
void showEntPortrait(Node& window, const EntBagInfoViewData& view);

}  // namespace Orvanta
