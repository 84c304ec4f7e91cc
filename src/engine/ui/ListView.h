#pragma once

#include "engine/ui/ScrollView.h"

namespace engine {

// Widgets in a row or column, laid by their present content size. The inner length is always their sum.
// Every widget among its children is an item.
class ListView : public ScrollView {
public:
    // Where items stand across a vertical list.
    enum class Gravity { left = 0, right = 1, center = 2 };

    static ListView* create() { return createObject<ListView>(); }

    void pushBackCustomItem(Widget* item) { insertCustomItem(item, getItemCount()); }
    void insertCustomItem(Widget* item, int index);
    void removeItem(int index) { removeItem(getItem(index)); }
    void removeItem(Widget* item);
    void removeLastItem() { removeItem(getItemCount() - 1); }
    void removeAllItems() { removeAllChildren(); }
    void removeAllChildren(bool cleanup = true) override;

    const RefVector<Widget>& getItems() const { return m_items; }
    int getItemCount() const { return static_cast<int>(m_items.size()); }
    // Null and -1 when absent.
    Widget* getItem(int index) const;
    int getIndex(const Widget* item) const { return static_cast<int>(m_items.getIndex(item)); }

    void setItemsMargin(float margin);
    float getItemsMargin() const { return m_margin; }
    void setGravity(Gravity gravity);
    Gravity getGravity() const { return m_gravity; }

    // Layout is lazy but never stale; these force it.
    void requestDoLayout() { m_changed = true; }
    void refreshView();

    void setDirection(Direction direction) override;
    // The length stays the items' sum, and across it is the view's size.
    void setInnerContainerSize(const Size&) override { refreshView(); }
    void setContentSize(const Size& size) override;
    // Takes less than the room that it was given, or more, until it is given another.
    void showWidth(float width);
    float getGivenWidth() const { return m_givenWidth; }
    void beforeDraw(Renderer& renderer) override;

protected:
    void layoutContent() override;
    void onContentAdded(Node& child) override;
    void onContentRemoved(Node& child) override;

private:
    bool isHorizontal() const { return getDirection() == Direction::horizontal; }
    float lengthOf(const Size& size) const { return isHorizontal() ? size.width : size.height; }
    bool noteSizes();
    bool isInSight(const Widget& item, const Vec2& innerPosition) const;
    void placeItem(Widget& item, float start, const Size& inner) const;

    RefVector<Widget> m_items;
    std::vector<Size> m_sizes;  // of the items when they were last laid out
    float m_margin = 0;
    float m_givenWidth = 0;
    Gravity m_gravity = Gravity::left;
    int m_insertAt = -1;
    bool m_changed = false;
    bool m_removingAll = false;
};

}  // namespace engine
