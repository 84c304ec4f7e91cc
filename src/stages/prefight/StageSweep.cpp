#include "stages/prefight/StageSweep.h"

#include "app/platform/analytics/umengadapter.h"
#include "battle/ui/sweep/FightSweepConfirmUI.h"
#include "battle/ui/sweep/FightSweepUI.h"
#include "battle/world/files/StageInfo.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/player/AppointConfigId.h"
#include "core/player/CurrencyReports.h"
#include "core/player/EnergyShortage.h"
#include "core/windows/CommonAlerts.h"
#include "features/activities/ActivityRecord.h"
#include "features/activities/StatisticsManager.h"
#include "features/shop/shops/ItemBuyConfirmLayer.h"
#include "record/GameRecord.h"
#include "server/WebServers.h"
#include "stages/MainRoad.h"
#include "stages/prefight/StageEntries.h"
#include "stages/prefight/StageInfoUI.h"

namespace Orvanta {

namespace {

using Kind = StageVisit::Kind;
using Verdict = SweepPlan::Verdict;

constexpr int kManyRounds = 10;

void refuse(const char* sound, const char* textKey) {
    audio_utils::playUISound(sound);
    showCommonAlert("", localized(textKey), nullptr, false);
}

void offerTickets() {
    const std::vector<ShopSellData>& offers = ConfigDataManager::getInstance()->m_shopSellDataVec;
    const auto offer = std::ranges::find(offers, AppointConfigId::getSweepItemId(), &ShopSellData::ItemId);
    if (offer == offers.end()) return refuse("didang_fail", "no enough sweeps");
    showWindow(ItemBuyConfirmLayer::create(*offer));
}

ValueMap requestFor(const StageVisit& visit, int rounds) {
    ValueMap request{{"sweepTimes", rounds},
                     {"stageName", visit.stageName},
                     {"stageType", visit.isLimited() ? visit.kindText() : ""}};
    if (visit.dropFactor() == 2) {
        const ActivityRecord& activities = *ActivityRecord::getInstance();
        request["factorActivityId"] = visit.kind == Kind::hard ? activities.getHardStageGetFactorActivityId()
                                                               : activities.getNormalStageGetFactorActivityId();
    }
    return request;
}

std::vector<FightSweepUI::DataOneParam> readRounds(const Value& reply) {
    std::vector<FightSweepUI::DataOneParam> rounds;
    for (Value round : reply.asList()) {
        rounds.push_back({.rewards = {}, .copper = round["copper"].asInt(), .teamExp = round["team_exp"].asInt()});
        for (const Value& reward : round["rewards"].asList()) rounds.back().rewards.push_back(reward.asString());
    }
    return rounds;
}

void reportProgress(const StageVisit& visit, const FightSweepUI::DataParam& result) {
    const bool isHard = visit.kind == Kind::hard;
    ActivityRecord& activities = *ActivityRecord::getInstance();
    StatisticsManager& statistics = *StatisticsManager::getInstance();
    activities.finishActivity(ActivityType::ItemUsed, AppointConfigId::getSweepItemId(), result.roundCount);
    isHard ? statistics.addPassHardLvlTimes(result.roundCount) : statistics.addPassNormalLvlTimes(result.roundCount);
    activities.finishActivity(ActivityType::StagePassed, visit.stageName, result.roundCount);
    int copper = 0;
    for (const auto& round : result.rounds) copper = clampedSum(copper, round.copper);
    bonusCopper(isHard ? "Get_HardStageCoin" : "Get_NormalStageCoin", copper);
}

void send(StageInfoUI& window, FightSweepConfirmUI& question, int rounds) {
    const StageVisit visit = window.getVisit();
    const CharacterData* leader = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    // Level and power as they are before the reply raises them.
    FightSweepUI::DataParam result{.rounds = {},
                                   .dropFactor = visit.dropFactor(),
                                   .roundCount = rounds,
                                   .oldBattlePoint = leader ? leader->getVisualBattlePoint() : 0,
                                   .oldLevel = GameRecord::getUserLevel()};
    const auto take = [=, window = RefPtr(&window), question = RefPtr(&question)](bool isOk, const Value& reply) mutable {
        if (!isOk) return;
        result.rounds = readRounds(reply);
        GameRecord::getInstance()->addSweep(-rounds);
        if (window->getVisit() == visit) window->getEntries().use(rounds);
        question->setEnterTimes(window->getEntries().getLeft());
        reportProgress(visit, result);
        window->OBS_sweepChanged();
        window->OBS_energyChanged();
        FightSweepUI* report = FightSweepUI::create();
        if (report) report->refreshData(result);
        showWindow(report);
    };
    WebServers::sendCustomMsg("stage/sweep", requestFor(visit, rounds), take, false);
}

void sweep(StageInfoUI& window, FightSweepConfirmUI& question, int wanted) {
    const GameRecord& record = *GameRecord::getInstance();
    const StageVisit& visit = window.getVisit();
    const SweepPlan plan = SweepPlan::make(
        {.wanted = wanted,
         .tickets = record.getSweepCount(),
         .energy = record.getEnergyNum(),
         .costOfOne = visit.energyCost,
         .entries = visit.isLimited() ? std::optional(window.getEntries().getLeft()) : std::nullopt});
    switch (plan.verdict) {
        case Verdict::go:
            return send(window, question, plan.rounds);
        case Verdict::lacksEnergy:
            return showBuyEnergyAlert();
        case Verdict::lacksTickets:
            return offerTickets();
        case Verdict::lacksEntries:
            return refuse("dio_fail", "id_enterStage_TimesOut");
        case Verdict::nothing:
            return;
    }
}

}  // namespace

SweepPlan SweepPlan::make(const Means& means) {
    if (means.tickets < 1) return {Verdict::lacksTickets};
    if (means.costOfOne < 1) return {Verdict::nothing};
    if (means.energy < means.costOfOne) return {Verdict::lacksEnergy};
    if (means.entries && *means.entries < 1) return {Verdict::lacksEntries};
    return {Verdict::go, std::min({means.wanted, means.tickets, means.entries.value_or(means.wanted),
                                   means.energy / means.costOfOne})};
}

void offerSweep(StageInfoUI& window) {
    const StageVisit& visit = window.getVisit();
    if (starsOfStage(visit.stageName) < kMaxStars) {
        showCommonAlert("", localized("LC_NEED_THREE_STAR_PASS_LEVEL_FOR_SWEEP"), nullptr, false);
        return;
    }
    const SimpleInfo& stage = chapterStage(visit.stageName).simpleInfo;
    std::vector<std::string> drops;
    for (const auto* list : {&stage.winRewards1, &stage.winRewards2, &stage.winRewards3})
        drops.insert(drops.end(), list->begin(), list->end());

    FightSweepConfirmUI* question = FightSweepConfirmUI::create();
    if (!question) return;
    question->setStage(visit.recordId, "", 0);
    question->setRewards(drops, visit.dropFactor());
    question->setEnterTimes(window.getEntries().getLeft());
    question->sweepHandler = [window = RefPtr(&window), question](bool isTen) {
        sweep(*window, *question, isTen ? kManyRounds : 1);
    };
    showWindow(question);
}

}  // namespace Orvanta
