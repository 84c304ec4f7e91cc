#pragma once

#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"

namespace engine {

class TouchListener;

enum class TouchPhase { began, moved, ended, cancelled };

// One press of a finger, from touch down to the lift. Points are world points.
class Touch : public Ref {
public:
    // Synthetic touches start at a UI point (origin top left).
    static Touch* createAtUIPoint(int id, const Vec2& uiPoint);
    explicit Touch(int id = 0);
    ~Touch() override;

    int getId() const { return m_id; }
    Vec2 getStartLocation() const { return m_start; }
    Vec2 getPreviousLocation() const { return m_previous; }
    Vec2 getLocation() const { return m_current; }
    Vec2 getDelta() const { return m_current - m_previous; }
    void setUIPoint(const Vec2& uiPoint);
    void setLocation(const Vec2& world);

    // True once a scroll view or slide view moves with this finger: rows then drop the tap.
    bool isScrolling() const { return m_scrolling; }
    void setScrolling(bool scrolling) { m_scrolling = scrolling; }
    // False from the lift on, also when nobody heard it.
    bool isDown() const { return m_down; }

private:
    friend class EventDispatcher;

    // A listener that answered "began" with yes, as it was registered then.
    struct Claim {
        RefPtr<TouchListener> listener;
        unsigned long order;
        bool operator==(const Claim&) const = default;
    };

    int m_id;
    Vec2 m_start;
    Vec2 m_previous;
    Vec2 m_current;
    bool m_scrolling = false;
    bool m_down = true;
    std::vector<Claim> m_claims;
};

}  // namespace engine
