#include "features/characters/lists/ArrowListModel.h"

#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "engine/director/Scheduler.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"

namespace Orvanta {
namespace {

constexpr float kSnapSeconds = 0.4f;

// Where the list stands at its nearest whole item and so many further.
float percentOfItem(const ListView& list, bool vertical, int itemsFurther) {
    const auto lengthOf = [vertical](const Size& size) { return vertical ? size.height : size.width; };
    const float content = lengthOf(list.getInnerContainerSize());
    const float hidden = content - lengthOf(list.getContentSize());
    if (hidden <= 0 || list.getItemCount() == 0) return 0;
    const float step = content * 100 / static_cast<float>(list.getItemCount()) / hidden;
    const float now = vertical ? list.getPercentVertical() : list.getPercentHorizontal();
    return std::clamp((std::round(now / step) + static_cast<float>(itemsFurther)) * step, 0.0f, 100.0f);
}

void snap(ListView& list, bool vertical) {
    const float percent = percentOfItem(list, vertical, 0);
    if (vertical)
        list.scrollToPercentVertical(percent, kSnapSeconds, true);
    else
        list.scrollToPercentHorizontal(percent, kSnapSeconds, true);
}

void bindArrow(Button* arrow, ListView* list, bool vertical, int items) {
    if (!arrow) return;
    arrow->setVisible(true);
    arrow->addClickEventListener([list = RefPtr(list), vertical, items](Ref*) {
        audio_utils::playUISound(SoundID::SD_COMMON_ARROW);
        const float percent = percentOfItem(*list, vertical, items);
        if (vertical)
            list->jumpToPercentVertical(percent);
        else
            list->jumpToPercentHorizontal(percent);
    });
}

}  // namespace

void ArrowListModel::bind_relation(ListView* list, Button* first, Button* second, bool vertical) {
    *this = {list, first, second, vertical};
    if (!list) return;
    list->setBounceEnabled(false);
    bindArrow(first, list, vertical, -1);
    bindArrow(second, list, vertical, 1);
    list->addTouchEventListener([list, vertical](Ref*, Widget::TouchEventType type) {
        if (type != Widget::TouchEventType::ended) return;
        Node::scheduler().runOnMainThread([held = RefPtr(list), vertical] { snap(*held, vertical); });
    });
}

}  // namespace Orvanta
