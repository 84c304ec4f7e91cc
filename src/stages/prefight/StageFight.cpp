#include "stages/prefight/StageFight.h"

#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/AudioManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/files/ResourceFiles.h"
#include "core/windows/CommonAlerts.h"
#include "engine/base/StepTimer.h"
#include "features/shop/offers/notices/BuyTeamTicketLayer.h"
#include "modes/pve/raid/TeamFightUI.h"
#include "player/money/DeedPrice.h"
#include "player/money/EnergyShortage.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "server/functions/WebServersGrowth.h"
#include "server/functions/WebServersStages.h"
#include "stages/prefight/ForceFightUI.h"
#include "stages/prefight/StageEntries.h"
#include "stages/prefight/StageInfoUI.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

void StageFight::fight() {
    m_window.getEntries().useOneLeft([this] { fightIfStrongEnough(); });
}

void StageFight::fightIfStrongEnough() {
    const StepTimer timer("clickedFightBtn");
    const int power = GameRecord::getInstance()->getVisualBattlePoint(true);
    const int suggested = m_window.getVisit().suggestedPower;
    if (power >= suggested || DramaManager::getGlobalDramaManager()->isDramaPlaying()) return goOn();

    ForceFightUI* advice =
        ForceFightUI::create(suggested, [this, held = RefPtr(&m_window)](ForceFightUI* ignored) {
            if (!ignored) return;
            ignored->closeWindow();
            goOn();
        });
    if (showWindow(advice)) advice->attachToGuideParent(m_window.m_parentGuideHelper);
}

void StageFight::fightAsNpc() {
    StageGlobalInfoManager::renew();
    enter(m_window.getVisit().stageName);
}

void StageFight::fightAsTeam() {
    const int needed = getWholeParam("teamFightUnlockStageIdx", 49);
    if (StageRecordManager::getInstance()->getMaxUnlockStageIdx() < needed)
        return showNotice(localized("id_teamFight_locked_%d", needed));
    StageEntries& entries = m_window.getEntries();
    const auto offerTicket = [&entries, held = RefPtr(&m_window)] {
        if (auto* shop = showWindow(BuyTeamTicketLayer::create()))
            shop->onBought = [&entries, held] { entries.showTeamEntries(); };
    };
    entries.useTeamEntry([this] { gatherTeam(); }, offerTicket);
}

void StageFight::gatherTeam() {
    TeamFightUI* team = showWindow(TeamFightUI::create());
    if (!team) return;
    team->m_fightCallback = [this, held = RefPtr(&m_window)] { onTeamReady(); };
    team->attachToGuideParent(m_window.m_parentGuideHelper);
    m_window.finishGuideStep();
}

void StageFight::goOn() {
    // The request takes the item from the session.
    renewSession();
    GameRecord& record = *GameRecord::getInstance();
    const StageVisit& visit = m_window.getVisit();
    const int rest = clampedDifference(record.getEnergyNum(), getEnergyCost());
    if (rest < 0) {
        showBuyEnergyAlert();
    } else if (isOfflineVer()) {
        record.setEnergyNum(rest);
        enter(visit.stageName);
    } else {
        askServer(Party::own);
    }
    m_window.finishGuideStep();
}

int StageFight::getEnergyCost() const {
    const int cost = m_window.getVisit().energyCost;
    return m_window.isEnergyHalved() ? cost / 2 : cost;
}

void StageFight::onTeamReady() {
    if (GameRecord::getInstance()->getEnergyNum() < m_window.getVisit().energyCost)
        return showBuyEnergyAlert();
    askServer(Party::team);
}

void StageFight::askServer(Party party) {
    const StageVisit& visit = m_window.getVisit();
    const auto take = [this, party, stageName = visit.stageName, price = DeedEnergy(getEnergyCost()),
                       held = RefPtr(&m_window)](bool isOk) {
        if (!isOk) return m_window.OBS_energyChanged();
        price.take();
        const StepTimer timer("clickedFightBtn_enterStage");
        if (party == Party::own) renewSession();
        StageGlobalInfoManager::ensure()->setPrechooseItemId(m_window.getChosenItemId());
        enter(stageName);
    };
    // Its answer tells what a new leader or aid adds to the team, and comes first.
    WebServersGrowth::keepMainTeam();
    WebServersStages::enterStage(visit.recordId, visit.kindText(), take, party == Party::team);
}

void StageFight::renewSession() {
    StageGlobalInfoManager* session = StageGlobalInfoManager::renew();
    session->setPrechooseItemId(m_window.getChosenItemId());
    session->setRaidTmData(StageType::Normal);
}

void StageFight::enter(const std::string& stageName) {
    // Before the battle's scene takes the windows away, and this one's guide with them.
    m_window.finishGuideStep();
    m_window.setisCanbeTouch(false);
    AudioManager::getInstance()->stopBgSound();
    StageGlobalInfoManager::ensure()->enterStage(stageName);
}

}  // namespace Orvanta
