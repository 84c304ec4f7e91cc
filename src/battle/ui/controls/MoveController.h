#pragma once

#include "engine/ui/Widget.h"

namespace engine {
class Sprite;
}

namespace Orvanta {

// Two arrows side by side, between which a finger can slide. It tells when a side is pressed and released.
class MoveController : public Node {
public:
    enum class Dir { left = 0, right = 1 };
    enum class EventType { pressed = 0, released = 1 };

    // The picture points to the right.
    static MoveController* create(const std::string& picture, float gap) {
        return createObject<MoveController>(picture, gap);
    }
    using Node::init;
    bool init(const std::string& picture, float gap);

    // A side that is held meanwhile is let go without a word.
    void setEnableTouch(bool isEnabled);
    void onLeftChoose() { choose(Dir::left); }
    void onRightChoose() { choose(Dir::right); }
    void onTouchEnd();
    void resetStatus();

    Sprite* getArrow(Dir dir) const { return side(dir).sprite; }

    bool onTouchBegan(Touch* touch, Event* event);
    void onTouchMoved(Touch* touch, Event* event);
    void onTouchEnded(Touch* touch, Event* event);
    void onTouchCancelled(Touch* touch, Event* event) { onTouchEnded(touch, event); }

    std::function<void(Dir, EventType)> moveCallback;
    // These hear "began" and "ended".
    Widget::TouchHandler leftCallback;
    Widget::TouchHandler rightCallback;

private:
    struct Side {
        Sprite* sprite = nullptr;
        Rect zone;
    };

    const Side& side(Dir dir) const { return dir == Dir::left ? m_left : m_right; }
    std::optional<Dir> sideAt(Touch* touch) const;
    void choose(Dir dir);
    void notify(Dir dir, EventType type);

    Side m_left;
    Side m_right;
    std::optional<Dir> m_held;
    bool m_isTouching = false;
    bool m_isEnableTouch = true;
};

}  // namespace Orvanta
