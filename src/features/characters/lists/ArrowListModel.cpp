/*
 * Makes two arrow buttons move a list one item back or forward, and has the list settle on whole
 * rows.
 */
#include "features/characters/lists/ArrowListModel.h"

#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "core/lists/ListPaging.h"
#include "core/lists/ListRows.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"

namespace Orvanta {
namespace {

void bindArrow(Button* arrow, ListView* list, bool vertical, int rows) {
    if (!arrow) return;
    arrow->setVisible(true);
    // The listener holds its own reference to the list and copies of the rest, so it doesn't
    // depend on the model. The target is worked out at each click.
    arrow->addClickEventListener([list = RefPtr(list), vertical, rows](Ref*) {
        audio_utils::playUISound(SoundID::SD_COMMON_ARROW);
        if (vertical)
            list->jumpToPercentVertical(percentOfItem(*list, rows));
        else
            list->jumpToPercentHorizontal(percentOfItem(*list, rows));
    });
}

}  // namespace

void ArrowListModel::bind_relation(ListView* list, Button* first, Button* second, bool vertical) {
    *this = {list, first, second, vertical};
    if (!list) return;
    // Minus one steps back, one steps forward.
    bindArrow(first, list, vertical, -1);
    bindArrow(second, list, vertical, 1);
    snapToRows(*list);
}

}  // namespace Orvanta
