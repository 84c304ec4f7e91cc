/*
 * Keeps widgets in a row or column inside a scroll view and lays them out only when something has
 * changed. Adding, removing and most setters just raise m_changed; layoutContent also compares the
 * items' sizes with those of the last layout, so an item that grows is noticed without a call.
 * Before drawing, items far outside the view are marked as out of sight.
 */
#include "engine/ui/ListView.h"

namespace engine {

namespace {

// What belongs to an item may stick out of it, but not farther.
constexpr float kOverhang = 200;

}  // namespace

void ListView::insertCustomItem(Widget* item, int index) {
    // onContentAdded reads this to place the item. It goes back to -1 afterwards, so that a plain
    // addChild appends.
    m_insertAt = index;
    addChild(item);
    m_insertAt = -1;
}

void ListView::onContentAdded(Node& child) {
    auto* item = dynamic_cast<Widget*>(&child);
    if (!item) return;
    const int count = getItemCount();
    // An index past the end appends: 9 in a list of 3 becomes 3.
    m_items.insert(m_insertAt < 0 ? count : std::min(m_insertAt, count), item);
    m_changed = true;
}

void ListView::removeItem(Widget* item) {
    if (item && getIndex(item) >= 0) removeChild(item);
}

void ListView::removeAllChildren(bool cleanup) {
    // Keeps onContentRemoved from shifting the content for each item, as no rows remain to hold in
    // place.
    m_removingAll = true;
    ScrollView::removeAllChildren(cleanup);
    m_removingAll = false;
}

// A single row that goes above or left of the shown part doesn't move the picture.
void ListView::onContentRemoved(Node& child) {
    const std::ptrdiff_t index = getIndex(dynamic_cast<Widget*>(&child));
    if (index < 0) return;
    float end = 0;
    // Sums up to and including the removed item, with a margin after each.
    for (std::ptrdiff_t i = 0; i <= index; ++i) end += lengthOf(m_items.at(i)->getContentSize()) + m_margin;
    const float length = lengthOf(m_items.at(index)->getContentSize()) + m_margin;
    const Vec2 scrolled = getScrolledDistance();
    // With rows of 100, a margin of 10 and 120 scrolled, row 0 ends at 100 and shifts the content
    // by 110; row 1 ends at 210 and shifts nothing.
    if (!m_removingAll && end - m_margin <= (isHorizontal() ? scrolled.x : scrolled.y))
        shiftContent(isHorizontal() ? Vec2(-length, 0) : Vec2(0, -length));
    // The list no longer updates this mark once the child is gone, and it would stay hidden
    // elsewhere.
    child.setOutOfSight(false);
    m_items.erase(index);
    m_changed = true;
}

Widget* ListView::getItem(int index) const {
    return index >= 0 && index < getItemCount() ? m_items.at(index) : nullptr;
}

void ListView::setItemsMargin(float margin) {
    m_margin = margin;
    m_changed = true;
}

void ListView::setGravity(Gravity gravity) {
    m_gravity = gravity;
    m_changed = true;
}

void ListView::setDirection(Direction direction) {
    ScrollView::setDirection(direction);
    m_changed = true;
}

void ListView::setContentSize(const Size& size) {
    LayoutPanel::setContentSize(size);
    // Only this setter notes the given width; showWidth goes past it, so the given width can still
    // be read.
    m_givenWidth = size.width;
    m_changed = true;
}

void ListView::showWidth(float width) {
    LayoutPanel::setContentSize({width, getContentSize().height});
    m_changed = true;
}

void ListView::refreshView() {
    m_changed = true;
    layoutContent();
}

// Answers whether any item has another size than when it was laid out.
bool ListView::noteSizes() {
    bool changed = m_sizes.size() != m_items.size();
    m_sizes.resize(m_items.size());
    for (std::size_t i = 0; i < m_sizes.size(); ++i) {
        const Size size = m_items.at(i)->getContentSize();
        changed = changed || size != m_sizes[i];
        // Stored even after a difference was found, since layoutContent sums these sizes.
        m_sizes[i] = size;
    }
    return changed;
}

void ListView::layoutContent() {
    // noteSizes stands first because it must run even when m_changed is set.
    if (!noteSizes() && !m_changed) return;
    m_changed = false;
    // Margins lie only between items, so one is taken off: three of 50 with a margin of 10 make
    // -10 + 180 = 170.
    float length = m_items.empty() ? 0 : -m_margin;
    for (const Size& size : m_sizes) length += lengthOf(size) + m_margin;
    const Size view = getContentSize();
    const Size inner = isHorizontal() ? Size(length, view.height) : Size(view.width, length);
    resizeContent(inner);
    float start = 0;
    for (const auto& item : m_items) {
        placeItem(*item, start, inner);
        start += lengthOf(item->getContentSize()) + m_margin;
    }
}

void ListView::placeItem(Widget& item, float start, const Size& inner) const {
    const Size size = item.getContentSize();
    Vec2 corner(start, 0);
    if (!isHorizontal()) {
        const float free = inner.width - size.width;
        corner.x = m_gravity == Gravity::center ? free / 2 : m_gravity == Gravity::right ? free : 0;
        // y grows upwards, so the first item's top is at the inner height.
        corner.y = inner.height - start - size.height;
    }
    const Vec2& anchor = item.getAnchorPoint();
    // A position is where the anchor lies, not the corner.
    item.setPosition(corner.x + anchor.x * size.width, corner.y + anchor.y * size.height);
}

void ListView::beforeDraw(Renderer& renderer) {
    ScrollView::beforeDraw(renderer);
    const Vec2 inner = getInnerPosition();
    // Without clipping, items outside the view can be seen, so none is hidden.
    for (const auto& item : m_items) item->setOutOfSight(isClippingEnabled() && !isInSight(*item, inner));
}

bool ListView::isInSight(const Widget& item, const Vec2& innerPosition) const {
    const Size size = item.getContentSize(), view = getContentSize();
    const Vec2& anchor = item.getAnchorPoint();
    const Vec2 corner =
        innerPosition + item.getStoredPosition() - Vec2(anchor.x * size.width, anchor.y * size.height);
    const Rect seen(-kOverhang, -kOverhang, view.width + 2 * kOverhang, view.height + 2 * kOverhang);
    return seen.intersectsRect(Rect(corner, size));
}

}  // namespace engine
