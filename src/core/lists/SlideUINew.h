#pragma once

#include <functional>

#include "engine/ui/LayoutPanel.h"

namespace Orvanta {

// A row of items of which one stands in the middle. It moves by swipes, by taps on the others and by orders.
class SlideUINew : public LayoutPanel {
public:
    // Called for each item that has reached its place, with the index of the middle one.
    using IndexCallback = std::function<void(int index, bool arrived)>;
    static constexpr float kMiddleHeight = -1;

    // `showCount` items share the width; `posY` is the height of their lower edges.
    static SlideUINew* create(const Size& size, int showCount, float posY = kMiddleHeight);
    using Widget::init;
    virtual bool init(const Size& size, int showCount, float posY);

    // All items are added before the slide opens.
    void PushBackSlide(Node* item);
    // What of an item can be tapped, in its own space.
    void setNodeBoundingBox(const Rect& box) { m_nodeBoundingBox = box; }
    void setOnIndexChanged(IndexCallback callback) { m_onIndexChanged = std::move(callback); }
    // The first item follows the last one.
    void setLoop(bool loop) { m_isLoop = loop; }
    // On by default: items are the smaller the farther they stand from the middle.
    void setScaleEnabled(bool enabled) { m_isScaleEnabled = enabled; }
    void setMinScale(float scale) { m_minScale = scale; }
    void setMaxScale(float scale) { m_maxScale = scale; }

    // Lays the items out; so does the first touch.
    void firstOpen();
    // Without a ring the middle one always has two neighbours, as far as there are enough items.
    void setCenterIndex(int index, bool openNow);
    // Lays the items out again, or puts this one in front while the slide isn't open.
    void setCurrentIdx(int index, bool relayout);
    void move2Left();
    void move2Right();
    // At once.
    void move2Index(int index);
    int getCenterIndex() const { return m_centerIndex; }
    // While a finger moves the items.
    bool isDragging() const { return m_isDragging; }

    bool onTouchBegan(Touch* touch, Event* event) override;
    void onTouchMoved(Touch* touch, Event* event) override;
    void onTouchEnded(Touch* touch, Event* event) override;
    void onTouchCancelled(Touch* touch, Event* event) override;

private:
    int getCount() const { return static_cast<int>(m_slides.size()); }
    float getWidth() const { return getContentSize().width; }
    float getSlotWidth() const { return getWidth() / static_cast<float>(m_showCount); }
    int limitCenter(int index) const;
    int _safeShowOffset(int offset) const;
    float _getNodePosxByIndex(int index) const;
    // Whether the item is near enough to the middle one to be shown.
    bool isNearCenter(int index) const;

    void moveCenter(int index, bool movingLeft, float duration);
    void _freshAllNode(float duration);
    void runToPlace(Node* item, float x, float duration);
    void enterFromBeside(Node* item, float x) const;
    void reportIndex();
    float scaleAt(float x) const;
    bool isInPanel(float scale) const { return scale >= m_minScale && scale <= m_maxScale; }
    void _setNodeScaleByPosx(Node* item, float x);
    void bringToFront(int index);

    int findItemAt(const Vec2& world) const;
    void shiftItems(float distance);
    void endDrag();

    RefVector<Node> m_slides;
    IndexCallback m_onIndexChanged;
    Rect m_nodeBoundingBox;
    int m_showCount = 1;
    float m_posY = 0;
    float m_minScale = 0.8f;
    float m_maxScale = 1;
    int m_centerIndex = 0;
    bool m_isLoop = false;
    bool m_isScaleEnabled = true;
    bool m_isOpened = false;
    bool m_isMovingLeft = false;

    RefPtr<Touch> m_finger;
    int m_touchedIndex = -1;
    bool m_isOpenedByThisTouch = false;
    bool m_isDragging = false;
};

}  // namespace Orvanta
