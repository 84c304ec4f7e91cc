/*
 * Switches the nodes of one slot between empty, counting down and finished. bindTo must come
 * first, since the other methods use the nodes that it binds; after that showTask fills the slot,
 * and showTimeLeft or showFinished keeps its look up to date.
 */
#include "features/guild/tabs/HangupTaskSlot.h"

#include "config/LocaleManager.h"
#include "core/layout/ChildBinder.h"
#include "engine/armature/Armature.h"
#include "engine/text/Label.h"
#include "engine/ui/Widget.h"

namespace Orvanta {

void HangupTaskSlot::bindTo(Node* layout, int number, std::function<void()> claim) {
    const std::string name = "tasking-" + std::to_string(number);
    ChildBinder{layout}(&m_node, name + "-node")(&m_emptyNode, name + "-empty-node");
    bindChildren(m_node, {bind("str", m_countdown), bind("btn", m_claimBtn), bind("bg", m_glow),
                          bind("arm", m_chest), onTap("btn", std::move(claim))});
    showEmpty();
}

void HangupTaskSlot::showEmpty() {
    showTask(-1);
}

void HangupTaskSlot::showTask(int taskIndex) {
    m_taskIndex = taskIndex;
    m_node->setVisible(taskIndex >= 0);
    m_emptyNode->setVisible(taskIndex < 0);
}

void HangupTaskSlot::showTimeLeft(int seconds) {
    constexpr int kHour = 3600;
    // From an hour on the seconds are dropped: 3725 gives 1 hour 2 min, while 125 gives 2 min 5
    // sec.
    const int minutes = seconds % kHour / 60;
    setFinished(false);
    m_isCounting = true;
    m_countdown->setString(seconds < kHour ? localized("%d min %d sec", minutes, seconds % 60)
                                           : localized("%d hour %d min", seconds / kHour, minutes));
}

bool HangupTaskSlot::showFinished() {
    // Only the first call after a countdown passes, so repeated calls don't start the animation
    // again. The flag begins as true, so a task that is already finished when first shown plays it
    // too.
    if (!std::exchange(m_isCounting, false)) return false;
    setFinished(true);
    m_chest->getAnimation()->play("Animation1", -1, 1);
    return true;
}

void HangupTaskSlot::setFinished(bool isFinished) {
    m_countdown->setVisible(!isFinished);
    m_glow->setVisible(isFinished);
    m_chest->setVisible(isFinished);
    m_claimBtn->setBright(isFinished);
}

}  // namespace Orvanta
