/*
 * Keeps the copper tree's prices and chests from the config, and the player's claimed chests,
 * refresh time and last hits from the server. The number of shakes itself lives in GameRecord, and
 * prices and chest claims are worked out from it on each call. Replies are read row by row through
 * readRows(), stored, and only then announced to the observers. A refresh is sent only when the
 * stored time has passed, a claim only when the shakes suffice.
 */
#include "features/shop/offers/CopperTreeMgr.h"

#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "player/time/secondsUntil.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/json/JsonReader.h"
#include "server/functions/WebServersCustom.h"
#include "server/transport/DeedQueue.h"
#include "server/transport/SingleRequest.h"

namespace Orvanta {

namespace {

const PlayerScoped kForget([] { CopperTreeMgr::getInstance()->forgetPlayer(); });

// Each element makes a row, so that the rows keep their numbers. What it lacks stays as in the row before.
template <class Row, class Read>
std::vector<Row> readRows(const JsonValue& object, const char* key, Read read) {
    std::vector<Row> rows;
    const JsonValue* list = JsonReader::find(object, key);
    if (!list || !list->IsArray()) return rows;
    for (const JsonValue& element : list->GetArray())
        rows.push_back(read(element, rows.empty() ? Row() : rows.back()));
    return rows;
}

// Only `times` is carried over from the row before. A chest without rewards gets an empty list,
// not those of its neighbour.
TreeChestCfg readChest(const JsonValue& element, const TreeChestCfg& before) {
    const std::string rewards = JsonReader::getString(element, "rewards", "");
    return {JsonReader::getInt(element, "times", before.times),
            rewards.empty() ? std::vector<std::string>() : splitToStringVector(rewards, ",")};
}

// After a row of 10 gold and 100 copper, an element with only copper 120 becomes 10 gold and 120
// copper.
TreeTransCfg readTrans(const JsonValue& element, const TreeTransCfg& before) {
    return {JsonReader::getInt(element, "gold", before.gold),
            JsonReader::getInt(element, "copper", before.copper)};
}

MoneyHitsData readHit(const JsonValue& element, const MoneyHitsData& before) {
    return {JsonReader::getInt(element, "copper", before.copper),
            JsonReader::getInt(element, "rate", before.rate)};
}

// The element is the bare status, not an object with keys, and nothing is carried over from the
// row before.
int readChestStatus(const JsonValue& element, int) {
    Value status;
    JsonReader::getCustomValue(element, status);
    return status.asInt();
}

// `name` begins the three parameters of its formula.
int byFormula(const std::string& name) {
    // The result is a * base + b: 2, 50 and 10 give 110. The clamped helpers keep large parameters
    // from overflowing.
    const auto part = [&name](const char* ending) { return getWholeParam(name + ending, 1); };
    return clampedSum(clampedProduct(part("_a"), part("_base")), part("_b"));
}

int getShakes() {
    return GameRecord::getInstance()->getSC_CurCopperBuyTimes();
}

}  // namespace

CopperTreeMgr* CopperTreeMgr::getInstance() {
    static CopperTreeMgr instance;
    return &instance;
}

void CopperTreeMgr::loadConfig(const JsonValue& config) {
    m_chestCfgs = readRows<TreeChestCfg>(config, "buy_copper_box", readChest);
    m_transCfgs = readRows<TreeTransCfg>(config, "buy_copper", readTrans);
}

void CopperTreeMgr::loadLastMoneyHits(const JsonValue& reply, JsonAllocator&) {
    m_lastHits = readRows<MoneyHitsData>(reply, "buyList", readHit);
}

// The chest and price tables stay, as they come from the config and not from the player.
void CopperTreeMgr::forgetPlayer() {
    m_chestStatus.clear();
    m_nextRefreshTime = 0;
    m_lastHits.clear();
}

// The index is the number of shakes already made, so row 0 prices the first. Where the table has
// no row the formula steps in; it doesn't use the index, so all those shakes cost the same.
TreeTransCfg CopperTreeMgr::getTrans(int index) const {
    const TreeTransCfg* row = findRecordAt(m_transCfgs, index);
    return row ? *row : TreeTransCfg{byFormula("payCopperCost"), byFormula("payCopperGet")};
}

TreeTransCfg CopperTreeMgr::getOneTrans() const {
    return getTrans(getShakes());
}

// Adds up the next ten shakes one by one, since each may have its own price. After 3 shakes it
// takes indexes 3 to 12; with a table of 8 rows, 3 to 7 come from the table and the other five
// from the formula.
TreeTransCfg CopperTreeMgr::getTenTrans() const {
    TreeTransCfg sum;
    for (int i = 0; i < 10; ++i) {
        const TreeTransCfg next = getTrans(clampedSum(getShakes(), i));
        sum = {clampedSum(sum.gold, next.gold), clampedSum(sum.copper, next.copper)};
    }
    return sum;
}

int CopperTreeMgr::getLastBuyCopper() const {
    int sum = 0;
    for (const MoneyHitsData& hit : m_lastHits) sum = clampedSum(sum, hit.copper);
    // A negative total is reported as 0.
    return std::max(sum, 0);
}

int CopperTreeMgr::getChestBuyTimes(int index) const {
    const TreeChestCfg* chest = findRecordAt(m_chestCfgs, index);
    return chest ? chest->times : -1;
}

// Takes the last row for the largest, so the config must list the chests by rising `times`. With
// no chests it gives 1, not the -1 of getChestBuyTimes().
int CopperTreeMgr::getMaxChestBuyTimes() const {
    return m_chestCfgs.empty() ? 1 : m_chestCfgs.back().times;
}

int CopperTreeMgr::getChestStatus(int index) const {
    const int* status = findRecordAt(m_chestStatus, index);
    // A chest without an entry counts as unclaimed, which also holds for all chests after
    // forgetPlayer().
    return status ? *status : 0;
}

std::vector<std::string> CopperTreeMgr::getChestRewards(int index) const {
    const TreeChestCfg* chest = findRecordAt(m_chestCfgs, index);
    return chest ? chest->rewards : std::vector<std::string>();
}

// Reaching the count exactly is enough: a chest at 5 can be claimed from the fifth shake on, until
// its status leaves 0.
bool CopperTreeMgr::canClaimChest(int index) const {
    const TreeChestCfg* chest = findRecordAt(m_chestCfgs, index);
    return chest && getShakes() >= chest->times && getChestStatus(index) == 0;
}

bool CopperTreeMgr::needRefreshData() const {
    return secondsUntil(m_nextRefreshTime) < 0;
}

bool CopperTreeMgr::reqRefresh() {
    // It is due each second until the answer comes.
    const auto turn = needRefreshData() ? SingleRequest::begin("money tree") : nullptr;
    // Without a turn nothing is sent, and the caller learns it from the result. The callback keeps
    // the turn until the answer is in.
    if (!turn) return false;
    const auto take = [this, turn](bool isOk, const JsonDocument& reply, const std::string&) {
        turn->noteAnswer();
        // The state is stored before the notice, so observers read the new counts. They are told
        // of a failure too, with the old state untouched.
        if (isOk) takeState(reply);
        notify(&ICopperTreeObserver::OBS_OnRefreshBuyCopperData, isOk);
    };
    WebServersCustom::reqManualEx("refreshBuyCopperData", {}, take, false);
    return true;
}

// Returns false without a word while another deed is under way or when there is no such chest; too
// few shakes bring a notice. The claimed flag is looked at in canClaimChest(), not here.
bool CopperTreeMgr::requestClaimChest(int index) {
    if (DeedQueue::isBusy() || !findRecordAt(m_chestCfgs, index)) return false;
    if (getShakes() < getChestBuyTimes(index)) {
        showNotice(localized("id_yqs_buy_count_not_enough"));
        return false;
    }
    WebServersCustom::sendCustomMsg(
        "getBuyCopperChestReward", ValueMap{{"index", index}}, [this, index](bool isOk, const Value&) {
            if (!isOk) return;
            // Grows the list to reach the index and never shrinks it: with one entry and index 3
            // it gets four, the new ones 0 and so unclaimed.
            m_chestStatus.resize(std::max<std::size_t>(m_chestStatus.size(), index + 1));
            m_chestStatus[index] = 1;
            notify(&ICopperTreeObserver::OBS_OnChestOpened, index);
        });
    return true;
}

// Serves both the loaded record and the refresh reply. A record without "box_reward" empties the
// claimed list. Inside it "buy_copper" holds the chest statuses, while the config uses the same
// key for prices.
void CopperTreeMgr::takeState(const JsonValue& record) {
    const JsonValue* chests = JsonReader::find(record, "box_reward");
    m_chestStatus = chests ? readRows<int>(*chests, "buy_copper", readChestStatus) : std::vector<int>();
    GameRecord& player = *GameRecord::getInstance();
    // Both keys fill the same field; "copperBuyTimes" is read last and wins when a record has
    // both.
    for (const char* key : {"curCopperBuyTimes", "copperBuyTimes"})
        JsonReader::getValueByKey(record, key, player.m_SC_CurCopperBuyTimes);
    JsonReader::getValueByKey(record, "maxCopperBuyTimes", player.m_SC_MaxCopperBuyTimes);
    JsonReader::getValueByKey(record, "copperNextFreshTime", m_nextRefreshTime);
}

}  // namespace Orvanta
