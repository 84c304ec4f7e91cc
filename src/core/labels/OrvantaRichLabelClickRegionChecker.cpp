/*
 * Finds which link of a rich text a finger is on and passes its tag to the callback. Links are
 * index ranges into the node's child list, so they must be cleared and added again when the
 * children are rebuilt. The listener reads the ranges at each touch: a touch that begins on a link
 * is claimed, and at its end the link is looked up once more.
 */
#include "core/labels/OrvantaRichLabelClickRegionChecker.h"

#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"

namespace Orvanta {
namespace {

constexpr float kLongestTap = 50;  // points that the finger may move

}  // namespace

OrvantaRichLabelClickRegionChecker::OrvantaRichLabelClickRegionChecker() = default;

OrvantaRichLabelClickRegionChecker::~OrvantaRichLabelClickRegionChecker() {
    // The listener's handlers hold a pointer to this checker, so they must not run after it is
    // gone.
    if (m_listener) Node::events().removeListener(m_listener);
}

void OrvantaRichLabelClickRegionChecker::add(const RegionDef& region) {
    if (region.startIndex >= 0 && region.endIndex >= region.startIndex) m_regions.push_back(region);
}

void OrvantaRichLabelClickRegionChecker::attachListener(Node* node) {
    if (m_listener || m_regions.empty()) return;
    m_listener = TouchListener::create();
    m_listener->setYieldsToScroll(true);
    m_listener->onTouchBegan = [this, node](Touch* touch, Event*) { return detect(node, touch) >= 0; };
    m_listener->onTouchEnded = [this, node](Touch* touch, Event*) { onTouchEnded(node, touch); };
    Node::events().addListener(m_listener, node);
}

int OrvantaRichLabelClickRegionChecker::detect(Node* node, Touch* touch) const {
    const auto& children = node->getChildren();
    for (std::size_t region = 0; region < m_regions.size(); ++region) {
        // The node may have fewer children than the range says: 2 to 5 with four children tests 2
        // and 3.
        const auto end = std::min<std::size_t>(m_regions[region].endIndex, children.size());
        for (std::size_t i = m_regions[region].startIndex; i < end; ++i)
            if (hitTest(children.at(i), touch)) return static_cast<int>(region);
    }
    return -1;
}

void OrvantaRichLabelClickRegionChecker::onTouchEnded(Node* node, Touch* touch) const {
    // Only the start and the end count, not the way between them: 30 across and 40 down make 50,
    // still a tap.
    if ((touch->getLocation() - touch->getStartLocation()).length() > kLongestTap) return;
    const int region = detect(node, touch);
    if (region < 0 || !m_clickCallback) return;
    // The call may close the window with this text.
    const auto callback = m_clickCallback;
    const std::string tag = m_regions[region].tag;
    callback(tag);
}

bool hitTest(Node* node, Touch* touch) {
    const Size size = node->getContentSize();
    const Rect area(0, 0, std::trunc(size.width), std::trunc(size.height));
    return area.containsPoint(node->convertTouchToNodeSpace(touch));
}

}  // namespace Orvanta
