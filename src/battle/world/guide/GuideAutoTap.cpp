#include "battle/world/guide/GuideAutoTap.h"

#include "core/base/SelfPlay.h"
#include "core/layout/TouchHelpers.h"
#include "engine/director/Scheduler.h"

namespace Orvanta {

GuideAutoTap::~GuideAutoTap() {
    stop();
}

// A tester may hand the step to the driver later.
void GuideAutoTap::start(const Vec2& uiPoint) {
    constexpr float kTapInterval = 0.5f;
    const auto tap = [uiPoint](float) {
        if (playsTutorial()) postTap(uiPoint);
    };
    stop();
    Node::scheduler().schedule(tap, this, kTapInterval, "GuideHelper::FakeTouchEventAtPos");
}

void GuideAutoTap::stop() {
    Node::scheduler().unscheduleAll(this);
}

}  // namespace Orvanta
