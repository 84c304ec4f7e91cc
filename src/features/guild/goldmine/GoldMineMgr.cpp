#include "features/guild/goldmine/GoldMineMgr.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "features/guild/goldmine/GoldMineStealResultLayer.h"
#include "modes/pvp/ArenaEntry.h"
#include "player/items/RewardNotices.h"
#include "player/money/DeedPrice.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/GuessedIds.h"
#include "record/PlayerScoped.h"
#include "record/UnsentChoice.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "record/json/parsers/ReplyParts.h"
#include "record/types/OfflineOppEntData.h"
#include "server/NetWorkTime.h"
#include "server/functions/WebServersCustom.h"
#include "server/record/RecordWatch.h"
#include "server/record/deed.h"
#include "server/transport/AskedUnseen.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/SingleRequest.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

namespace {

constexpr int kFreshSeconds = 5;
constexpr char kGuard[] = "guard of the gold mines";

const PlayerScoped kForget([] { GoldMineMgr::getInstance()->forgetPlayer(); });

const AsksWithRecord kAsks([] {
    GoldMineMgr& mines = *GoldMineMgr::getInstance();
    if (!mines.isGetMineData("")) return;
    // Those chosen last may not have reached the server.
    mines.reqSelfMineData(true, [&mines](bool isOk) {
        if (isOk) mines.reqUploadDefendDataIfNeed();
    });
});

const UnsentChoice kDefenders([] {
    return [](const FormerIds& former) { GoldMineMgr::getInstance()->followDefenders(former); };
});

bool isFresh(std::int64_t fetchTime) {
    return fetchTime > 0 && NetWorkTime::getTime() < fetchTime + kFreshSeconds;
}

// The reply has the new total. Answers the gain.
int takeCopperGain(const ReplyObject& reply) {
    const std::int64_t before = GameRecord::getInstance()->m_saveCopper;
    takeCopper(reply, "copper");
    return clampToInt(GameRecord::getInstance()->m_saveCopper - before);
}

void takeHarvest(const ReplyObject& reply, const GoldMineLevelCfg& mine) {
    const int gain = takeCopperGain(reply);
    for (const GoldMineExtraReward& extra : mine.extraRewards) awaitUnnamed({extra.reward + ":1"});
    const ReplyObject merged = reply.object("merge_rewards");
    const RewardSummary extras = merged ? JsonParser::mergeReward(merged.json()) : RewardSummary();
    if (gain > 0) OverlapHint::showGetCopper("", gain);
    for (const auto& [itemId, count] : extras) {
        const ItemDataInfo* item = findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, itemId);
        if (!item) continue;
        OverlapHint::checkAndShowGoldMineExtraRewards(localized(item->ItemName));
        OverlapHint::showGetItem("", itemId, count);
    }
}

Silence shownByMines(const std::function<bool(const GoldMineData&)>& isDone) {
    return shownBy("oreInfo", "", [isDone](const std::string& body) {
        GoldMineData own;
        Reply(body).readInto(own);
        return isDone(own);
    });
}

}  // namespace

struct GoldMineMgr::Request {
    using Step = std::function<void(const ReplyObject& reply)>;

    const char* function;
    ValueMap body = {};
    bool isAllowed = true;
    // Of each lane one is under way at a time.
    const char* lane = "gold mines";
    bool isRetried = false;
    // Where the player's record doesn't show it, but the own mines do.
    std::function<bool(const GoldMineData& own)> isDone = nullptr;
    // For a success, and for the one refusal that is an answer of its own.
    Step apply = nullptr;
    const char* refusalCode = "";
    Step applyRefusal = nullptr;
    Callback done = nullptr;
    Callback announce = nullptr;
    // Last: whether the server has answered with either of these.
    std::function<void(bool isAnswered)> conclude = nullptr;
};

GoldMineMgr* GoldMineMgr::getInstance() {
    static GoldMineMgr instance;
    return &instance;
}

void GoldMineMgr::forgetPlayer() {
    static_cast<GoldMineState&>(*this) = GoldMineState();
    m_raid = {};
    m_stealCopper = 0;
}

const GoldMineLevelCfg& GoldMineMgr::getSelfMineLevelCfg(int mineId) const {
    return getMineLevelCfg(mineId, findMine("", mineId).level);
}

int GoldMineMgr::getLeftStealCount() const {
    return std::max(0, clampToInt(std::int64_t{getMaxStealCount()} - m_own.steal_times));
}

bool GoldMineMgr::canUpgrade(int mineId) const {
    const std::vector<Ingredient>& materials = getSelfMineLevelCfg(mineId).upgradeItems;
    return !materials.empty() && isIngredientEnough(materials);
}

bool GoldMineMgr::enoughMoneyForHireMining(int mineId) const {
    return GameRecord::getInstance()->m_saveCopper > getSelfMineLevelCfg(mineId).hirePrice;
}

bool GoldMineMgr::request(const Request& steps) {
    const auto turn = steps.isAllowed ? SingleRequest::begin(steps.lane) : nullptr;
    // A battle's end waits for its report, which is never refused.
    if (!turn && !steps.isRetried) {
        if (steps.done) steps.done(false);
        return false;
    }
    const auto take = [this, steps, turn](bool isOk, const JsonValue& body, Text code) {
        if (turn) turn->noteAnswer();
        if (isOk && steps.apply) steps.apply(ReplyObject(body));
        // The answer may be lost, or show that the mines are others by now.
        if (!isOk) m_ownFetchTime = -1;
        const bool isRefusalAnAnswer = steps.applyRefusal && code == steps.refusalCode;
        if (isRefusalAnAnswer) steps.applyRefusal(ReplyObject(body));
        if (steps.done) steps.done(isOk);
        if (steps.announce) steps.announce(isOk);
        if (steps.conclude) steps.conclude(isOk || isRefusalAnAnswer);
    };
    std::optional<Silence> silence;
    if (steps.isDone) silence = shownByMines(steps.isDone);
    WebServersCustom::reqManual(steps.function, steps.body, take, steps.isRetried, silence);
    return true;
}

GoldMineMgr::Callback GoldMineMgr::tellingStatus(int mineId) {
    return [=, this](bool isOk) { notify(&IGoldMineObserver::OBS_OnGoldMineStatusChanged, isOk, mineId); };
}

// A win that didn't count is no victory.
GoldMineMgr::Callback GoldMineMgr::concludingRaid(bool isWin) {
    return [=, this](bool isAnswered) {
        isAnswered || !isWin ? showStealReportResultLayer(isWin) : static_cast<void>(comeBackFromPvpResult());
    };
}

bool GoldMineMgr::reqSelfMineData(bool isForced, const Callback& done) {
    const auto apply = [this](const ReplyObject& reply) {
        // Chosen, and not uploaded yet.
        const auto chosen = isDefendChanged() ? std::optional(m_own.guard) : std::nullopt;
        reply.readInto(m_own);
        m_uploadedGuard = m_own.guard;
        if (chosen) m_own.guard = *chosen;
        m_ownFetchTime = NetWorkTime::getTime();
    };
    const auto announce = [this](bool isOk) {
        notify(&IGoldMineObserver::OBS_OnGoldMineRefreshData, isOk, std::string());
    };
    return request({.function = "oreInfo",
                    .isAllowed = isForced || !isFresh(m_ownFetchTime),
                    .apply = apply,
                    .done = done,
                    .announce = announce});
}

bool GoldMineMgr::reqOnlineMineData(Text userId, const Callback& done) {
    const auto apply = [=, this](const ReplyObject& reply) {
        GoldMineOnlineData& other = m_others[userId];
        reply.readInto(other);
        other.userId = userId;
        other.fetchTime = NetWorkTime::getTime();
    };
    const auto announce = [=, this](bool isOk) {
        notify(&IGoldMineObserver::OBS_OnGoldMineRefreshData, isOk, userId);
    };
    const GoldMineOnlineData* known = findRecord(m_others, userId);
    return request({.function = "oreInfo",
                    .body = {{"user_id", userId}},
                    .isAllowed = !isSelf(userId) && !(known && isFresh(known->fetchTime)),
                    .apply = apply,
                    .done = done,
                    .announce = announce});
}

bool GoldMineMgr::reqUpgrade(int mineId, const Callback& done) {
    // What the game has asked by itself may tell the new level first.
    const auto apply = [=, this, level = findMine("", mineId).level,
                        materials = getSelfMineLevelCfg(mineId).upgradeItems](const ReplyObject&) {
        reduceIngredient(materials);
        m_own.info[mineId].level = level + 1;
    };
    const auto announce = [=, this](bool isOk) {
        notify(&IGoldMineObserver::OBS_OnGoldMineUpgrade, isOk, mineId);
    };
    return request({.function = "oreUpgrade",
                    .body = {{"ore_id", mineId}},
                    .isAllowed = canUpgrade(mineId),
                    .apply = apply,
                    .done = done,
                    .announce = announce});
}

bool GoldMineMgr::reqMiningBySelf(int mineId, const Callback& done) {
    const auto hasWorker = [=](const GoldMineData& own) {
        const GoldMineMineData* mine = findRecord(own.info, mineId);
        return mine && !isIdle(*mine);
    };
    return request({.function = "oreMining",
                    .body = {{"ore_id", mineId}},
                    .isAllowed = canMining(mineId),
                    .isDone = hasWorker,
                    .apply = [=, this](const ReplyObject& reply) { takeOwnMine(reply, mineId); },
                    .done = done,
                    .announce = tellingStatus(mineId)});
}

bool GoldMineMgr::reqMiningByHire(int mineId, Text userId, const Callback& done) {
    const DeedPrice price(getSelfMineLevelCfg(mineId).hirePrice, CoinType::Copper);
    const auto apply = [=, this](const ReplyObject& reply) {
        takeOwnMine(reply, mineId);
        takeCopper(reply, "copper");
        price.take();
    };
    return request({.function = "oreHireMining",
                    .body = {{"ore_id", mineId}, {"user_id", userId}},
                    .isAllowed = enoughMoneyForHireMining(mineId),
                    .apply = apply,
                    .done = done,
                    .announce = tellingStatus(mineId)});
}

bool GoldMineMgr::reqClaim(int mineId) {
    const auto apply = [=, this](const ReplyObject& reply) {
        takeOwnMine(reply, mineId);
        takeHarvest(reply, getSelfMineLevelCfg(mineId));
    };
    return request({.function = "oreHarvest",
                    .body = {{"ore_id", mineId}},
                    .isAllowed = canClaim(mineId),
                    .apply = apply,
                    .announce = tellingStatus(mineId)});
}

bool GoldMineMgr::reqLog() {
    return request(
        {.function = "oreStealLog",
         .lane = "log of the gold mines",
         .apply = [this](const ReplyObject& reply) { reply.read("steal_log", m_log); },
         .announce = [this](bool isOk) { notify(&IGoldMineObserver::OBS_OnGoldMineLogChanged, isOk); }});
}

bool GoldMineMgr::reqUploadDefendDataIfNeed() {
    ValueList ids;
    for (const GoldMineDefendData& slot : m_own.guard) ids.emplace_back(slot.ch_id);
    const auto undoFailure = [this, before = m_uploadedGuard](bool isOk) {
        if (!isOk) m_uploadedGuard = before;
    };
    if (SingleRequest::isUnderWay(kGuard) || !isDefendChanged()) return false;
    // The server may know a new hero by another id.
    const auto isGuess = [](const Value& id) { return GuessedIds::getInstance()->contains(id.asInt()); };
    if (std::ranges::any_of(ids, isGuess)) {
        RecordWatch::getInstance()->ask([this](const RecordWatch::Answer& answer) {
            if (!answer.record.empty()) reqUploadDefendDataIfNeed();
        });
        return true;
    }
    m_uploadedGuard = m_own.guard;
    // A raid may begin meanwhile.
    const AskedUnseen nobodyWaits;
    return request(
        {.function = "oreGuard", .body = {{"guard_list", ids}}, .lane = kGuard, .done = undoFailure});
}

bool GoldMineMgr::reqMiningByPillage(int mineId, Text userId, const Callback& done) {
    const auto fight = [=, this](const ReplyObject& reply) {
        beginRaid(reply, {.isPillage = true, .target = userId, .mineId = mineId});
    };
    return request({.function = "oreImpressMining",
                    .body = {{"ore_id", mineId}, {"user_id", userId}},
                    .apply = fight,
                    .done = done,
                    .announce = tellingStatus(mineId)});
}

bool GoldMineMgr::reqSteal(Text userId, int mineId) {
    const auto fight = [=, this](const ReplyObject& reply) {
        takeStealCount(reply);
        beginRaid(reply, {.isPillage = false, .target = userId, .mineId = mineId});
    };
    const auto lookAgain = [=, this](bool isAnswered) {
        if (isAnswered) return;
        m_others[userId].fetchTime = 0;
        reqOnlineMineData(userId, nullptr);
    };
    // Where guards stand, it costs one of the day's raids and brings nothing yet.
    const auto isCounted = [before = m_own.steal_times](const GoldMineData& own) {
        return own.steal_times > before;
    };
    return request({.function = "oreSteal",
                    .body = {{"user_id", userId}, {"ore_id", mineId}, {"user_name", findName(userId)}},
                    .isDone = isCounted,
                    .apply = [=, this](const ReplyObject& reply) { takeSteal(reply, userId, mineId); },
                    .refusalCode = ReturnCodes::RET_ORE_STEAL_GUARDING,
                    .applyRefusal = fight,
                    .announce = tellingStatus(mineId),
                    .conclude = lookAgain});
}

bool GoldMineMgr::reqMiningPillageReport(int mineId, Text userId, bool isWin, const Callback& done) {
    const auto apply = [=, this](const ReplyObject& reply) {
        takeOwnMine(reply, mineId);
        if (!reply.object("ore_info") && !isWin) m_own.info[mineId].impress.insert(userId);
    };
    return request({.function = "oreImpressMiningReport",
                    .body = {{"ore_id", mineId}, {"user_id", userId}, {"is_win", isWin ? 1 : 0}},
                    .isRetried = true,
                    .apply = apply,
                    .done = done,
                    .announce = tellingStatus(mineId),
                    .conclude = concludingRaid(isWin)});
}

bool GoldMineMgr::reqStealReport(Text userId, int mineId, bool isWin, const Callback& done) {
    const auto findHarvested = [=, this](const ReplyObject& reply) { reply.read("ore", m_others[userId]); };
    m_stealCopper = 0;
    return request({.function = "oreGetStealReward",
                    .body = {{"ore_id", mineId},
                             {"user_id", userId},
                             {"user_name", findName(userId)},
                             {"is_win", isWin ? 1 : 0}},
                    .isRetried = true,
                    .apply = [=, this](const ReplyObject& reply) { takeSteal(reply, userId, mineId); },
                    .refusalCode = ReturnCodes::RET_ORE_STEAL_BE_CLAIMED,
                    .applyRefusal = findHarvested,
                    .done = done,
                    .announce = tellingStatus(mineId),
                    .conclude = concludingRaid(isWin)});
}

std::optional<BattleReport> GoldMineMgr::describeWin() {
    if (!m_raid.isPending) return std::nullopt;
    ValueMap body{{"ore_id", m_raid.mineId}, {"user_id", m_raid.target}, {"is_win", 1}};
    if (!m_raid.isPillage) body["user_name"] = findName(m_raid.target);
    return BattleReport{.function = m_raid.isPillage ? "oreImpressMiningReport" : "oreGetStealReward",
                        .body = JsonCreator::getCustomDictJson(body)};
}

bool GoldMineMgr::handleInbreakPvpShowResuilt(bool isWin) {
    if (!m_raid.isPending) return false;
    if (m_raid.isPillage)
        reqMiningPillageReport(m_raid.mineId, m_raid.target, isWin, nullptr);
    else
        reqStealReport(m_raid.target, m_raid.mineId, isWin, nullptr);
    return true;
}

bool GoldMineMgr::comeBackFromPvpResult() {
    if (!m_raid.isPending) return false;
    MainTownScene::jumpToThisSceneAndShowGoldMineUI(m_raid.isPillage ? "" : m_raid.target);
    clearPvpFightingState();
    return true;
}

void GoldMineMgr::showStealReportResultLayer(bool isWin) {
    GameFrame* battle = GameFrame::s_pCurFrame;
    if (!battle) return;
    if (!isWin) return battle->showNormalFailLayer(false, m_raid.isPillage ? "goldPillage" : "goldSteal");
    if (m_raid.isPillage) m_stealCopper = 0;
    ModuleUI::addModuleUI(GoldMineStealResultLayer::create());
}

void GoldMineMgr::takeOwnMine(const ReplyObject& reply, int mineId) {
    if (const ReplyObject mine = reply.object("ore_info")) mine.readInto(m_own.info[mineId]);
}

void GoldMineMgr::takeStealCount(const ReplyObject& reply) {
    reply.read("steal_times", m_own.steal_times).read("last_fresh_steal_time", m_own.last_fresh_steal_time);
}

void GoldMineMgr::takeSteal(const ReplyObject& reply, Text userId, int mineId) {
    takeStealCount(reply);
    if (GoldMineData* victim = findPlayer(userId)) reply.read("info", victim->info[mineId]);
    m_stealCopper = takeCopperGain(reply);
    if (m_stealCopper > 0) OverlapHint::showGetCopper("", m_stealCopper);
}

void GoldMineMgr::beginRaid(const ReplyObject& reply, const Raid& raid) {
    std::map<int, OfflineOppEntData> defenders;
    JsonParser::getPvpOppCharMap(reply.json(), "entDataMap", defenders);
    m_raid = raid;
    m_raid.isPending = canEnterArena();
    enterArenaFight(raid.target, findName(raid.target), defenders);
}

}  // namespace Orvanta
