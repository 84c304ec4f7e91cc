/*
 * Fights and sweeps stages on the driver's behalf, and buys items for it from the shop. Each
 * request carries a callback, and energy, tickets and coins are booked once the server has agreed.
 * _doNormalStagePhase picks the stage and keeps its place in m_normalStage and m_normalRetry
 * between calls, while the static methods hold no state and report through `done`, so another
 * phase can use them too.
 */
#include "testing/autoplay/ChapterPhase.h"

#include "app/platform/analytics/umengadapter.h"
#include "battle/ui/sweep/SweepSteps.h"
#include "config/ConfigDataManager.h"
#include "engine/base/StepTimer.h"
#include "features/shop/shops/BoughtGoods.h"
#include "modes/pve/prepareModeBattle.h"
#include "player/money/Payment.h"
#include "player/rules/AppointConfigId.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "server/functions/WebServersCustom.h"
#include "server/functions/WebServersShop.h"
#include "server/functions/WebServersStages.h"
#include "stages/MainRoad.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "testing/autoplay/GameCycle.h"

namespace Orvanta {
namespace {

using Phase = GameCycle::Phase;

constexpr int kMostSweeps = 10;

std::string nameOfStage(int number) {
    return "stage" + std::to_string(number);
}

bool hasStars(const std::string& stage) {
    const StageRecordInfo* record = StageRecordManager::getInstance()->getStageRecodeInfoByStageIdWithDif(
        stage, SectionDifficulty::Normal);
    return record && record->passLevel > 0;
}

int countAffordableSweeps(const std::string& stage) {
    const GameRecord& record = *GameRecord::getInstance();
    const int cost = chapterStage(stage).simpleInfo.spExpend;
    // Tickets, the limit and energy all bound the count: 12 tickets and 45 energy at a cost of 6
    // give min(12, 10, 7) = 7. A cost below 1 gives 0, which also avoids dividing by zero.
    return cost < 1 ? 0 : std::min({record.getSweepCount(), kMostSweeps, record.getEnergyNum() / cost});
}

void takeSweep(const std::string& stage, bool isHard, const ValueList& answer, const SweepPrice& price) {
    const auto rounds = readSweptRounds(answer);
    // The rounds in the answer are charged, not the times asked for, since a target can end a
    // sweep early.
    price.take(rounds);
    const int count = static_cast<int>(rounds.size());
    GameRecord::getInstance()->addSweep(-count);
    reportSweep(stage, isHard, {.rounds = rounds, .roundCount = count});
}

}  // namespace

void ChapterPhase::_doNormalStagePhase(bool isFresh) {
    m_cycle.m_phase = Phase::idle;
    StageRecordManager& stages = *StageRecordManager::getInstance();
    // With a highest unlocked index of 4 a fresh run picks stage5. Losses then lead to stage5
    // again, stage4, stage4 again, stage3 and so on, down to stage1.
    if (isFresh) {
        m_savedLevel = GameRecord::getUserLevel();
        m_normalRetry = 0;
        m_normalStage = stages.getMaxUnlockStageIdx() + 1;
        // Stars on that stage mean there is nothing newer to win here, so the manuals take over.
        if (hasStars(nameOfStage(m_normalStage))) return m_cycle.dhamma._doDhammaForgePhase(true, false);
    } else if (m_normalRetry > 0) {
        --m_normalStage;
        m_normalRetry = 0;
    } else {
        m_normalRetry = 1;
    }
    m_normalStage = std::max(m_normalStage, 1);
    m_curStageName = nameOfStage(m_normalStage);
    _enterStage(m_curStageName, "normal",
                goOnOrHandOver([this] { m_cycle.m_phase = Phase::backFromStage; },
                               [this] { m_cycle.modes._doLilianStagePhase(true); }));
}

bool ChapterPhase::hasGainedLevel() const {
    return GameRecord::getUserLevel() != m_savedLevel;
}

void ChapterPhase::_enterStage(const std::string& stage, const std::string& type, const StepOutcome& done) {
    loadRewardArmature();
    // The reply comes later, so the name and the callback are copied. The battle is entered before
    // `done` runs, so the caller sets its new phase last.
    const auto take = [stage, done](bool isOk) {
        if (isOk) {
            const StepTimer timer("clickedFightBtn_enterStage");
            turnToChapterOf(stage);
            prepareModeBattle(StageType::Normal).enterStage(stage);
        }
        done(isOk);
    };
    WebServersStages::enterStage(StageRecordManager::getInstance()->getRecordId(stage), type, take, false);
}

void ChapterPhase::_sweepStage(const std::string& stage, const std::string& type,
                               const std::string& targetItem, int targetCount, const StepOutcome& done) {
    const auto fail = [done] { done(false); };
    if (GameRecord::getInstance()->getSweepCount() < 1) {
        // The whole call starts over once a ticket is bought, so the count below is worked out
        // with it.
        const auto again = [=] { _sweepStage(stage, type, targetItem, targetCount, done); };
        return _buyItem(AppointConfigId::getSweepItemId(), 1, goOnOrHandOver(again, fail));
    }
    const int times = countAffordableSweeps(stage);
    if (times < 1) return inNextTurn(fail);

    ValueMap request{{"sweepTimes", times}, {"stageName", stage}, {"stageType", type}};
    if (targetCount > 0) request.insert({{"target_id", targetItem}, {"target_count", targetCount}});
    // The price is fixed when the request is made and travels with it to the answer.
    const auto take = [=, price = SweepPrice(chapterStage(stage).simpleInfo.spExpend)](const Value& rounds) {
        takeSweep(stage, type == "hard", rounds.asList(), price);
        done(true);
    };
    WebServersCustom::sendCustomMsg("stage/sweep", request, goOnOrHandOver(take, fail));
}

void ChapterPhase::_buyItem(const std::string& itemId, int count, const StepOutcome& done) {
    const std::vector<ShopSellData>& offers = ConfigDataManager::getInstance()->m_shopSellDataVec;
    if (const auto offer = std::ranges::find(offers, itemId, &ShopSellData::ItemId); offer != offers.end())
        _buyItem(*offer, count, done);
}

// One request buys the offer once, and each success calls the method again: a count of 3 means
// three requests in a row. When the second is refused, the first stays bought and paid for, and
// `done` gets false.
void ChapterPhase::_buyItem(const ShopSellData& offer, int count, const StepOutcome& done) {
    if (count < 1) return done(true);
    const auto fail = [done] { done(false); };
    const int price = static_cast<int>(offer.Price);
    const auto coin = static_cast<CoinType>(offer.PriceType);
    if (!checkCanPayCost(price, coin, false)) return inNextTurn(fail);

    umengadapter::buy(offer.ItemId, offer.Num, price, "", "", "");
    // The offer is captured as a copy, so it stays usable after the caller's reference is gone.
    const auto take = [=] {
        pay(price, coin);
        addBoughtGoods(offer);
        _buyItem(offer, count - 1, done);
    };
    WebServersShop::buyItem(offer.ItemId, goOnOrHandOver(take, fail));
}

}  // namespace Orvanta
