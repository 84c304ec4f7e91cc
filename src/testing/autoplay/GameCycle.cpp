/*
 * Runs mode three as a state machine that takes at most one step per update, and none while a
 * drama plays or a window waits. The phases before backFromStage play dramas or start errands in
 * the town; those from there on tell which battle has ended and choose what follows. The phase is
 * the state shared with the errand and battle objects, which set it when their own work is done.
 */
#include "testing/autoplay/GameCycle.h"

#include "battle/world/drama/DramaManager.h"
#include "core/windows/ModuleUI.h"
#include "record/GameRecord.h"
#include "testing/autoplay/DriverSteps.h"
#include "testing/autoplay/FakeFighter.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

const std::string& chargeType() {
    return FakeFighter::getInstance()->GetChargeType();
}

bool hasPet() {
    return GameRecord::getInstance()->getIsCompletedByGuideId("guide_out_pet");
}

}  // namespace

void GameCycle::update() {
    if (!FakeFighter::IsModeThree() || DramaManager::getGlobalDramaManager()->isDramaPlaying() ||
        !ModuleUI::s_waitingStack.empty())
        return;
    // This relies on the order of the enum: a new town phase must stand before backFromStage. Idle
    // does too, so it ends in the default branch of stepInTown.
    if (m_phase < Phase::backFromStage)
        stepInTown();
    else if (standsInTown())
        goOnAfterBattle();
}

void GameCycle::stepInTown() {
    switch (m_phase) {
        case Phase::start:
            if (!standsInTown()) return;
            // An account that has charged at least once sees the charge drama first; with 0
            // charges it goes straight to the charge operations.
            m_phase = GameRecord::getInstance()->statistics_chargeTimes >= 1 ? Phase::chargeDrama
                                                                             : Phase::chargeOperationDrama;
            return;
        case Phase::chargeDrama:
            return playDrama("auto_do_charge_" + chargeType(), Phase::afterChargeDrama);
        case Phase::afterChargeDrama:
            m_phase = Phase::chargeOperationDrama;
            return;
        case Phase::chargeOperationDrama:
            return playDrama("auto_op_charge_" + chargeType(), Phase::gacha);
        case Phase::gacha:
            return errands._doGachaPhase();
        case Phase::operationsDrama:
            return playDrama("auto_op_op", Phase::levelUpDrama);
        case Phase::levelUpDrama:
            return playDrama(hasPet() ? "auto_op_levelup" : "auto_op_levelup_p1", Phase::mails);
        case Phase::mails:
            return errands.collectMails();
        case Phase::signIn:
            return errands.signIn();
        case Phase::claims:
            return errands._doAchDMPhase();
        default:
            return;
    }
}

void GameCycle::goOnAfterBattle() {
    switch (m_phase) {
        case Phase::backFromStage:
            // A gained level leads back to the town dramas without counting a cycle.
            if (!chapters.hasGainedLevel()) return chapters._doNormalStagePhase(m_lastResult.isWin);
            m_phase = Phase::operationsDrama;
            return;
        case Phase::backFromTeamRaid:
            // A won raid is tried again at the same index, a lost one at the next lower.
            if (!m_lastResult.isWin) --modes.m_teamRaidIndex;
            return modes._doZhuduiStagePhase(false);
        case Phase::backFromTower:
            return modes._doLunjianStagePhase(true);
        case Phase::backFromDuel:
            return modes._doPvpStagePhase();
        case Phase::backFromArena:
            return endCycle();
        case Phase::backFromMaterialStage:
            return dhamma._doDhammaForgePhase(true, false);
        default:
            return;
    }
}

void GameCycle::endCycle() {
    ++m_cycleCount;
    // With two cycles, the first end makes the count 1 and returns to the operations drama, and
    // the second makes it 2 and rests at idle. The charge and gacha phases aren't repeated.
    m_phase = isOver() ? Phase::idle : Phase::operationsDrama;
}

void GameCycle::playDrama(const std::string& name, Phase next) {
    // The next phase can be set at once, because update waits until the drama has ended.
    m_phase = next;
    DramaManager& dramas = *DramaManager::getGlobalDramaManager();
    dramas.m_curGuideHelper = MainTownScene::getSelf();
    dramas.startPlayWorldDrama("data/drama/auto/" + name + ".txt");
}

}  // namespace Orvanta
