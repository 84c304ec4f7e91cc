/*
 * Turns item counts into scroll percentages. A percentage covers only the part of the content that
 * doesn't fit into the view, so the step for one item depends on the view's length as well as on
 * the content's.
 */
#include "core/lists/ListPaging.h"

#include "engine/ui/ListView.h"

namespace Orvanta {
namespace {

bool isVertical(const ScrollView& view) {
    return view.getDirection() != ScrollView::Direction::horizontal;
}

float percentPerItem(const ScrollView& view, int itemCount) {
    const auto lengthOf = [&view](const Size& size) { return isVertical(view) ? size.height : size.width; };
    const float content = lengthOf(view.getInnerContainerSize());
    const float hidden = content - lengthOf(view.getContentSize());
    if (hidden <= 0 || itemCount == 0) return 0;
    // With 10 items in a content of 1000 and a view of 400, 600 are hidden, and one item of 100 is
    // 16.67 percent.
    return content * 100 / static_cast<float>(itemCount) / hidden;
}

}  // namespace

float percentPerItem(const ListView& list) {
    return percentPerItem(list, list.getItemCount());
}

float percentOfItem(const ListView& list, int itemsFurther) {
    return percentOfItem(list, list.getItemCount(), itemsFurther);
}

float percentOfItem(const ScrollView& view, int itemCount, int itemsFurther) {
    const float step = percentPerItem(view, itemCount);
    if (step <= 0) return 0;
    const float now = isVertical(view) ? view.getPercentVertical() : view.getPercentHorizontal();
    // At 40 percent with a step of 16.67 the list stands at item 2.4, which rounds to 2. One item
    // further gives 50.
    return std::clamp((std::round(now / step) + static_cast<float>(itemsFurther)) * step, 0.0f, 100.0f);
}

}  // namespace Orvanta
