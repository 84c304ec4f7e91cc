/*
 * Sends the player's soul requests to the server and brings the answers into the local record. A
 * success first runs the request's take, which changes the record, and then its tell, which
 * notifies the observers, so they see the new state. Deeds such as upgrades go through sendDeed,
 * which refuses while DeedQueue is busy; the refresh and the fight report call send directly. A
 * pillage spans several calls: reqPillage notes the soul, handleSoulPillageShowResuilt reports the
 * result, and comeBackFromPvpResult forgets the soul on the way to town.
 */
#include "features/companions/souls/SoulMgr.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "battle/world/scene/GameFrame.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/windows/FrontWindow.h"
#include "features/companions/souls/ui/SoulPillageResultLayer.h"
#include "modes/pvp/ArenaEntry.h"
#include "player/items/RewardNotices.h"
#include "player/money/DeedPrice.h"
#include "player/money/Payment.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/ReplyParts.h"
#include "record/types/OfflineOppEntData.h"
#include "server/functions/WebServersArena.h"
#include "server/functions/WebServersCustom.h"
#include "server/pending/BattleRules.h"
#include "server/record/RecordWatch.h"
#include "server/record/deed.h"
#include "server/transport/DeedQueue.h"
#include "server/transport/SingleRequest.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

namespace {

const PlayerScoped kForget([] { SoulMgr::getInstance()->forgetPlayer(); });

// A reply without merge_rewards gives an empty map, for which mergeAndShowRewards shows no hint.
std::map<std::string, int> mergeRewards(const ReplyObject& reply) {
    const ReplyObject rewards = reply.object("merge_rewards");
    return rewards ? JsonParser::mergeReward(rewards.json()) : RewardSummary();
}

void mergeAndShowRewards(const ReplyObject& reply) {
    if (const auto gains = mergeRewards(reply); !gains.empty()) OverlapHint::showGetItems("", gains);
}

ValueMap describePillage(int soulId, int result) {
    return {{"soul_id", soulId}, {"result", result}};
}

// After a fight its soul has other targets.
Silence shownByTargets(const BattleReport& report) {
    // The soul is read back from the report's own body, under the key that describePillage wrote.
    // The fight counts as arrived when no target of that soul bears the opponent's name any more.
    return shownBy("soulOpen", "", [report](const std::string& answer) {
        auto pillage = Reply(answer).get<SoulPillageData>("pillage");
        return std::ranges::count(pillage.targets[Reply(report.body).get("soul_id", 0)], report.opponent,
                                  &SoulPillageTargetMiniData::playerName) == 0;
    });
}

// An answer without a summon part proves nothing and gives false; only a summon whose rewards are
// empty gives true.
bool hasNoRewards(const std::string& souls) {
    const Reply reply(souls);
    const ReplyObject summon = reply.object("summon");
    return summon && summon.get<std::map<std::string, int>>("rewards").empty();
}

// The key is the function name that describeWin puts into its report, so the two must change
// together.
const BattleRules::Rows kBattles{{"soulPillageReport", {.arrival = shownByTargets}}};

}  // namespace

SoulMgr* SoulMgr::getInstance() {
    static SoulMgr instance;
    return &instance;
}

void SoulMgr::forgetPlayer() {
    forgetRecord();
    m_pillageRewards.clear();
    m_pillagedSoulId.reset();
}

// A refusal because another refresh is under way doesn't call done. When the data is already
// there, done runs before this returns and the observers aren't told; after a real request done
// runs first and the observers follow.
bool SoulMgr::reqRefreshData(const std::function<void(bool)>& done) {
    constexpr char kName[] = "souls";
    if (SingleRequest::isUnderWay(kName)) return false;
    if (!needRefreshData() && hasPillageData()) {
        if (done) done(true);
        return true;
    }
    const auto tell = [this, turn = SingleRequest::begin(kName), done](bool isOk) {
        turn->noteAnswer();
        if (done) done(isOk);
        notify(&ISoulObserver::OBS_OnSoulRefreshData, isOk);
    };
    send({.function = "soulOpen",
          .take = [this](const ReplyObject& reply) { loadSoulRecord(reply.json()); },
          .tell = tell});
    return true;
}

bool SoulMgr::reqUpgradeLevel(int soulId) {
    if (!canUpgradeLevel(soulId)) return false;
    const auto take = [=, this](const ReplyObject& reply) {
        // The row is looked up again when the answer comes, as the record may have changed since
        // the request. Without a row nothing is taken, but the observers still hear of the
        // success.
        if (!getCurLevelCfg(soulId).exists()) return;
        takeGrowth(soulId, getCurLevelCfg(soulId), reply);
        // Read after takeGrowth, so this level has the last word over the one in the reply's soul.
        // Read earlier, it would make getCurLevelCfg give the price of the next step instead of
        // the one just made.
        reply.read("level", m_souls[soulId].level);
    };
    const auto tell = [=, this](bool isOk) { notify(&ISoulObserver::OBS_OnSoulLevelChanged, soulId, isOk); };
    return sendDeed(
        {.function = "soulUpgrade", .parameters = {{"soul_id", soulId}}, .take = take, .tell = tell});
}

bool SoulMgr::reqUpgradeAdvanceLevel(int soulId) {
    if (!canUpgradeAdvanceLevel(soulId)) return false;
    const auto take = [=, this](const ReplyObject& reply) {
        if (getCurAdvanceCfg(soulId).exists()) takeGrowth(soulId, getCurAdvanceCfg(soulId), reply);
    };
    const auto tell = [=, this](bool isOk) {
        notify(&ISoulObserver::OBS_OnSoulAdvanceLevelChanged, soulId, isOk);
    };
    return sendDeed(
        {.function = "soulAdvanced", .parameters = {{"soul_id", soulId}}, .take = take, .tell = tell});
}

bool SoulMgr::reqEquipSoul(int soulId, int charInstanceId) {
    if (!isCanEquipSoul(soulId, charInstanceId)) return false;
    // The reply isn't read; the character that was asked for is entered as the carrier.
    const auto take = [=, this](const ReplyObject&) { m_souls[soulId].charInstanceId = charInstanceId; };
    const auto tell = [=, this](bool isOk) { notify(&ISoulObserver::OBS_OnSoulEquipChanged, soulId, isOk); };
    return sendDeed({.function = "soulAttach",
                     .parameters = {{"soul_id", soulId}, {"ch_id", charInstanceId}},
                     .take = take,
                     .tell = tell});
}

bool SoulMgr::reqLight() {
    // Either means of payment is enough. The request doesn't say which one is used; takeSummon
    // finds that out from the reply.
    if (!isMoneyEnoughForLight() && !isStarCoinEnoughForLight()) return false;
    const auto take = [this](const ReplyObject& reply) { takeSummon(reply); };
    const auto tell = [this](bool isOk) { notify(&ISoulObserver::OBS_OnSoulLightChanged, isOk); };
    return sendDeed({.function = "soulSummon", .take = take, .tell = tell});
}

bool SoulMgr::reqClaimLightRewards() {
    // Besides sparing a useless request, this gives hasNoRewards its meaning: there were rewards
    // before, so an empty list afterwards shows that the claim has arrived.
    if (m_summon.rewards.empty()) return false;
    const auto take = [this](const ReplyObject& reply) { takeClaim(reply); };
    const auto tell = [this](bool isOk) { notify(&ISoulObserver::OBS_OnSoulLightRewardsClaimed, isOk); };
    return sendDeed({.function = "soulClaimSummonReward",
                     .take = take,
                     .tell = tell,
                     .silence = shownBy("soulOpen", "", hasNoRewards)});
}

bool SoulMgr::reqDecompose(int soulId, int count) {
    if (!canDecompose(soulId, count)) return false;
    // Fixed before sending, so the material taken off the record is the one named in the request,
    // even if the tables are reloaded meanwhile.
    const std::string material = getDecomposeId(soulId);
    const auto take = [=](const ReplyObject& reply) {
        GameRecord::getInstance()->addMaterials(material, -count);
        mergeAndShowRewards(reply);
    };
    const auto tell = [=, this](bool isOk) {
        notify(&ISoulObserver::OBS_OnSoulDecomposeChanged, soulId, isOk);
    };
    return sendDeed({.function = "soulDecompose",
                     .parameters = {{"soul", soulId}, {"item_id", material}, {"num", count}},
                     .take = take,
                     .tell = tell});
}

// True means only that the server has been asked. The fight begins in the callback, which holds
// its own copy of the target, so the list of targets may change while the answer is awaited.
bool SoulMgr::reqPillage(int soulId, const SoulPillageTargetMiniData& target) {
    if (DeedQueue::isBusy() || getPillageCount() < 1 || !canEnterArena()) return false;
    const auto fight = [=, this](bool isOk, const WebServersArena::OppTeam& team) {
        // Checked again, since entering may have become impossible while the answer was under way.
        // The soul is noted only after this, so a refused fight leaves nothing for describeWin or
        // comeBackFromPvpResult.
        if (!isOk || !canEnterArena()) return;
        m_pillagedSoulId = soulId;
        enterArenaFight(target.recordId, target.playerName, team);
    };
    WebServersArena::soulPillage(soulId, target.recordId, ifStillHere(fight));
    return true;
}

bool SoulMgr::reqPillageReport(int soulId, int result) {
    // The spoils of an earlier win go before the sending, so a report that fails leaves none
    // behind.
    m_pillageRewards.clear();
    // The battle's end waits for it, so it is never refused.
    send({.function = "soulPillageReport",
          .parameters = describePillage(soulId, result),
          .take = [=, this](const ReplyObject& reply) { takePillageReport(soulId, reply); },
          .tell =
              [=, this](bool isOk) {
                  notify(&ISoulObserver::OBS_OnSoulPillageReport, soulId, isOk);
                  // Without an answer nobody knows the spoils, or whether there are any.
                  if (!isOk && result != 0 && comeBackFromPvpResult()) return;
                  // Reached by every loss, by a win that was answered, and by an unanswered win
                  // when no pillaged soul is noted and there is thus no town to return to.
                  showPillageResult(result);
              },
          .isRetrying = true});
    return true;
}

void SoulMgr::showPillageResult(int result) {
    if (result != 0)
        ModuleUI::addModuleUI(SoulPillageResultLayer::create(true));
    else if (GameFrame::s_pCurFrame)
        GameFrame::s_pCurFrame->showNormalFailLayer(false, "soulPillage");
}

// The result is fixed at 1, as only wins are described. The body comes from describePillage, as do
// the parameters of reqPillageReport, so both name the same fields.
std::optional<BattleReport> SoulMgr::describeWin() const {
    if (!m_pillagedSoulId) return std::nullopt;
    return BattleReport{.function = "soulPillageReport",
                        .body = JsonCreator::getCustomDictJson(describePillage(*m_pillagedSoulId, 1))};
}

bool SoulMgr::handleSoulPillageShowResuilt(bool isWin) {
    if (!m_pillagedSoulId) return false;
    reqPillageReport(*m_pillagedSoulId, isWin ? 1 : 0);
    return true;
}

bool SoulMgr::comeBackFromPvpResult() {
    if (!m_pillagedSoulId) return false;
    // The jump needs the soul's id, so the state is cleared after it. A second call then finds no
    // soul and answers false.
    MainTownScene::jumpToThisSceneAndShowSoulPillageUI(*m_pillagedSoulId);
    clearPvpFightingState();
    return true;
}

bool SoulMgr::sendDeed(const Request& request) {
    if (DeedQueue::isBusy()) return false;
    send(request);
    return true;
}

void SoulMgr::send(const Request& request) {
    // The closure holds a copy of the request, because the caller's is usually a temporary that is
    // gone when the answer comes.
    const auto finish = [request](bool isOk, const JsonValue& reply, const std::string&) {
        if (isOk) request.take(ReplyObject(reply));
        request.tell(isOk);
    };
    WebServersCustom::reqManual(request.function, request.parameters, finish, request.isRetrying,
                                request.silence);
}

// The price comes from the table row, not from the reply. The step refers to a row of the tables
// and not to the soul, so it stays valid when the soul is overwritten.
void SoulMgr::takeGrowth(int soulId, const SoulStepCfg& step, const ReplyObject& reply) {
    reduceIngredient(step.items);
    pay(step.cost, CoinType::Copper);
    reply.read("soul", m_souls[soulId]);
    takeGoldAndCopper(reply);
}

void SoulMgr::takeSummon(const ReplyObject& reply) {
    // The row and the number of star coins must be read before the reply changes them: the row
    // belongs to the light from which the summon was made.
    const SoulLightCfg row = getLightCfg(m_summon.lights);
    const int starCoins = getStarCoin();
    const int lights = std::exchange(m_summon.lights, reply.get("lights", 0));
    const auto gains = reply.get<std::map<std::string, int>>("reward");
    // Gains are added to the rewards that still wait for a claim: 3 waiting and 2 gained make 5.
    for (const auto& [itemId, count] : gains)
        m_summon.rewards[itemId] = clampedSum(m_summon.rewards[itemId], count);
    GameRecord::getInstance()->setMaterialCount(kStarCoin, reply.get("star_coin", 0));
    // An unchanged number of star coins means that gold was paid. With 5 before and 5 in the reply
    // the price is the row's cost2; with 5 before and 4 after it is 0.
    const DeedPrice price(getStarCoin() == starCoins ? row.cost2 : 0, CoinType::Gold);
    takeGold(reply, "gold");
    price.take();
    // The summon has failed only if it neither moved the light nor gave a reward; one of them is
    // enough to keep the hint away.
    if (m_summon.lights == lights && gains.empty())
        OverlapHint::showGetText(localized("id_soul_summon_failed"), 1);
}

void SoulMgr::takeClaim(const ReplyObject& reply) {
    // Must come before the next line, which empties the rewards that this loop walks through.
    for (const auto& [itemId, count] : m_summon.rewards) awaitUnnamed({itemId + ":1"});
    m_summon = {.lights = reply.get("lights", 0)};
    mergeAndShowRewards(reply);
}

void SoulMgr::takePillageReport(int soulId, const ReplyObject& reply) {
    m_pillageRewards = mergeRewards(reply);
    // Nobody else knows what the spoils are.
    RecordWatch::getInstance()->noteOld();
    const JsonValue* targets = JsonReader::find(reply.json(), "pillage");
    // A missing or empty list keeps the targets that the soul had.
    if (targets && targets->IsArray() && !targets->Empty())
        JsonReader::getVectorValue(*targets, m_pillage.targets[soulId]);
    reply.read("times", m_pillage.times).read("fresh_time", m_pillage.freshTime);
}

}  // namespace Orvanta
