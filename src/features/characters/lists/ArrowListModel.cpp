#include "features/characters/lists/ArrowListModel.h"

#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "core/lists/ListPaging.h"
#include "engine/director/Scheduler.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"

namespace Orvanta {
namespace {

constexpr float kSnapSeconds = 0.4f;

void snap(ListView& list, bool vertical) {
    const float percent = percentOfItem(list, 0);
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
        const float percent = percentOfItem(*list, items);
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
