/*
 * Makes rows, fills lists over several frames and controls where they stand. Filling runs on a
 * timer of the list itself, which ends once every index was tried. Scroll offsets are measured
 * from the top left, while the engine places the content by its bottom left, so getScrolled and
 * setScrolled convert between the two.
 */
#include "core/lists/ListRows.h"

#include "core/layout/ChildBinder.h"
#include "core/layout/StandIns.h"
#include "core/lists/ListPaging.h"
#include "engine/director/Scheduler.h"
#include "engine/ui/ListView.h"

namespace Orvanta {
namespace {

void snapWhenLifted(ScrollView& view, const std::function<float()>& getPercent) {
    constexpr float kSeconds = 0.4f;
    view.setBounceEnabled(false);
    view.addTouchEventListener([&view, getPercent](Ref*, Widget::TouchEventType type) {
        if (type != Widget::TouchEventType::ended) return;
        // The glide starts from a later call on the main thread, not within the touch event. The
        // held reference keeps the view alive until then, which the plain references inside
        // getPercent rely on too.
        Node::scheduler().runOnMainThread([view = RefPtr(&view), getPercent] {
            if (view->getDirection() == ScrollView::Direction::horizontal)
                view->scrollToPercentHorizontal(getPercent(), kSeconds, true);
            else
                view->scrollToPercentVertical(getPercent(), kSeconds, true);
        });
    });
}

}  // namespace

Widget* createListCell(Node* content, const Size& size) {
    Widget* cell = Widget::create();
    cell->setContentSize(size);
    if (content) cell->addChild(content);
    return cell;
}

Widget* loadListRow(const std::string& file, const std::string& child) {
    auto* row = ChildBinder(loadPart(file)).g<Widget*>(child);
    row->removeFromParent(false);
    return row;
}

void fillListGradually(ListView& list, int count, std::function<Widget*(int)> createRow,
                       const FillPace& pace) {
    constexpr const char* kTimer = "fillListGradually";
    // The function is copied into the timer and also called directly below. Both copies must go on
    // from the same index, so the counter is shared.
    const auto addRows = [&list, count, pace, createRow = std::move(createRow),
                          next = std::make_shared<int>(0)](int most) {
        for (; most > 0 && *next < count; --most) {
            Widget* row = createRow((*next)++);
            // A null row still uses up its index and its share of the step.
            if (!row) continue;
            list.pushBackCustomItem(row);
            if (pace.scrollTime > 0) list.scrollToBottom(pace.scrollTime, true);
        }
        if (*next >= count) list.unschedule(kTimer);
    };
    list.removeAllItems();
    list.schedule([addRows, pace](float) { addRows(pace.rowsPerStep); }, pace.interval, kTimer);
    // With 10 rows and the default pace this adds 6, and the timer adds 2 and 2. It comes after
    // schedule so that a short list can stop its timer right here.
    addRows(pace.firstRows);
}

Vec2 getScrolled(const ScrollView& view) {
    const Vec2 inner = view.getInnerPosition();
    // With a view of 400 and a content of 1000, the top is at y = -600 and gives 0, and y = -450
    // gives 150.
    return {-inner.x, inner.y + view.getInnerContainerSize().height - view.getContentSize().height};
}

void setScrolled(ScrollView& view, const Vec2& scrolled) {
    const Size size = view.getContentSize(), inner = view.getInnerContainerSize();
    const float x = std::clamp(scrolled.x, 0.f, std::max(inner.width - size.width, 0.f));
    const float y = std::clamp(scrolled.y, 0.f, std::max(inner.height - size.height, 0.f));
    view.setInnerPosition({-x, y + size.height - inner.height});
}

void refillInPlace(ListView& list, const std::function<void()>& refill) {
    // Read this before the refill, which changes the content's size. The refresh then lays out the
    // new rows, and setScrolled needs their total size for its limits.
    const Vec2 scrolled = getScrolled(list);
    refill();
    list.refreshView();
    setScrolled(list, scrolled);
}

float getSnappedPercent(const ListView& list) {
    return percentOfItem(list, 0);
}

void snapToRows(ListView& list) {
    snapWhenLifted(list, [&list] { return getSnappedPercent(list); });
}

void snapToRows(ScrollView& view, int rowCount) {
    snapWhenLifted(view, [&view, rowCount] { return percentOfItem(view, rowCount, 0); });
}

}  // namespace Orvanta
