/*
 * Carries a sweep from the check before the request to the bookkeeping after the answer. The drop
 * factor and the verdict of SweepRules come first; the answer is then read into plain rounds,
 * which serve both to settle energy and experience and to report the sweep. Nothing is kept here
 * between the steps: what lasts goes into the game's singletons, and the caller holds the
 * DropFactor and the SweepPrice in the meantime.
 */
#include "battle/ui/sweep/SweepSteps.h"

#include "battle/ui/sweep/SweepRules.h"
#include "battle/world/files/StageInfo.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/windows/CommonAlerts.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/missions/StatisticsManager.h"
#include "features/shop/shops/ItemBuyConfirmLayer.h"
#include "player/money/CurrencyReports.h"
#include "player/money/EnergyShortage.h"
#include "player/notices/GlobalObservableCenter.h"
#include "player/rules/AppointConfigId.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

constexpr int kDoubleDrops = 2;

void refuse(const char* sound, const char* textKey) {
    AudioManager::getInstance()->playSoundEffectOnce(sound, true);
    showAlert(localized(textKey));
}

void offerTickets() {
    const auto& offers = ConfigDataManager::getInstance()->m_shopSellDataVec;
    const auto tickets = std::ranges::find(offers, AppointConfigId::getSweepItemId(), &ShopSellData::ItemId);
    // Without a shop offer for the sweep item there is no window to open, so the player gets a
    // plain refusal.
    if (tickets == offers.end()) return refuse("didang_fail", "no enough sweeps");
    showWindow(ItemBuyConfirmLayer::create(*tickets));
}

}  // namespace

DropFactor DropFactor::of(bool isHard) {
    ActivityRecord& activities = *ActivityRecord::getInstance();
    // A factor of 0 counts as 1, so the drops are never multiplied away.
    if (isHard)
        return {std::max(activities.getHardStageGetFactor(), 1),
                activities.getHardStageGetFactorActivityId()};
    return {std::max(activities.getNormalStageGetFactor(), 1),
            activities.getNormalStageGetFactorActivityId()};
}

void DropFactor::addTo(ValueMap& request) const {
    if (factor == kDoubleDrops) request["factorActivityId"] = activityId;
}

std::vector<std::string> listStageDrops(const SimpleInfo& stage) {
    std::vector<std::string> drops;
    // The lists are joined in this order, and a drop that stands in two of them appears twice.
    for (const auto* list : {&stage.winRewards1, &stage.winRewards2, &stage.winRewards3})
        drops.insert(drops.end(), list->begin(), list->end());
    return drops;
}

bool admitSweep(const SweepRules& rules, int rounds) {
    using enum SweepRules::Verdict;
    // The verdict nothing matches none of the branches below: the sweep is refused without a
    // message.
    const SweepRules::Verdict verdict = rules.judge(rounds);
    if (verdict == noTickets) offerTickets();
    if (verdict == noEnergy) showBuyEnergyAlert();
    if (verdict == noEntries) refuse("dio_fail", "id_enterStage_TimesOut");
    return verdict == go;
}

// Gives one entry for each element of the answer, in its order, even if a round brought no
// rewards. SweepPrice::take relies on this, since it charges by the number of entries.
std::vector<FightSweepUI::DataOneParam> readSweptRounds(const ValueList& rounds) {
    std::vector<FightSweepUI::DataOneParam> read;
    for (Value round : rounds) {
        read.push_back({.copper = round["copper"].asInt(), .teamExp = round["team_exp"].asInt()});
        for (const Value& reward : round["rewards"].asList())
            read.back().rewards.push_back(reward.asString());
    }
    return read;
}

SweepPrice::SweepPrice(int energyPerRound) : m_energy(energyPerRound), m_isExperienceUntold({"teamExp"}) {}

void SweepPrice::take(const std::vector<FightSweepUI::DataOneParam>& rounds) const {
    // Charges for the rounds that the answer holds, not for those that were asked for.
    m_energy.take(static_cast<int>(rounds.size()));
    if (!m_isExperienceUntold) return;
    // Levels are summed first, so that observers hear once, after all experience is in: gains of
    // 0, 1 and 1 make one notice.
    int levels = 0;
    for (const FightSweepUI::DataOneParam& round : rounds)
        levels += GameRecord::getInstance()->addTeamExp(round.teamExp);
    if (levels > 0) GlobalObservableCenter::getInstance()->notifyCharacterLevelChanged();
}

void reportSweep(const std::string& stageName, bool isHard, const FightSweepUI::DataParam& result) {
    ActivityRecord& activities = *ActivityRecord::getInstance();
    // The sweep item and the stage both count once per round: a sweep of ten reports 10 for each.
    activities.finishActivity(ActivityType::ItemUsed, AppointConfigId::getSweepItemId(), result.roundCount);
    activities.finishActivity(ActivityType::StagePassed, stageName, result.roundCount);
    if (isHard)
        StatisticsManager::getInstance()->addPassHardLvlTimes(result.roundCount);
    else
        StatisticsManager::getInstance()->addPassNormalLvlTimes(result.roundCount);

    long long copper = 0;
    // Copper is summed over the rounds themselves, while the counts above rest on roundCount, so
    // the caller has to keep the two in step.
    for (const FightSweepUI::DataOneParam& round : result.rounds) copper += round.copper;
    bonusCopper(isHard ? "Get_HardStageCoin" : "Get_NormalStageCoin", static_cast<int>(copper));
}

}  // namespace Orvanta
