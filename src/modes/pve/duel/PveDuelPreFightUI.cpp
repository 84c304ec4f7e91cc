/*
 * Shows what the current duel level pays and lets the player choose a team, then asks the server
 * for the fight. challenge first looks for a team member who can still fight; if there is none, it
 * offers a reset of the ladder instead. A reset closes the window and tells its opener through
 * refreshCallback. The level at opening is kept, so that the window can close when the record
 * moves to another.
 */
#include "modes/pve/duel/PveDuelPreFightUI.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/AlertViewUI.h"
#include "engine/ui/ListView.h"
#include "features/characters/lists/ChooseRoleNode.h"
#include "modes/pve/duel/DuelLadder.h"
#include "modes/pve/fillRewardBoxes.h"
#include "modes/pve/prepareModeBattle.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "server/functions/WebServersStages.h"

namespace Orvanta {

namespace {

const FollowsRecord<PveDuelPreFightUI> kFollows(&PveDuelPreFightUI::followRecord);

constexpr float kAlertZOrder = 3000;

// An id without a duel record counts as unable to fight.
bool canFight(int charInstanceId) {
    const PveDuelCharData* duelist =
        GameRecord::getInstance()->getPveDuelCharDataByInstanceId(charInstanceId);
    return duelist && duelist->leftHp != 0;
}

}  // namespace

bool PveDuelPreFightUI::init() {
    if (!initWithLayout("UI/PveDuelUI/pveDuelPrefightLayer.csb",
                        {
                            bind("chooseRoleNode", m_team),
                            onTap("closeBtn", [this] { closeIfOnTop(); }),
                            labelledButton("enterBtn", "Challenge", ButtonWithLabel::ColorType::gold,
                                           [this] { challenge(); }),
                        }))
        return false;
    // The level that the rewards below belong to; followRecord compares the record with it.
    m_level = GameRecord::getInstance()->getCurDuelLevel();
    _initRewardInfo();
    _initMutiCharInfo();
    return true;
}

void PveDuelPreFightUI::_initRewardInfo() {
    const PveDuelStageData* stage = GameRecord::getInstance()->getCurLevPveDuelStageData();
    // No stage gives an empty list, which hides the boxes.
    fillRewardBoxes(*m_rootNode, stage ? stage->rewardIds : std::vector<std::string>(), BoxTouch::tooltip);
}

void PveDuelPreFightUI::_initMutiCharInfo() {
    m_team->initWithInfo(RoleType::Character, StageType::PveDuel, false);
}

// Each day the ladder may begin anew.
void PveDuelPreFightUI::followRecord() {
    // Opened at level 5 with the record now at 1, the window would show the wrong rewards, so it
    // goes without calling refreshCallback.
    if (GameRecord::getInstance()->getCurDuelLevel() != m_level) return closeWindowAtOnce();
    m_team->followRecord();
}

void PveDuelPreFightUI::challenge() {
    // An empty team has nobody who can fight either, and ends in the same offer.
    if (std::ranges::none_of(GameRecord::getInstance()->getCurRoleIds(StageType::PveDuel), canFight))
        return offerReset();
    // The session is prepared after the server agrees. The callback captures nothing, so it does
    // not need this window to be alive.
    const auto begin = [](bool isOk) {
        if (isOk) prepareModeBattle(StageType::PveDuel).enterDuelStage();
    };
    WebServersStages::enterStage("", "pveDuel", begin, false);
}

void PveDuelPreFightUI::offerReset() {
    audio_utils::playUISound("diliu_fail");
    AlertViewUI* alert = AlertViewUI::create({.title = "tishi",
                                              .text = localized("There is no player can fight,please reset!"),
                                              .ok = "Reset",
                                              .cancel = "",
                                              .hasClose = true});
    if (!showWindow(alert, kAlertZOrder)) return;
    alert->getListView()->setTouchEnabled(false);
    // The listener holds the window by reference but the alert by plain pointer, since the alert
    // keeps the listener and would otherwise hold itself.
    alert->addOkListener([window = RefPtr(this), alert](Ref*, Widget::TouchEventType type) {
        // Resets are checked at the press, not when the offer appears; with none left the alert
        // stays open.
        if (type != Widget::TouchEventType::ended || !checkDuelResetIsLeft()) return;
        alert->closeWindow();
        window->reset();
    });
}

void PveDuelPreFightUI::reset() {
    // The reference keeps the window alive past closeWindow, so refreshCallback can still be read
    // and called.
    resetDuel([window = RefPtr(this)] {
        window->closeWindow();
        if (window->refreshCallback) window->refreshCallback();
    });
}

}  // namespace Orvanta
