#pragma once

#include <functional>
#include <string>

#include "engine/base/Geometry.h"

namespace engine {
class ListView;
class Node;
class ScrollView;
class Widget;
}  // namespace engine

namespace Orvanta {

// A row of this size around a node, which keeps its position.
Widget* createListCell(Node* content, const Size& size);
// The named child of a layout, without the rest of it; an empty one when the file or the child is missing.
Widget* loadListRow(const std::string& file, const std::string& child);

// How fast a list is filled.
struct FillPace {
    int firstRows = 6;
    int rowsPerStep = 2;
    // Seconds between two steps; 0 is a frame.
    float interval = 0;
    // In this time the list scrolls to each new row; 0 leaves it where it is.
    float scrollTime = 0;
};

// Slowly enough to be watched.
inline constexpr FillPace kUnrollingPace{
    .firstRows = 0, .rowsPerStep = 1, .interval = 0.1f, .scrollTime = 0.2f};

// Replaces the rows: the first few at once, the others over the next frames, so that no frame stalls.
// `createRow` must stay callable while the list lives; rows take the list's global z-order.
void fillListGradually(ListView& list, int count, std::function<Widget*(int index)> createRow,
                       const FillPace& pace = {});

// From the left and the top end, as far as the rows allow.
Vec2 getScrolled(const ScrollView& view);
void setScrolled(ScrollView& view, const Vec2& scrolled);

// The list shows what it did before, as far as the new rows allow. `refill` has to add them all.
void refillInPlace(ListView& list, const std::function<void()>& refill);

// In percent: where a list that has scrolled so far comes to rest on the edge of a row.
float getSnappedPercent(const ListView& list);
// From now on the list doesn't bounce, and glides to the nearest row when a finger leaves it.
void snapToRows(ListView& list);
void snapToRows(ScrollView& view, int rowCount);

}  // namespace Orvanta
