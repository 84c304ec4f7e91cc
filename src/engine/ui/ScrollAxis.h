#pragma once

namespace engine {

// One direction of a scroll view: how far its content has moved from its start (the left or top end), and
// what moves it.
class ScrollAxis {
public:
    // Keeps the distance from the start, as far as the new lengths allow.
    void setLengths(float view, float content);
    float getRange() const;
    float getOffset() const { return m_offset; }
    float getPercent() const;
    // Where a percentage lies; not-a-number counts as 0.
    float at(float percent) const;

    // At once, also beyond the ends; ends every movement.
    void moveTo(float offset);
    // Content before the shown part has gone or come: everything that is under way moves along.
    void shift(float distance);

    // A finger moves the content, against resistance past an end that it can bounce from.
    void drag(float distance, bool bounce);
    // The content glides on, or bounces back.
    void release();
    void scrollTo(float offset, float seconds, bool slowingDown);
    // Follows the end of the content.
    void scrollToEnd(float seconds, bool slowingDown);
    void step(float dt, bool bounce);
    // A glide or bounce ends here, a timed scroll on its target.
    void finish();
    // A finger holds the content; what bounces back goes on.
    void stopGlide();

    bool isMoving() const { return m_motion != Motion::none && m_motion != Motion::finger; }
    bool isBouncingBack() const { return m_motion == Motion::bounce; }
    // The last movement reached the end of the content, or pushed on against it.
    bool isPushingEnd() const { return m_pushesEnd; }

private:
    enum class Motion { none, finger, glide, bounce, timed };

    void begin(Motion motion, float target, float seconds, bool slowingDown);
    void advance(float distance, bool bounce);
    void glide(float dt, bool bounce);
    void runTimed(float dt);
    float inRange(float offset) const;
    bool isPastEnd() const;

    float m_view = 0;
    float m_content = 0;
    float m_offset = 0;
    Motion m_motion = Motion::none;
    bool m_pushesEnd = false;

    float m_speed = 0;  // points a second, of the finger or the glide
    float m_trackedOffset = 0;

    float m_start = 0;
    float m_target = 0;
    float m_elapsed = 0;
    float m_duration = 0;
    bool m_slowingDown = false;
    bool m_followsEnd = false;
};

}  // namespace engine
