#pragma once

#include "engine/ui/ScrollView.h"

namespace engine {

// Widgets in a row or column, laid by their present content size. The inner length is always their sum.
class ListView : public ScrollView {
public:
    enum class Gravity { start = 0, end = 1, center = 2 };  // across the list's direction

    static ListView* create() { return createObject<ListView>(); }
    ListView();
    ~ListView() override;

    void pushBackCustomItem(Widget* item);
    void insertCustomItem(Widget* item, int index);
    void removeItem(int index);
    void removeItem(Widget* item);
    void removeLastItem();
    void removeAllItems();
    void removeAllChildren(bool cleanup = true) override;

    const RefVector<Widget>& getItems() const;
    int getItemCount() const { return static_cast<int>(getItems().size()); }
    // Null and -1 when absent.
    Widget* getItem(int index) const;
    int getIndex(const Widget* item) const;

    void setItemsMargin(float margin);
    float getItemsMargin() const;
    void setGravity(Gravity gravity);
    Gravity getGravity() const;

    // Layout is lazy but never stale; these force it.
    void requestDoLayout();
    void refreshView();

    void setDirection(Direction direction) override;
    Size getInnerContainerSize() const override;
    Vec2 getInnerPosition() const override;

private:
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
