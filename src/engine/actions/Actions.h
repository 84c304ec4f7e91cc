#pragma once

#include <functional>
#include <vector>

#include "engine/actions/Action.h"
#include "engine/base/Color.h"
#include "engine/base/Geometry.h"

// Makers of the ready actions; each answers an autoreleased, unstarted action.
namespace engine::actions {

Action* delay(float seconds);
Action* call(std::function<void()> function);
Action* sequence(const std::vector<Action*>& steps);
Action* spawn(const std::vector<Action*>& actions);
Action* repeat(Action* action, int times);
Action* repeatForever(Action* action);

// Relative ones add their share to the present value, so that several overlap.
Action* moveBy(float seconds, const Vec2& delta);
Action* moveTo(float seconds, const Vec2& position);
Action* jumpBy(float seconds, const Vec2& delta, float height, int jumps);
Action* scaleTo(float seconds, float scale);
Action* scaleTo(float seconds, float scaleX, float scaleY);
Action* rotateTo(float seconds, float degrees);
Action* rotateBy(float seconds, float degrees);
Action* fadeIn(float seconds);
Action* fadeOut(float seconds);
Action* fadeTo(float seconds, int opacity);
Action* tintTo(float seconds, const Color3B& color);
// Ends visible.
Action* blink(float seconds, int times);

Action* show();
Action* hide();
// The steps without duration that follow it directly in its sequence still run.
Action* removeSelf(bool cleanup = true);

Action* easeInOut(Action* action, float rate);
Action* easeElasticOut(Action* action, float period = 0.3f);

}  // namespace engine::actions
