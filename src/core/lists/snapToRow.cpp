#include "core/lists/snapToRow.h"

#include "engine/director/Scheduler.h"
#include "engine/ui/ListView.h"

namespace Orvanta {

namespace {

void snapToRow(ListView& list) {
    const float height = list.getInnerContainerSize().height;
    const float range = height - list.getContentSize().height;
    if (list.getItemCount() == 0 || range <= 0) return;
    const float current = (range + list.getInnerPosition().y) * 100 / range;
    const float step = height * 100 / static_cast<float>(list.getItemCount()) / range;
    const float rest = std::fmod(current, step);
    const float target = current - rest + (rest >= step / 2 ? step : 0);
    // The end is a place of rest too, or the last row could never be seen whole.
    const bool isEndNearer = 100 - current < std::abs(target - current);
    list.scrollToPercentVertical(isEndNearer ? 100 : std::clamp(target, 0.0f, 100.0f), 0.4f, true);
}

}  // namespace

void snapToRowAfterTouches(ListView& list) {
    list.addTouchEventListener([&list](Ref*, Widget::TouchEventType type) {
        if (type != Widget::TouchEventType::ended) return;
        Node::scheduler().runOnMainThread([held = RefPtr<ListView>(&list)] { snapToRow(*held); });
    });
}

}  // namespace Orvanta
