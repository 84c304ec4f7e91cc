#pragma once

namespace Orvanta {

enum class TriggerEvent { None = -1, Entered = 0, Left = 1 };

// Tells from the place of a watched entity when a trigger fires.
class TriggerCondition : public Ref {
public:
    explicit TriggerCondition(const Rect& area) : m_area(area) {}

    virtual TriggerEvent test(const Vec2& point) = 0;
    bool isTouchingTrigger(const Vec2& point) const { return m_area.containsPoint(point); }
    const Rect& getArea() const { return m_area; }
    void setArea(const Rect& area) { m_area = area; }

private:
    Rect m_area;
};

}  // namespace Orvanta
