#include "core/lists/ListRows.h"

#include "core/lists/ListPaging.h"
#include "core/layout/ChildBinder.h"
#include "engine/director/Scheduler.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/ui/ListView.h"

namespace Orvanta {

Widget* createListCell(Node* content, const Size& size) {
    Widget* cell = Widget::create();
    cell->setContentSize(size);
    if (content) cell->addChild(content);
    return cell;
}

Widget* loadListRow(const std::string& file, const std::string& child) {
    auto* row = ChildBinder(layout_loader::load(file)).g<Widget*>(child);
    if (row) row->removeFromParent(false);
    return row;
}

void fillListGradually(ListView& list, int count, std::function<Widget*(int)> createRow, FillPace pace) {
    constexpr const char* kTimer = "fillListGradually";
    const auto addRows = [&list, count, createRow = std::move(createRow),
                          next = std::make_shared<int>(0)](int most) {
        for (; most > 0 && *next < count; --most) {
            Widget* row = createRow((*next)++);
            if (!row) continue;
            list.pushBackCustomItem(row);
            row->setAllGlobalZOrder(list.getGlobalZOrder());
        }
        if (*next >= count) list.unschedule(kTimer);
    };
    list.removeAllItems();
    list.schedule([addRows, pace](float) { addRows(pace.rowsPerFrame); }, 0, kTimer);
    addRows(pace.firstRows);
}

float getSnappedPercent(const ListView& list) {
    return percentOfItem(list, 0);
}

void snapToRows(ListView& list) {
    constexpr float kSeconds = 0.4f;
    list.setBounceEnabled(false);
    list.addTouchEventListener([&list](Ref*, Widget::TouchEventType type) {
        if (type != Widget::TouchEventType::ended) return;
        Node::scheduler().runOnMainThread([list = RefPtr(&list)] {
            if (list->getDirection() == ScrollView::Direction::horizontal)
                list->scrollToPercentHorizontal(getSnappedPercent(*list), kSeconds, true);
            else
                list->scrollToPercentVertical(getSnappedPercent(*list), kSeconds, true);
        });
    });
}

}  // namespace Orvanta
