#include "modes/pve/boss/PubBossMgr.h"

#include "app/platform/analytics/umengadapter.h"
#include "battle/actors/entity/EntityObject.h"
#include "config/reading/JsonValues.h"
#include "config/reading/TableFiles.h"
#include "core/base/ClampedNumbers.h"
#include "engine/base/Random.h"
#include "engine/director/Scheduler.h"
#include "features/guild/GuildMgr.h"
#include "features/social/chat/ChatMgr.h"
#include "player/time/secondsUntil.h"
#include "record/PlayerScoped.h"
#include "record/json/JsonCreator.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersBosses.h"
#include "server/functions/WebServersCustom.h"
#include "server/transport/DeedQueue.h"
#include "server/transport/SingleRequest.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

const PlayerScoped kForget([] { PubBossMgr::getInstance()->forgetPlayer(); });

constexpr char kRankTimer[] = "getRankImp";
constexpr char kBroadcastTimer[] = "globalDramaUpdate";
constexpr int kRowsPerPage = 20;
// A page with fewer rows was the last.
constexpr int kLeastFullPage = 10;
constexpr int kBroadcastsPerSecond = 20;
// The two clocks may differ by so many seconds.
constexpr int kColdTimeSlack = 5;
// The rows are stored by their number, which comes from outside.
constexpr int kMostPriceRows = 10000;

bool isSharedBoss(int type) {
    return type == kWorldBoss || type == kGuildBoss;
}

void takeBossRow(std::map<int, PubBossConfigData>& configs, const JsonValue& row) {
    configs[getIntByKey(row, "Id", 0)].load(row);
}

void takePriceRow(std::map<int, PubBossConfigData>& configs, const JsonValue& row) {
    PubBossFightCountCfg price;
    price.load(row);
    if (price.Number < 0 || price.Number >= kMostPriceRows) return;
    std::vector<PubBossFightCountCfg>& prices = configs[price.Id].fightCounts;
    if (price.Number >= std::ssize(prices)) prices.resize(price.Number + 1);
    prices[price.Number] = price;
}

// All guilds tell of their blows in the world's chat, where only the names of the senders travel.
bool concernsPlayer(const HitDamageBroadcastMsg& hit) {
    return hit.bossType != kGuildBoss || GuildMgr::getInstance()->hasMemberNamed(hit.senderName);
}

std::map<int, PubBossStatusData> freshStatuses() {
    std::map<int, PubBossStatusData> statuses;
    statuses[kWorldBoss].stageName = "stage_pubBossB0";
    statuses[kGuildBoss].stageName = "stage_pubBossB1";
    return statuses;
}

}  // namespace

// Runs on the preload thread: the chat adds the manager to its observers itself.
PubBossMgr::PubBossMgr() : m_statusCache(freshStatuses()) {}

PubBossMgr::~PubBossMgr() {
    if (m_observableCount > 0) ChatMgr::getInstance()->RemoveObserver(this);
    Node::scheduler().unscheduleAll(this);
}

void PubBossMgr::forgetPlayer() {
    if (std::exchange(rankPending, 0) > 0) Node::scheduler().unschedule(kRankTimer, this);
    m_statusCache = freshStatuses();
    m_rankCache.clear();
    m_FortSelfGuildRank = -1;
}

void PubBossMgr::loadConfigFromFile() {
    forEachObject(std::string("data/worldBoss/worldBoss.json"),
                  std::bind_front(takeBossRow, std::ref(m_configs)));
    forEachObject(std::string("data/worldBoss/worldBossRefresh.json"),
                  std::bind_front(takePriceRow, std::ref(m_configs)));
}

void PubBossMgr::loadOnlineCfg(const JsonValue& config) {
    if (hasMembers(config, {"worldBossList"}, &JsonValue::IsArray))
        loadStatusCfgList(config["worldBossList"]);
    if (hasMembers(config, {"worldBossRefreshList"}, &JsonValue::IsArray))
        loadFightCountCfgList(config["worldBossRefreshList"]);
}

void PubBossMgr::loadStatusCfgList(const JsonValue& rows) {
    forEachObject(rows, std::bind_front(takeBossRow, std::ref(m_configs)));
}

void PubBossMgr::loadFightCountCfgList(const JsonValue& rows) {
    forEachObject(rows, std::bind_front(takePriceRow, std::ref(m_configs)));
}

PubBossFightCountCfg PubBossMgr::getFightCountCfg(int type) {
    return getCfg(type).getFightCountCfg(getStatusCache(type).times);
}

int PubBossMgr::getFreeFightColdTime(int type) {
    return std::max(secondsUntil(std::int64_t{getStatusCache(type).next_time} + kColdTimeSlack), 0);
}

bool PubBossMgr::isForceFight(int type) {
    return getFreeFightColdTime(type) > 0 && getForceFightCost(type) > 0;
}

bool PubBossMgr::trackingCost(int type) {
    return pay(getForceFightCost(type), getForceFightPriceType(type));
}

bool PubBossMgr::startHit(int type) {
    if (DeedQueue::isBusy()) return false;
    const auto take = [this, type](bool isOk, const std::string& error) {
        notify(&IPubBossObserver::OBS_OnStartHit, type, isOk, error);
        // The guild may have expelled the player.
        if (!isOk && type != kWorldBoss) GuildMgr::getInstance()->refreshMyGuildInfo();
    };
    if (type == kFortBoss)
        WebServersBosses::enterFortStage([take](bool isOk) { take(isOk, ""); });
    else
        WebServersBosses::pubBossStartHit(type, take);
    return true;
}

bool PubBossMgr::hit(int type, int damage) {
    const auto turn = SingleRequest::begin("boss hit");
    if (!turn) {
        notify(&IPubBossObserver::OBS_OnHit, type, false, std::string(kBusy));
        return false;
    }
    const auto take = [=, this](bool isOk, const std::string& error) {
        turn->noteAnswer();
        onHit(type, damage, isOk, error);
    };
    if (type == kFortBoss) {
        const int fort = findStageSession() ? findStageSession()->getCurEnterFortIndex() : 0;
        WebServersBosses::reportFortStageResult(fort, damage, [take](bool isOk) { take(isOk, ""); });
    } else {
        WebServersBosses::pubBossHit(type, damage, take);
    }
    return true;
}

void PubBossMgr::onHit(int type, int damage, bool isOk, const std::string& error) {
    if (isOk && type != kFortBoss) {
        getStatusCache(type).drumbuff = 0;
        getStatusCache(type).hasFought = true;
    }
    notify(&IPubBossObserver::OBS_OnHit, type, isOk, error);
    if (isOk) broadcastHitDamage(type, damage);
}

bool PubBossMgr::getStatus(int type, const std::function<void(bool)>& done) {
    const auto tell = [this, type, done](bool isOk, const std::string& error) {
        notify(&IPubBossObserver::OBS_OnGetStatus, type, isOk, error);
        if (done) done(isOk);
    };
    const auto turn = SingleRequest::begin("boss status");
    if (!turn) {
        tell(false, kBusy);
        return false;
    }
    WebServersBosses::pubBossGetStatus(type, [turn, tell](bool isOk, const std::string& error) {
        turn->noteAnswer();
        tell(isOk, error);
    });
    return true;
}

bool PubBossMgr::buyDrumbuff(int type) {
    if (DeedQueue::isBusy()) {
        notify(&IPubBossObserver::OBS_OnBuyDrumbuff, type, false);
        return false;
    }
    const auto take = [this, type](bool isOk, const JsonValue&, const std::string&) {
        if (isOk) return onDrumbuffBought(type);
        notify(&IPubBossObserver::OBS_OnBuyDrumbuff, type, false);
    };
    WebServersCustom::reqManual("buyPubBossInspire", {{"type", type}}, take, false);
    return true;
}

void PubBossMgr::onDrumbuffBought(int type) {
    const int price = getCfg(type).InspireCost;
    umengadapter::buy(type == kWorldBoss ? "WorldBossBuff" : "GuildRaidBuff", 1, price, "buff", "gold",
                      "bossui");
    pay(price, CoinType::Gold);
    getStatusCache(type).drumbuff = 1;
    notify(&IPubBossObserver::OBS_OnBuyDrumbuff, type, true);
}

bool PubBossMgr::getRank(int type, int count) {
    if (rankPending > 0) return false;
    if (count <= 0) {
        notify(&IPubBossObserver::OBS_OnGetRank, type, false, std::string("no data"));
        return false;
    }
    rankPending = count;
    m_rankCache[type].clear();
    fetchRankPage(type);
    return true;
}

void PubBossMgr::fetchRankPage(int type) {
    const auto take = [this, type](bool isOk, const std::string& error,
                                   const std::vector<PubBossBoardData>& rows) {
        if (isOk)
            takeRankPage(type, rows);
        else
            rankPending = 0;
        notify(&IPubBossObserver::OBS_OnGetRank, type, isOk, error);
    };
    WebServersBosses::pubBossGetRank(type, static_cast<int>(m_rankCache[type].size()),
                                     std::min(rankPending, kRowsPerPage), take);
}

void PubBossMgr::takeRankPage(int type, const std::vector<PubBossBoardData>& rows) {
    for (const PubBossBoardData& row : rows) takeRankRow(type, row);
    const int count = static_cast<int>(rows.size());
    rankPending = count < kLeastFullPage ? 0 : std::max(rankPending - count, 0);
    if (rankPending == 0) return;
    // Spread out, so that the players of a server don't all ask at once.
    const float pause = 1.5f + 2 * static_cast<float>(Random::unit());
    Node::scheduler().schedule([this, type](float) { fetchRankPage(type); }, this, 0, 0, pause, false,
                               kRankTimer);
}

// The ranking moves between two pages, so a player may come twice.
void PubBossMgr::takeRankRow(int type, PubBossBoardData row) {
    std::vector<PubBossBoardData>& ranking = m_rankCache[type];
    if (const auto known = std::ranges::find(ranking, row.id, &PubBossBoardData::id);
        known != ranking.end()) {
        row.rankIndex = known->rankIndex;
        *known = row;
        return;
    }
    row.rankIndex = static_cast<int>(ranking.size());
    if (row.id == serverSession().getAccountName()) getStatusCache(type).rank = row.rankIndex;
    ranking.push_back(row);
}

bool PubBossMgr::applyBossAttr(int type, EntityObject* boss, const NPCEntInfo*) {
    if (!isSharedBoss(type) || !boss) return false;
    const PubBossStatusData& status = getStatusCache(type);
    boss->setHpPropertyByType(EntityProperty::Origin, static_cast<float>(status.hp));
    boss->setAttackPropertyByType(EntityProperty::Origin, static_cast<float>(status.atk));
    boss->setDefencePropertyByType(EntityProperty::Origin, static_cast<float>(status.def));
    boss->setSkillPropertyByType(EntityProperty::Origin, static_cast<float>(status.skill));
    boss->setCurHp(static_cast<float>(status.toldHp));
    return true;
}

void PubBossMgr::resetBossHp(int type) {
    getStatusCache(type).cur_hp = getStatusCache(type).hp;
}

bool PubBossMgr::checkAndFetchGetMailInfo() {
    return checkAndFetchGetMailInfo(kWorldBoss) || checkAndFetchGetMailInfo(kGuildBoss);
}

bool PubBossMgr::checkAndFetchGetMailInfo(int type) {
    PubBossStatusData& status = getStatusCache(type);
    if (!status.hasFought || getCfg(type).isActive()) return false;
    const int nextStart = getCfg(type).getNextStartTime();
    if (std::exchange(status.mailWindowKey, nextStart) == nextStart) return false;
    status.hasFought = false;
    return true;
}

void PubBossMgr::broadcastHitDamage(int type, int damage) {
    if (!isSharedBoss(type) || damage <= 0 || countBroadcast() > kBroadcastsPerSecond) return;
    ChatMgr::getInstance()->sendMessageToWorld(JsonCreator::getCustomDictJson({{"t", type}, {"d", damage}}),
                                               ChatMessageType::PubBossHit, 0);
}

void PubBossMgr::OBS_OnWorldMessage(Text text, ChatMessageType type, const ExtraInfo& sender,
                                    bool isOwnEcho) {
    if (type != ChatMessageType::PubBossHit || isOwnEcho) return;
    JsonDocument body;
    if (!parseJson(text, body) || !body.IsObject()) return;
    const HitDamageBroadcastMsg told{getIntByKey(body, "t", 0), getIntByKey(body, "d", 0), sender.senderName};
    if (told.damage <= 0 || !concernsPlayer(told) || countBroadcast() >= kBroadcastsPerSecond) return;
    if (isSharedBoss(told.bossType)) {
        int& hp = getStatusCache(told.bossType).cur_hp;
        hp = std::max(clampedDifference(hp, told.damage), 0);
    }
    notify(&IPubBossObserver::OBS_OnBroadcastDamage, told);
}

int PubBossMgr::countBroadcast() {
    // A timer that runs already keeps its time.
    Node::scheduler().schedule([this](float) { m_broadcastCount = 0; }, this, 1, kBroadcastTimer);
    return m_broadcastCount++;
}

}  // namespace Orvanta
