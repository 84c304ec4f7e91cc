#include "battle/world/guide/GuideAutoTap.h"

#include "core/base/SelfPlay.h"
#include "core/layout/TouchHelpers.h"
#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"

namespace Orvanta {

namespace {

constexpr float kTapInterval = 0.5f;

bool isDriverTapping() {
    return playsTutorial();
}

}  // namespace

GuideAutoTap::~GuideAutoTap() {
    stop();
}

void GuideAutoTap::start(const Vec2& uiPoint) {
    stop();
    if (!isDriverTapping()) return;
    Node::scheduler().schedule([this, uiPoint](float) { FakeTouchEventAtPos(uiPoint); }, this, kTapInterval,
                               "GuideHelper::FakeTouchEventAtPos");
}

void GuideAutoTap::stop() {
    Node::scheduler().unscheduleAll(this);
}

void GuideAutoTap::FakeTouchEventAtPos(const Vec2& uiPoint) {
    if (!isDriverTapping()) return stop();
    postTap(uiPoint);
}

}  // namespace Orvanta
