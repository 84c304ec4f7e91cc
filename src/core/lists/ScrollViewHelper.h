#pragma once

namespace engine {
class Button;
class Node;
class ScrollView;
}  // namespace engine

namespace Orvanta {

// Lays out items of one size in a scroll view: from the left, or from the bottom up.
class ScrollViewHelper {
public:
    // The view's content grows with it.
    static void addItemToScrollView(ScrollView* view, Node* node, float gap, int index, bool useContentSize);
    // The one before it when it is the last; null when it stands alone or isn't in the view.
    static Node* getNextItemOnScrollView(ScrollView* view, Node* node);
    // The last one when it is the first.
    static Node* getBeforeItemOnScrollView(ScrollView* view, Node* node);
    // The later items close the gap. Returns the item to select now, or null.
    static Node* removeItemOnScrollView(ScrollView* view, Node* node, float gap);
    static void jumpScrollViewToCurrentChoose(ScrollView* view, Button* button);
};

}  // namespace Orvanta
