/*
 * Shows the current tower floor with its team, and turns taps into a fight, a reset or a sweep.
 * Floor, counts and living climbers are read from the GameRecord at each use, so the refresh
 * methods have to run again after the record changes. Changes in the team node come back through
 * onRoleChanged into the record's TowerParam, and findLivingClimbers reads them there when a fight
 * begins. The fight button asks the server first, and enterFloor prepares the battle session once
 * the answer is good.
 */
#include "modes/pve/tower/TowerPreUIV3.h"

#include "app/platform/analytics/PageEvents.h"
#include "battle/ui/sweep/TowerSweepUI.h"
#include "config/LocaleManager.h"
#include "config/tables/ShopTables.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/Places.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "engine/director/Director.h"
#include "features/characters/lists/ChooseRoleNode.h"
#include "modes/pve/ModePage.h"
#include "modes/pve/prepareModeBattle.h"
#include "record/GameRecord.h"
#include "record/types/RaidTeammateData.h"
#include "record/types/TowerParam.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersTower.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/ScreenWait.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {

namespace {

using Color = ButtonWithLabel::ColorType;

GameRecord& record() {
    return *GameRecord::getInstance();
}

// The index counts from 0. Without a run it is 0 too, so the window then shows the first floor.
int currentFloor() {
    const TowerParam* run = record().getCurTowerParam();
    return run ? run->curFloorIdx : 0;
}

// Not below 0, even if more resets are used than allowed: 3 allowed and 1 used leave 2, 3 allowed
// and 4 used leave 0.
int resetsLeft() {
    return std::max(
        clampedDifference(record().getSC_MaxTTStageResetTimes(), record().getSC_CurTTStageResetTimes()), 0);
}

// The first of them leads.
std::vector<int> findLivingClimbers() {
    // A negative roleIdx is an empty slot and 0 percent a fallen role. The rest keep the order of
    // their slots: 7, -1, 9, 4 with 9 fallen gives 7, 4.
    std::vector<int> ids;
    if (const TowerParam* run = record().getCurTowerParam())
        for (const TowerRoleParam& role : run->rolePram)
            if (role.roleIdx >= 0 && role.curHpPercent > 0) ids.push_back(role.roleIdx);
    return ids;
}

}  // namespace

void showTowerResetMessageBox(const std::function<void(bool)>& answer) {
    ModuleUI* window = ModuleUI::createDummy();
    const auto answering = [window, answer](bool isYes) {
        return [window, answer, isYes] {
            // Drops a tap while the box is not the top window. The box closes before the answer
            // runs, so whatever the answer opens does not land on top of it.
            if (!window->isOnTop()) return;
            window->closeWindow();
            if (answer) answer(isYes);
        };
    };
    // If the layout fails, the box is not shown and `answer` is not called.
    if (!window->initWithLayout("UI/TowerFight/resetLayer.csb",
                                {onTap("closeBtn", answering(false)), onTap("resetBtn", answering(true))}))
        return;
    showWindow(window);
}

TowerPreUIV3::~TowerPreUIV3() {
    // A newer window may have taken s_instance already, and its pointer must outlast the end of
    // this one.
    if (s_instance == this) s_instance = nullptr;
}

bool TowerPreUIV3::init() {
    const std::vector<ChildBinding> children{
        coverScreen("fill-bg"),
        bind("chooseRoleNode", m_team),
        bind("ProjectNode_1", m_fightButton),
        bind("sweep-bwl", m_sweepButton),
        bindIn("sweep-label-node", m_sweepLabel, {.fontSize = 16, .outline = 3}),
        bind("reset-btn", m_resetButton),
        bind("reset-richlabel", m_resetLabel),
        sizeButtonText("ProjectNode_1", 44.4f),
        sizeButtonText("sweep-bwl", 44.4f),
        labelledButton("ProjectNode_1", "enter", Color::red, [this] { onFightBtnClicked(); }),
        labelledButton("sweep-bwl", "Sweep", Color::gold, [this] { onSweepBtnClick(); }),
        labelledButton("reset-btn", "Reset", Color::gold, [this] { onResetBtnClick(); }),
        onTap("whatbtn", [] { showImageUI("UI/TowerFight/Guize_Ttt.png"); }),
        onTap("closeBtn",
              [this] {
                  // The tab does not close itself: that is left to whoever has set the listener.
                  if (closeListener) closeListener(this);
              }),
    };
    if (!initWithLayout("UI/TowerFight/towerPreFightV3.csb", children)) return false;
    // Set only after the layout has loaded, so getInstance does not hand out a window that failed
    // to build.
    s_instance = this;
    m_floor.attach(*m_rootNode);
    // Has to be set before showTeam, so that a change reported while the node is being filled
    // reaches the record too.
    m_team->m_roleChangeCallback = std::bind_front(&TowerPreUIV3::onRoleChanged, this);
    showTeam();
    m_team->attachToGuideParent(this);
    const Size screen = Director::instance().getWinSize();
    setPosition(screen.width / 2, screen.height / 2);
    setCurTowerIdx(currentFloor());
    return true;
}

void TowerPreUIV3::onEnter() {
    ObservesOnStage::onEnter();
    ServerSession::refreshTowerResetTimes();
}

void TowerPreUIV3::registerNeedToGuideNode() {
    m_parentGuideHelper->registerNodeToGuideMap(m_fightButton, "guide_towerFight", "towerFight");
}

void TowerPreUIV3::setCurTowerIdx(int floor) {
    m_floor.show(floor);
    refreshButtons();
}

void TowerPreUIV3::showTeam() {
    // Marks changes that come from filling the node and not from the player; a refused swap then
    // shows no notice.
    m_isShowingTeam = true;
    m_team->initWithInfo(RoleType::Character, StageType::Tower, false);
    m_isShowingTeam = false;
}

// Writes a change of the team into the run. If 5 moves from slot 2 to slot 0, where 8 stood,
// otherSlot is 2 and replacedId 8: slot 2 gets 8 and slot 0 gets 5. Had replacedId been 5 itself,
// slot 2 would get -1, so that 5 does not stand in two slots. Without a run nothing is stored.
void TowerPreUIV3::onRoleChanged(int id, int slot, int replacedId, int otherSlot) {
    TowerParam* run = record().getCurTowerParam();
    if (!run) return;
    const bool isSwap = otherSlot >= 0 && otherSlot != slot;
    // Who has fought keeps the slot; in a second one they would climb twice.
    if (isSwap && !run->isCanChooseRole(otherSlot)) {
        // Puts the role back into the slot it came from. The run has not been written yet, so
        // nothing has to be undone there.
        m_team->chooseRoleId(id, otherSlot, false, false);
        if (!m_isShowingTeam) showNotice(localized("id_can't_change_fighting_role"));
        return;
    }
    if (isSwap) run->setRoleIdx(otherSlot, replacedId == id ? -1 : replacedId);
    run->setRoleIdx(slot, id);
}

void TowerPreUIV3::refreshButtons() {
    checkSweep();
    refreshResetCount();
}

void TowerPreUIV3::checkSweep() {
    const int best = record().getMaxPassedFloorIdx();
    // Floors count from 0 in the record and from 1 in the text: a best of 9 reads as 10.
    if (best > 0) m_sweepLabel->setString(localized("can sweep to %d floor", best + 1LL));
    // Sweeping is for floors below the best one: floor 4 with a best of 9 allows it, floor 9 does
    // not.
    m_sweepButton->setAvailable(currentFloor() < best);
    m_sweepLabel->setVisible(currentFloor() < best);
}

void TowerPreUIV3::refreshResetCount() {
    const VipInfo* vip = record().getCurVipInfo();
    m_resetLabel->setString(localized("id_vip_tower_reset_%d_%d", vip ? vip->VIPLevel : 0, resetsLeft()));
    m_resetButton->setAvailable(resetsLeft() > 0);
}

// True means that the sweep window has been opened and the caller must stop. While other windows
// wait and this one is not on top, the result is false even during a sweep.
bool TowerPreUIV3::checkAndShowSweepingUI() {
    if (!TowerSweepModel::getInstance()->hasSweep() || !(s_waitingStack.empty() || isOnTop())) return false;
    showWindow(TowerSweepUI::create());
    return true;
}

void TowerPreUIV3::onFightBtnClicked() {
    if (checkAndShowSweepingUI()) return;
    // Tells an empty team, seen in the node, from one whose climbers have all fallen, seen in the
    // record by the next check.
    if (std::ranges::all_of(m_team->getRoleIds(), [](int id) { return id < 0; }))
        return showNotice(localized("please choose roles."));
    if (findLivingClimbers().empty()) return showNotice(localized("have not fight role"));
    // The callback holds the window by RefPtr, so it is still alive when the answer comes, even if
    // the player has left it.
    WebServersTower::enterTowerFight([wait = ScreenWait(), window = RefPtr(this)](const std::string& code) {
        if (ReturnCodes::checkRetCodeIsOk(code)) return window->enterFloor();
        showNotice(localized("id_tower_role_all_die"));
    });
}

void TowerPreUIV3::enterFloor() {
    finishGuideStep();
    // front() below needs at least one living climber, which onFightBtnClicked has checked before
    // asking the server.
    const std::vector<int> living = findLivingClimbers();
    // The server has locked the slots and chosen the leader, and tells so only when the floor ends.
    if (TowerParam* run = record().getCurTowerParam()) {
        run->enterTianti();
        run->leadBy(living.front());
    }
    StageGlobalInfoManager& session = prepareModeBattle(StageType::Tower);
    // Keeps the living teammates other than the leader. With 7, 9, 4 living and 7, 9, 12 in the
    // map, only 9 stays: 7 leads, and 12 is not among the living.
    std::erase_if(session.getRaidTmDataMap(), [&living](const auto& teammate) {
        const auto place = std::ranges::find(living, teammate.second.charData.charData.m_saveInstanceId);
        return place == living.begin() || place == living.end();
    });
    session.enterTianTiStage(-1);
}

void TowerPreUIV3::onResetBtnClick() {
    if (checkAndShowSweepingUI()) return;
    // The flag holds until a reset has been answered, so up to then the box opens even when the
    // count is 0.
    if ((m_isFirstResetPending || resetsLeft() > 0) && currentFloor() >= 0) {
        return showTowerResetMessageBox([window = RefPtr(this)](bool isYes) {
            if (isYes) WebServersTower::resetTower([window](bool isOk) { window->onReset(isOk); });
        });
    }
    // Resets left at this point mean that the floor is below 0, so a notice about used up resets
    // would be wrong.
    if (resetsLeft() > 0) return;
    audio_utils::playUISound("dio_fail");
    showNotice(localized("reset count use of"));
}

// Runs for either answer. Success redraws the floor and the buttons, failure only the count of
// resets.
void TowerPreUIV3::onReset(bool isOk) {
    m_isFirstResetPending = false;
    logResetTowerClick();
    showTeam();
    if (isOk) return setCurTowerIdx(currentFloor());
    refreshResetCount();
}

void TowerPreUIV3::onSweepBtnClick() {
    if (checkAndShowSweepingUI()) return;
    TowerSweepModel::getInstance()->startSweep([window = RefPtr(this)](bool isStarted) {
        if (!isStarted) return showNotice(localized("id_have_sweep_floor"));
        // RefPtr keeps the window alive but not on stage; if the player has left meanwhile, the
        // sweep runs on without its window.
        if (window->isRunning()) showWindow(TowerSweepUI::create());
    });
}

}  // namespace Orvanta
