#include "features/activities/window/ActivityTab.h"

#include "config/LocaleManager.h"
#include "core/base/atMostOnce.h"
#include "core/layout/ArmatureHelpers.h"
#include "engine/layout/LayoutLoader.h"
#include "features/activities/activities/ActivityMgr.h"
#include "features/activities/activities/ActivityTimeTexts.h"
#include "features/activities/window/ActivityWidgets.h"

namespace Orvanta {

bool ActivityTab::initWithLayout(const ActivityInfo* activity, const std::string& file,
                                 const std::vector<ChildBinding>& children) {
    m_activity = activity;
    m_rootNode = Node::init() ? layout_loader::load(file) : nullptr;
    if (!m_rootNode) return false;
    addChild(m_rootNode);
    redraw(children);
    return true;
}

void ActivityTab::redraw(const std::vector<ChildBinding>& changes) {
    bindChildren(m_rootNode, changes);
}

void ActivityTab::claim(int step) {
    if (std::exchange(m_isReady, false))
        ActivityMgr::getInstance()->claimActivity(m_activity.id(), step, false);
}

void ActivityTab::claimOrGoToStages() {
    const int step = m_activity->basic.curStep;
    if (m_activity.step(step).isCanbeClimed()) return claim(step);
    if (!m_activity.step(step).isOpen()) return;
    leaveForStages();
    returnLaterTo(m_activity->getType());
}

void ActivityTab::endClaim(int step, bool isOk, const std::string& text) {
    m_isReady = true;
    showClaimResult(m_activity.step(step), isOk, text);
}

void ActivityTab::tellAfter(Armature& armature, const std::string& movement, std::function<void()> tell) {
    if (m_tell) m_tell();
    m_tell = atMostOnce(std::move(tell));
    playToEnd(armature, movement, m_tell);
}

void ActivityTab::onExit() {
    Node::onExit();
    if (m_tell) m_tell();
}

void ActivityTab::countDown(const std::function<void(const std::string&)>& show) {
    constexpr char kTimer[] = "countDown";
    const auto tick = [=, this](float) {
        const std::string timeLeft =
            m_activity.find() ? getTimeLabelDescDHMS(&*m_activity) : localized("ended");
        show(timeLeft);
        if (timeLeft == localized("ended")) unschedule(kTimer);
    };
    schedule(tick, 1, kTimer);
    tick(0);
}

}  // namespace Orvanta
