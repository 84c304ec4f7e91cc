/*
 * Raises one widget above a guide's dark layer, locks its order there, and puts the old order back
 * when the target is destroyed. Meanwhile a touch listener notes whether the player has touched
 * the widget, and isInVain adds up the seconds it is given to decide that the guide can no longer
 * succeed. The free functions work out what box a widget fills on the screen, whether an ancestor
 * clips it, whether it takes touches and which window lies in front of it. The widget may be
 * destroyed first, so the weak reference is asked again at each use.
 */
#include "battle/world/guide/GuideTarget.h"

#include "battle/world/drama/DramaCommand.h"
#include "battle/world/guide/GuideOverlay.h"
#include "core/layout/ScreenHelpers.h"
#include "core/windows/ModuleUI.h"
#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"

namespace Orvanta {

namespace {

// Two above GuideOverlay::kPieceZ, the default order of the guide's own pieces.
constexpr float kWidgetZ = 2002;
// Before all others, so that it hears of each touch.
constexpr int kFirst = -1000;

// A node also lies in itself. The climb ends at null when outer is no ancestor.
bool liesIn(const Node* node, const Node* outer) {
    while (node && node != outer) node = node->getParent();
    return node;
}

// Around it and all that shows in it, on the screen.
Rect boxOf(const Node& node) {
    const Vec2 corner = node.convertToWorldSpace({});
    const Vec2 opposite =
        node.convertToWorldSpace({node.getContentSize().width, node.getContentSize().height});
    Rect box{corner, {opposite.x - corner.x, opposite.y - corner.y}};
    // Children may stick out of their parent's content size, so they widen the box. A hidden child
    // is left out with its whole branch.
    for (const Node* child : node.getChildren())
        if (child->isVisible()) box = box.unionWithRect(boxOf(*child));
    return box;
}

// Ancestors are asked about the middle of the box only, so a widget that is scrolled partly out
// still counts while its centre shows. For the screen itself, any overlap is enough.
bool isInSight(const Node& widget) {
    const Rect box = boxOf(widget);
    for (const Node* outer = widget.getParent(); outer; outer = outer->getParent())
        if (outer->clipsTouchAt({box.getMidX(), box.getMidY()})) return false;
    return box.intersectsRect({{}, phoneSize});
}

template <class IsWanted>
bool hasWidget(const Node& node, IsWanted isWanted) {
    if (!node.isVisible()) return false;
    const auto* widget = dynamic_cast<const Widget*>(&node);
    return (widget && isWanted(*widget)) || std::ranges::any_of(node.getChildren(), [&](const Node* child) {
               return hasWidget(*child, isWanted);
           });
}

bool isButton(const Widget& widget) {
    return dynamic_cast<const Button*>(&widget) || dynamic_cast<const CheckBox*>(&widget);
}

// A button, or a group with buttons in it. Boxes and rows hear in ways of their own.
bool isOff(const Node& node) {
    const auto hears = [](const Widget& widget) { return widget.isTouchEnabled() && widget.isEnabled(); };
    const auto* widget = dynamic_cast<const Widget*>(&node);
    // One widget that hears is enough: a group with a disabled and an enabled button is not off.
    return (!widget || isButton(*widget)) && hasWidget(node, isButton) && !hasWidget(node, hears);
}

// The window in front of a widget of this order, where no guide raises it.
const ModuleUI* findCover(const Node& widget, float order) {
    const auto& windows = ModuleUI::s_waitingStack;
    const auto own =
        std::ranges::find_if(windows, [&](const ModuleUI* each) { return liesIn(&widget, each); });
    for (auto window = windows.begin(); window != windows.end(); ++window) {
        if (window == own || !(*window)->isRunning() || (*window)->m_letsTouchesThrough) continue;
        // At equal order the later window in the stack is in front, and a widget in no window
        // counts as below them all. With windows A, B and C at order 0 and the widget in B, C
        // covers it and A does not.
        const bool isAbove = own == windows.end() || window > own;
        const float z = (*window)->getGlobalZOrder();
        if (z > order || (z == order && isAbove)) return *window;
    }
    return nullptr;
}

}  // namespace

bool GuideTarget::canBeTapped(const Node& widget) {
    return widget.isShown() && !isOff(widget) && isInSight(widget);
}

bool GuideTarget::isCovered(const Node& widget) {
    return widget.isShown() && findCover(widget, widget.getGlobalZOrder());
}

GuideTarget::GuideTarget(Node& widget)
    : m_widget(widget), m_order(widget.getGlobalZOrder()), m_tapListener(TouchListener::create()) {
    // The initializer has already read the widget's own order, which this overwrites.
    widget.setAllGlobalZOrder(kWidgetZ);
    widget.lockGlobalZOrder(true);
    m_tapListener->onTouchBegan = [this](Touch* touch, Event*) {
        const Node* pointed = m_widget.get();
        if (pointed && boxOf(*pointed).containsPoint(touch->getLocation())) m_isTapped = true;
        // The listener only watches: it does not claim the touch, which is left for the widget.
        return false;
    };
    Node::events().addListener(m_tapListener, kFirst);
}

GuideTarget::~GuideTarget() {
    // The callback holds this, so the listener has to go even when the widget is already gone.
    Node::events().removeListener(m_tapListener);
    Node* widget = m_widget.get();
    if (!widget) return;
    widget->lockGlobalZOrder(false);
    widget->setAllGlobalZOrder(m_order);
}

bool GuideTarget::isInVain(float seconds) {
    constexpr float kPatience = 1.5f;
    // A double tap, or a movement that ends with the use, takes its time.
    constexpr float kPatienceAfterTap = 4;
    if (DramaCommand::isHeldUp()) seconds = 0;
    // One call with the widget in reach starts this count over, while the time since a tap keeps
    // growing. In steps of 0.5 seconds out of reach, the third call gives 1.5, which is not yet
    // too long, and the fourth gives up.
    m_secondsOutOfReach = isOutOfReach() ? m_secondsOutOfReach + seconds : 0;
    if (m_isTapped) m_secondsSinceTap += seconds;
    return m_secondsOutOfReach > kPatience || m_secondsSinceTap > kPatienceAfterTap;
}

bool GuideTarget::isOutOfReach() const {
    const Node* widget = m_widget.get();
    if (!widget || !widget->isRunning()) return true;
    // A window above the dark layer can be closed.
    const ModuleUI* cover = findCover(*widget, m_order);
    return cover ? cover->getGlobalZOrder() < GuideOverlay::kPieceZ : !canBeTapped(*widget);
}

}  // namespace Orvanta
