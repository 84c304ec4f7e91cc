/*
 * Shows whom the player can fight for the current soul, how many pillages are left and how long
 * until the next. The targets, count and waiting time come from the soul manager. A refresh of the
 * tab redraws all three, while update redraws just the time and count as the seconds pass. A tap
 * on a row's button sends the pillage request through the manager.
 */
#include "features/companions/souls/ui/SoulRobTabController.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/text/TimeTexts.h"
#include "core/text/localizedCaption.h"
#include "engine/ui/ListView.h"
#include "features/companions/souls/SoulMgr.h"
#include "features/companions/souls/ui/SoulPillageCharItem.h"
#include "town/windows/HelpDetailLayer.h"

namespace Orvanta {

namespace {

constexpr char kGreen[] = "0#255#0";
constexpr char kRed[] = "255#0#0";

// Puts a coloured value behind a localized caption: a value of 0 in kRed gives the caption
// followed by [fontColor=255#0#0]0.
std::string captioned(const char* captionKey, const char* color, const std::string& value) {
    return "[]" + localizedCaption(captionKey) + "[fontColor=" + color + "]" + value;
}

}  // namespace

void SoulRobTabController::onStartup() {
    bindChildren(&m_content, {bind("rob-listview", m_targets), bind("count-label", m_countLabel),
                              bind("time-label", m_timeLabel)});
}

void SoulRobTabController::refreshUI() {
    refreshTime();
    refreshCount();
    refreshContent();
}

void SoulRobTabController::onHelpDetailClicked() {
    HelpDetailLayer::presentByFile("data/soul/pillageExplain.txt");
}

void SoulRobTabController::update(float dt) {
    m_untilRefresh -= dt;
    if (m_untilRefresh > 0) return;
    // Starts a full second again and drops the overshoot: with frames of 0.4 seconds the texts
    // change every 1.2 seconds. The list is left out, as rebuilding it each second would replace
    // the rows under the player's finger.
    m_untilRefresh = kClockSeconds;
    refreshTime();
    refreshCount();
}

void SoulRobTabController::refreshTime() {
    const SoulMgr& souls = *SoulMgr::getInstance();
    m_timeLabel->setString(
        captioned("id_soul_xchfsj", kGreen, getCommonTimeStrMS(souls.getPillageColdSeconds())));
    // With the count at its maximum there is nothing to wait for, so the time is hidden.
    m_timeLabel->setVisible(!souls.isMaxPillageCount());
}

void SoulRobTabController::refreshCount() {
    const int count = SoulMgr::getInstance()->getPillageCount();
    m_countLabel->setString(captioned("id_soul_sytzcs", count < 1 ? kRed : kGreen, std::to_string(count)));
}

void SoulRobTabController::refreshContent() {
    // Cleared first, or each refresh would add the same targets again.
    m_targets->removeAllItems();
    for (const SoulPillageTargetMiniData& target : SoulMgr::getInstance()->getPillageOpps(getCurSoulId()))
        if (SoulPillageCharItem* item = createPillageItem(target)) m_targets->pushBackCustomItem(item);
}

SoulPillageCharItem* SoulRobTabController::createPillageItem(const SoulPillageTargetMiniData& target) {
    SoulPillageCharItem* item = SoulPillageCharItem::create();
    if (!item) return nullptr;
    item->setPlayerName(target.playerName);
    item->setIcon(target.icon);
    item->setPower(target.totalPower);
    // The target is copied because the callback outlives the reference passed in; the soul is read
    // when the button is tapped.
    item->m_fightCallback = [this, target] { SoulMgr::getInstance()->reqPillage(getCurSoulId(), target); };
    return item;
}

}  // namespace Orvanta
