#pragma once

namespace engine {
class ListView;
class ScrollView;
}  // namespace engine

namespace Orvanta {

// For lists of equal items, along the list's direction. Both are 0 for one that is empty or fits its view.

// How far the list scrolls for one item.
float percentPerItem(const ListView& list);
// Where the list stands at its nearest whole item and so many further.
float percentOfItem(const ListView& list, int itemsFurther);
// The same for a view whose content counts as so many items.
float percentOfItem(const ScrollView& view, int itemCount, int itemsFurther);

}  // namespace Orvanta
