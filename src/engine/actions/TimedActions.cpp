/*
 * Supplies the basic actions that change a node over time. The factory functions at the end build
 * them, and the classes above do the work: startWithTarget reads start values or resets running
 * totals, then TimedAction::step calls progress with a share of the way. "To" actions blend from
 * the value found at the start to a fixed end. "By" actions add to whatever value the node has at
 * each step, so several can run on one node. Eased wraps another timed action and bends the share
 * it is given.
 */
#include <algorithm>
#include <cmath>

#include "engine/actions/Actions.h"
#include "engine/actions/TimedAction.h"
#include "engine/base/Log.h"
#include "engine/scene/Node.h"

namespace engine::actions {
namespace {

float between(float from, float to, float share) {
    // The end value is returned as it is, since the sum can miss it: from 100000000 to 0.1 the
    // difference rounds to -100000000, and the sum would give 0.
    return share == 1 ? to : from + (to - from) * share;
}

class Delay : public TimedAction {
public:
    using TimedAction::TimedAction;
    // Nothing to show; the clock in TimedAction alone decides when the delay is over.
    void progress(float) override {}
    Action* clone() const override { return delay(getDuration()); }
};

// Adds to a present value what a growing total asks for. It counts what the float really took, so that the
// parts sum up exactly and endless movements don't drift.
class Share {
public:
    // Takes the running total since the start, not the part for this step. With present 100 and
    // total 10 it returns 110. If something else then moves the value to 200 and the total grows
    // to 25, it adds the missing 15 and returns 215.
    float addTo(float present, double total) {
        const auto next = static_cast<float>(present + (total - m_given));
        // Books the step as rounded to float. At 16777216 a step of 0.5 is lost, so nothing is
        // booked and the next call asks for it again.
        m_given += static_cast<double>(next) - present;
        return next;
    }

private:
    double m_given = 0;
};

class RelativeMove : public TimedAction {
public:
    using TimedAction::TimedAction;
    void startWithTarget(Node* target) override {
        TimedAction::startWithTarget(target);
        // Totals start at zero on each run; with old ones left in, a second run would first undo
        // the way of the first.
        m_x = m_y = Share();
    }
    void progress(float share) override {
        // Read anew at each step, so that changes made by others between two steps stay in place.
        const Vec2 present = getTarget()->getStoredPosition();
        const Vec2 way = wayAt(share);
        getTarget()->setPosition(m_x.addTo(present.x, way.x), m_y.addTo(present.y, way.y));
    }

protected:
    // The whole way from the start up to this share, not the part since the last step. It should
    // be exact at share 1, because that is what the movement adds up to.
    virtual Vec2 wayAt(float share) const = 0;

private:
    Share m_x, m_y;
};

class MoveBy : public RelativeMove {
public:
    MoveBy(float seconds, const Vec2& delta) : RelativeMove(seconds), m_delta(delta) {}
    Action* clone() const override { return moveBy(getDuration(), m_delta); }

protected:
    Vec2 wayAt(float share) const override { return m_delta * share; }

private:
    Vec2 m_delta;
};

class JumpBy : public RelativeMove {
public:
    JumpBy(float seconds, const Vec2& delta, float height, int jumps)
        : RelativeMove(seconds), m_delta(delta), m_height(height), m_jumps(jumps) {}
    Action* clone() const override { return jumpBy(getDuration(), m_delta, m_height, m_jumps); }

protected:
    Vec2 wayAt(float share) const override {
        // Position inside the present jump, from 0 to 1. With 2 jumps, share 0.25 gives 0.5, the
        // top of the first, and share 0.5 gives 0, the landing between them.
        const float jump = std::fmod(share * static_cast<float>(m_jumps), 1.0f);
        // The parabola 4 * j * (1 - j) is 0 at both ends and 1 in the middle, so height is the
        // real peak. At share 1 the lift is 0 and only the delta is left.
        return m_delta * share + Vec2(0, m_height * 4 * jump * (1 - jump));
    }

private:
    Vec2 m_delta;
    float m_height;
    int m_jumps;
};

class MoveTo : public TimedAction {
public:
    MoveTo(float seconds, const Vec2& end) : TimedAction(seconds), m_end(end) {}
    Action* clone() const override { return moveTo(getDuration(), m_end); }
    void startWithTarget(Node* target) override {
        TimedAction::startWithTarget(target);
        // Read here and not in the constructor, so that an action made early still begins where
        // the node stands when its turn comes.
        m_start = target->getStoredPosition();
    }
    void progress(float share) override {
        // Writes absolute places, so shifts that others make during the run are overwritten at the
        // next step.
        getTarget()->setPosition(between(m_start.x, m_end.x, share), between(m_start.y, m_end.y, share));
    }

private:
    Vec2 m_start, m_end;
};

class ScaleTo : public TimedAction {
public:
    ScaleTo(float seconds, float x, float y) : TimedAction(seconds), m_endX(x), m_endY(y) {}
    Action* clone() const override { return scaleTo(getDuration(), m_endX, m_endY); }
    void startWithTarget(Node* target) override {
        TimedAction::startWithTarget(target);
        m_startX = target->getScaleX();
        m_startY = target->getScaleY();
    }
    void progress(float share) override {
        getTarget()->setScale(between(m_startX, m_endX, share), between(m_startY, m_endY, share));
    }

private:
    float m_startX = 1, m_startY = 1, m_endX, m_endY;
};

class RotateBy : public TimedAction {
public:
    RotateBy(float seconds, float degrees) : TimedAction(seconds), m_degrees(degrees) {}
    Action* clone() const override { return rotateBy(getDuration(), m_degrees); }
    void startWithTarget(Node* target) override {
        TimedAction::startWithTarget(target);
        // Each skew has its own total, because the two can differ in size and so round
        // differently.
        m_x = m_y = Share();
    }
    void progress(float share) override {
        Node* node = getTarget();
        // Both skews get the same way, which turns the node and keeps any difference between them.
        const double way = static_cast<double>(m_degrees) * share;
        node->setRotationSkew(m_x.addTo(node->getRotationSkewX(), way),
                              m_y.addTo(node->getRotationSkewY(), way));
    }

private:
    float m_degrees;
    Share m_x, m_y;
};

// Turns the shorter way round.
class RotateTo : public TimedAction {
public:
    RotateTo(float seconds, float degrees) : TimedAction(seconds), m_end(degrees) {}
    Action* clone() const override { return rotateTo(getDuration(), m_end); }
    void startWithTarget(Node* target) override {
        TimedAction::startWithTarget(target);
        // remainder gives a difference from -180 to 180, so the start is the present angle,
        // shifted by whole turns to lie near the end. From 350 to 10 the difference -340 becomes
        // 20, and the node runs from -10 to 10.
        m_start = m_end - std::remainder(m_end - target->getRotation(), 360.0f);
    }
    void progress(float share) override { getTarget()->setRotation(between(m_start, m_end, share)); }

private:
    float m_start = 0, m_end;
};

class FadeTo : public TimedAction {
public:
    FadeTo(float seconds, int opacity) : TimedAction(seconds), m_end(opacity) {}
    Action* clone() const override { return fadeTo(getDuration(), m_end); }
    void startWithTarget(Node* target) override {
        TimedAction::startWithTarget(target);
        m_start = target->getOpacity();
    }
    void progress(float share) override {
        // The cast cuts off fractions: halfway from 255 to 0 gives 127. The end is still exact, as
        // between returns it unchanged.
        getTarget()->setOpacity(
            static_cast<int>(between(static_cast<float>(m_start), static_cast<float>(m_end), share)));
    }

private:
    int m_start = 0, m_end;
};

class TintTo : public TimedAction {
public:
    TintTo(float seconds, const Color3B& color) : TimedAction(seconds), m_end(color) {}
    Action* clone() const override { return tintTo(getDuration(), m_end); }
    void startWithTarget(Node* target) override {
        TimedAction::startWithTarget(target);
        m_start = target->getColor();
    }
    void progress(float share) override {
        const auto mix = [=](int from, int to) {
            return static_cast<int>(between(static_cast<float>(from), static_cast<float>(to), share));
        };
        getTarget()->setColor(
            Color3B(mix(m_start.r, m_end.r), mix(m_start.g, m_end.g), mix(m_start.b, m_end.b)));
    }

private:
    Color3B m_start, m_end;
};

class Blink : public TimedAction {
public:
    Blink(float seconds, int times) : TimedAction(seconds), m_times(times) {}
    Action* clone() const override { return blink(getDuration(), m_times); }
    void progress(float share) override {
        const float blink = std::fmod(share * static_cast<float>(m_times), 1.0f);
        // Each blink is hidden in its first half and shown in its second. At share 1 a whole
        // number of blinks leaves 0, which would hide the node, so the end is forced to visible,
        // whatever it was before.
        getTarget()->setVisible(share == 1 || blink > 0.5f);
    }

private:
    int m_times;
};

// Lets another action run along a curve of its time.
class Eased : public TimedAction {
public:
    using Curve = float (*)(float share, float parameter);
    // Takes over the length of the inner action, whose own step is never called here; only the
    // outer clock runs.
    Eased(TimedAction* inner, Curve curve, float parameter)
        : TimedAction(inner->getDuration()), m_inner(inner), m_curve(curve), m_parameter(parameter) {}
    Action* clone() const override {
        // The cast relies on each TimedAction subclass returning a TimedAction from clone.
        return autoreleased(new Eased(static_cast<TimedAction*>(m_inner->clone()), m_curve, m_parameter));
    }
    void startWithTarget(Node* target) override {
        TimedAction::startWithTarget(target);
        // The inner action needs its target and start values before progress can be called on it.
        m_inner->startWithTarget(target);
    }
    void progress(float share) override {
        // Both ends bypass the curve, since a curve may only come near 1, and the inner action
        // needs exactly 1 to land on its end value.
        m_inner->progress(share == 0 || share == 1 ? share : m_curve(share, m_parameter));
    }

private:
    RefPtr<TimedAction> m_inner;
    Curve m_curve;
    float m_parameter;
};

Action* eased(Action* action, Eased::Curve curve, float parameter) {
    // A null or untimed action fails the cast; it is logged and handed back without easing.
    if (auto* timed = dynamic_cast<TimedAction*>(action))
        return autoreleased(new Eased(timed, curve, parameter));
    log("only a single timed action can be eased");
    return action;
}

}  // namespace

Action* delay(float seconds) {
    return autoreleased(new Delay(seconds));
}
Action* moveBy(float seconds, const Vec2& delta) {
    return autoreleased(new MoveBy(seconds, delta));
}
Action* moveTo(float seconds, const Vec2& position) {
    return autoreleased(new MoveTo(seconds, position));
}
Action* jumpBy(float seconds, const Vec2& delta, float height, int jumps) {
    return autoreleased(new JumpBy(seconds, delta, height, jumps));
}
Action* scaleTo(float seconds, float scale) {
    return scaleTo(seconds, scale, scale);
}
Action* scaleTo(float seconds, float scaleX, float scaleY) {
    return autoreleased(new ScaleTo(seconds, scaleX, scaleY));
}
Action* rotateTo(float seconds, float degrees) {
    return autoreleased(new RotateTo(seconds, degrees));
}
Action* rotateBy(float seconds, float degrees) {
    return autoreleased(new RotateBy(seconds, degrees));
}
// Fades from the opacity the node has when the action starts, so an opaque node shows no change.
Action* fadeIn(float seconds) {
    return fadeTo(seconds, 255);
}
Action* fadeOut(float seconds) {
    return fadeTo(seconds, 0);
}
Action* fadeTo(float seconds, int opacity) {
    return autoreleased(new FadeTo(seconds, opacity));
}
Action* tintTo(float seconds, const Color3B& color) {
    return autoreleased(new TintTo(seconds, color));
}
Action* blink(float seconds, int times) {
    return autoreleased(new Blink(seconds, times));
}

Action* easeInOut(Action* action, float rate) {
    return eased(
        action,
        [](float share, float rate) {
            // Two mirrored halves that meet at 0.5. With rate 2, share 0.25 gives 0.125 and share
            // 0.75 gives 0.875.
            return share < 0.5f ? std::pow(2 * share, rate) / 2 : 1 - std::pow(2 - 2 * share, rate) / 2;
        },
        rate);
}

Action* easeElasticOut(Action* action, float period) {
    return eased(
        action,
        [](float share, float period) {
            constexpr float turn = 2 * 3.14159265358979f;
            // A fading sine around 1, so the value overshoots: with period 0.3, share 0.15 gives
            // about 1.35. At share 1 the formula would still leave about 1.0005, which Eased
            // avoids. The period is a divisor and must not be 0.
            return std::pow(2.0f, -10 * share) * std::sin((share - period / 4) * turn / period) + 1;
        },
        period);
}

}  // namespace engine::actions
