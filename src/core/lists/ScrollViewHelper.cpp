/*
 * Places, finds and removes items in a scroll view whose children are the items, in the order they
 * were added. Places come from an index and a fixed pitch, so items are expected to be equally
 * long. Removal is animated: the later items move up while the removed one shrinks, and it remains
 * a child until its action ends.
 */
#include "core/lists/ScrollViewHelper.h"

#include "core/layout/NodeHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"

namespace Orvanta {
namespace {

constexpr float kShrinkTime = 0.2f;
constexpr float kMoveTime = 0.3f;

bool isVertical(const ScrollView* view) {
    return view->getDirection() == ScrollView::Direction::vertical;
}

// -1 when it isn't in the view.
int indexOf(const ScrollView* view, const Node* node) {
    // The index is a place among the children, not the index given to addItemToScrollView. The two
    // agree only when items are added in order from 0.
    const auto& items = view->getChildren();
    for (std::size_t i = 0; i < items.size(); ++i)
        if (items.at(i) == node) return static_cast<int>(i);
    return -1;
}

}  // namespace

void ScrollViewHelper::addItemToScrollView(ScrollView* view, Node* node, float gap, int index,
                                           bool useContentSize) {
    const Size item = useContentSize ? node->getContentSize() : node->getBoundingBox().size;
    const Size shown = view->getContentSize();
    Size inner = view->getInnerContainerSize();
    const float length = isVertical(view) ? item.height : item.width;
    // The fraction of the length is dropped from the pitch. At index 2 a length of 100.6 with a
    // gap of 10 ends at 3 * 110 = 330.
    const float end = static_cast<float>(index + 1) * (std::trunc(length) + gap);
    float& innerLength = isVertical(view) ? inner.height : inner.width;
    if (innerLength < end) {
        // The content only grows, and leaves one more gap after the last item. An end of 330 makes
        // it 340 long.
        innerLength = end + gap;
        view->setInnerContainerSize(inner);
    }
    const float middle = end - length / 2;
    node->setPosition(isVertical(view) ? Vec2(shown.width / 2, middle) : Vec2(middle, shown.height / 2));
    view->addChild(node, 1);
    setAllNodeGlobalZOrder(node, view->getGlobalZOrder());
}

Node* ScrollViewHelper::getNextItemOnScrollView(ScrollView* view, Node* node) {
    const auto& items = view->getChildren();
    const int index = indexOf(view, node);
    if (index < 0 || items.size() == 1) return nullptr;
    const bool isLast = node == items.back();
    return items.at(isLast ? index - 1 : index + 1);
}

Node* ScrollViewHelper::getBeforeItemOnScrollView(ScrollView* view, Node* node) {
    const int index = indexOf(view, node);
    if (index < 0) return nullptr;
    // The first item wraps around to the last, so a single item gets itself back.
    return index == 0 ? view->getChildren().back() : view->getChildren().at(index - 1);
}

Node* ScrollViewHelper::removeItemOnScrollView(ScrollView* view, Node* node, float gap) {
    // Choose the neighbor while the node is still in its place among the children.
    Node* next = getNextItemOnScrollView(view, node);
    const int index = indexOf(view, node);
    if (index < 0) return nullptr;
    const Size item = node->getBoundingBox().size;
    // The shift is one pitch toward the start. It equals the pitch used when adding as long as the
    // gap is a whole number.
    const Vec2 shift = isVertical(view) ? Vec2(0, -std::trunc(item.height) - std::trunc(gap))
                                        : Vec2(-std::trunc(item.width) - std::trunc(gap), 0);
    for (std::size_t later = index + 1; later < view->getChildrenCount(); ++later)
        view->getChildren().at(later)->runAction(actions::moveBy(kMoveTime, shift));
    // The node leaves the view only after kShrinkTime. Until then it still counts as a child and
    // can be found as a neighbor.
    node->runAction(actions::sequence({actions::scaleTo(kShrinkTime, 0.01f), actions::removeSelf()}));
    return next;
}

void ScrollViewHelper::jumpScrollViewToCurrentChoose(ScrollView* view, Button* button) {
    const Size inner = view->getInnerContainerSize();
    const Vec2 place = button->getPosition();
    if (view->getDirection() == ScrollView::Direction::vertical) {
        // Zero percent is the top, but y grows from the bottom. A button at 750 in a content of
        // 1000 gives 25.
        view->jumpToPercentVertical(100 - place.y / inner.height * 100);
    } else if (view->getDirection() == ScrollView::Direction::horizontal) {
        view->jumpToPercentHorizontal(place.x / inner.width * 100);
    }
}

}  // namespace Orvanta
