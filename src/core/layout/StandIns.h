#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace Orvanta {

// Holds what stands in for missing children: on stage, so that actions end and timers run, but never seen. It
// also takes the place of a whole layout: all its children are missing then, without a report for each.
class StandIns : public Node {
public:
    static constexpr char kName[] = "standIns";

    static StandIns* create() { return createObject<StandIns>(); }
    StandIns() { Node::setVisible(false); }
    void setVisible(bool) override {}
    static bool hold(const Node* node) {
        for (; node; node = node->getParent())
            if (dynamic_cast<const StandIns*>(node)) return true;
        return false;
    }
};

// Both are for what its owner can't do without.
Node* loadPart(const std::string& file);
template <class Widget>
Widget* orEmpty(Widget* loaded) {
    if (loaded) return loaded;
    auto* widget = createObject<Widget>();
    widget->initAfterCSBLoaded();
    return widget;
}

}  // namespace Orvanta
