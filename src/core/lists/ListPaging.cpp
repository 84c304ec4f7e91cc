#include "core/lists/ListPaging.h"

#include "engine/ui/ListView.h"

namespace Orvanta {
namespace {

bool isVertical(const ListView& list) {
    return list.getDirection() != ScrollView::Direction::horizontal;
}

}  // namespace

float percentPerItem(const ListView& list) {
    const auto lengthOf = [&list](const Size& size) { return isVertical(list) ? size.height : size.width; };
    const float content = lengthOf(list.getInnerContainerSize());
    const float hidden = content - lengthOf(list.getContentSize());
    if (hidden <= 0 || list.getItemCount() == 0) return 0;
    return content * 100 / static_cast<float>(list.getItemCount()) / hidden;
}

float percentOfItem(const ListView& list, int itemsFurther) {
    const float step = percentPerItem(list);
    if (step <= 0) return 0;
    const float now = isVertical(list) ? list.getPercentVertical() : list.getPercentHorizontal();
    return std::clamp((std::round(now / step) + static_cast<float>(itemsFurther)) * step, 0.0f, 100.0f);
}

}  // namespace Orvanta
