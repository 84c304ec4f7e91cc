#include "server/pending/CacheWebserversData.h"

#include <algorithm>
#include <filesystem>
#include <ranges>

#include "core/base/FindRecord.h"
#include "core/files/OctetsStream.h"
#include "core/files/ResourceFiles.h"
#include "core/text/TimeTexts.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/io/FileUtils.h"
#include "record/json/JsonCreator.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "server/NetWorkTime.h"
#include "server/ServerSession.h"
#include "server/pending/BoughtLevel.h"

namespace Orvanta {
namespace {

constexpr char kChangesFile[] = "cacheWebservers.rd";
// What that one has no kind for.
constexpr char kRestFile[] = "waiting.rd";

std::string currentPlayer() {
    const ServerSession& servers = serverSession();
    return "rd_" + std::to_string(servers.getCurrentServerId()) + "_" + servers.getAccountName();
}

// Of any server.
bool isFileOf(const std::string& player, const std::string& fileName) {
    const std::string ending = asFileName("_" + player);
    const std::string_view start = "rd_";
    if (!fileName.starts_with(start) || !fileName.ends_with(ending)) return false;
    const std::size_t length = fileName.size() - start.size();
    return length > ending.size() &&
           fileName.substr(start.size(), length - ending.size()).find_first_not_of("-0123456789") ==
               std::string::npos;
}

bool isLevel(const OperInfo& operation) {
    return operation.type == OPTYPE_SKILL_LEV_UP;
}

bool isPlayTime(const OperInfo& operation) {
    return operation.type == OPTYPE_ANTI_ADDICTION;
}

int today() {
    return static_cast<int>(getNetworkTimeAtTotay(0, 0, 0));
}

// The server would take it for the new day's.
bool isPlayTimeOfEarlierDay(const OperInfo& operation) {
    return isPlayTime(operation) && operation.day != today();
}

bool isUnpaid(const OperInfo& operation) {
    return isLevel(operation) || operation.type == OPTYPE_EQUIP_CHANGE ||
           operation.type == OPTYPE_PET_GEM_SET;
}

// They only ever add something.
bool isUnlocking(const OperInfo& operation) {
    return operation.type == OPTYPE_UNLOCK_MAP || operation.type == OPTYPE_GUIDE_MAP;
}

bool contains(const std::vector<OperInfo>& operations, const OperInfo& operation) {
    return std::ranges::count(operations, operation) > 0;
}

// As far as it is whole.
void readOpers(const OctetsStream& stream, std::vector<OperInfo>& operations) {
    try {
        int count = 0;
        for (stream >> count; count > 0; --count) {
            OperInfo operation;
            stream >> operation.type >> operation.param;
            operations.push_back(operation);
        }
    } catch (const StreamEnd&) {
        log("the file of waiting changes is cut off");
    }
}

}  // namespace

std::string CacheWebserversData::fileOfPlayer(const char* ending) const {
    return FileUtils::instance().writablePath() +
           asFileName((m_player.empty() ? currentPlayer() : m_player) + ending);
}

void CacheWebserversData::load() {
    if (std::exchange(m_isSavePosted, false)) save();
    ++m_session;
    m_isNewLogin = true;
    m_player = currentPlayer();
    m_operList.clear();
    m_sentLevels.clear();
    m_progress = {};
    m_orders.clear();
    m_battles.clear();
    m_isVictoryLost = false;
    m_savedRest = "{}";
    loadRest();
    loadOpers();
}

void CacheWebserversData::beginAccount(const std::string& account) {
    namespace fs = std::filesystem;
    std::error_code error;
    std::vector<fs::path> files;
    for (const auto& file : fs::directory_iterator(FileUtils::instance().writablePath(), error))
        for (const char* ending : {kChangesFile, kRestFile})
            if (isFileOf(account + ending, file.path().filename())) files.push_back(file.path());
    for (const fs::path& file : files) fs::remove(file, error);
    load();
    clearOperList();
}

void CacheWebserversData::loadOpers() {
    OctetsStream stream;
    if (!readFile(kChangesFile, stream)) return;
    std::vector<OperInfo> operations;
    readOpers(stream, operations);
    for (const OperInfo& operation : operations) {
        if (operation.type == OPTYPE_UPLOAD_ACH)
            Reply(operation.param).read("achMap", m_progress.m_tmpCacheAchMap);
        else
            insertOper(operation.type, operation.param, false);
    }
    for (OperInfo& operation : m_operList) operation.day = Reply(m_savedRest).get("playTimeDay", 0);
    forgetEarlierDays();
}

void CacheWebserversData::loadRest() {
    OctetsStream stream;
    if (!readFile(kRestFile, stream)) return;
    m_savedRest = stream.octets().bytes();
    const Reply rest(m_savedRest);
    rest.read("statisMap", m_progress.m_tmpCacheStatisticsMap)
        .read("dayMissionMap", m_progress.m_dayMissions)
        .read("dayEnd", m_progress.m_dayEnd)
        .read("nextDay", m_progress.m_nextDay)
        .read("nextDaySince", m_progress.m_nextDaySince)
        .read("battles", m_battles)
        .read("heard", m_progress.m_counters.heard)
        .read("sent", m_progress.m_counters.sent)
        .read("phone", m_progress.m_counters.m_phone)
        .read("reports", m_progress.m_counters.m_lastMark)
        .read("dayHeard", m_progress.m_dayCounts.heard)
        .read("daySent", m_progress.m_dayCounts.sent);
    for (BattleReport& battle : m_battles) {
        battle.id = nextNumber();
        battle.isLate = true;
    }
    const auto orders = rest.get<std::vector<std::string>>("orders");
    auto products = rest.get<std::vector<std::string>>("products");
    products.resize(orders.size());
    for (std::size_t i = 0; i < orders.size(); ++i) m_orders[orders[i]] = {products[i], products[i].empty()};
    for (const std::string& orderId : rest.get<std::vector<std::string>>("toldOrders"))
        m_orders[orderId].isTold = true;
    const auto bodies = rest.get<std::vector<std::string>>("levelUps");
    const auto levels = rest.get<std::vector<int>>("levels");
    for (std::size_t i = 0; i < std::min(bodies.size(), levels.size()); ++i)
        m_sentLevels.push_back({{OPTYPE_SKILL_LEV_UP, bodies[i], ++m_lastNumber}, levels[i], true});
}

void CacheWebserversData::save() const {
    std::vector<OperInfo> operations = m_operList;
    if (!m_progress.m_tmpCacheAchMap.empty())
        operations.push_back({OPTYPE_UPLOAD_ACH, JsonCreator::getAchMapJson(m_progress.m_tmpCacheAchMap)});
    OctetsStream stream;
    stream << static_cast<int>(operations.size());
    for (const OperInfo& operation : operations) stream << operation.type << operation.param;
    writeFile(kChangesFile, stream);
    saveRest();
}

void CacheWebserversData::saveRest() const {
    std::vector<std::string> bodies;
    std::vector<int> levels;
    for (const SentLevel& sent : m_sentLevels) {
        bodies.push_back(sent.operation.param);
        levels.push_back(sent.level);
    }
    std::vector<std::string> orders, products, toldOrders;
    for (const auto& [orderId, order] : m_orders) {
        orders.push_back(orderId);
        products.push_back(order.productId);
        if (order.isTold) toldOrders.push_back(orderId);
    }
    RequestBody rest;
    const ReportedCounters& counters = m_progress.m_counters;
    rest.addUnlessEmpty("statisMap", m_progress.m_tmpCacheStatisticsMap, "heard", counters.heard, "sent",
                        counters.sent)
        .addUnlessEmpty("phone", counters.m_phone, "reports", counters.m_lastMark)
        .addUnlessEmpty("dayMissionMap", m_progress.m_dayMissions, "dayEnd", m_progress.m_dayEnd, "dayHeard",
                        m_progress.m_dayCounts.heard, "daySent", m_progress.m_dayCounts.sent)
        .addUnlessEmpty("nextDay", m_progress.m_nextDay, "nextDaySince", m_progress.m_nextDaySince)
        .addUnlessEmpty("levelUps", bodies, "levels", levels)
        .addUnlessEmpty("battles", m_battles)
        .addUnlessEmpty("orders", orders, "products", products, "toldOrders", toldOrders);
    const auto playTime = std::ranges::find_if(m_operList, isPlayTime);
    if (playTime != m_operList.end()) rest.add("playTimeDay", playTime->day);
    const std::string text = rest.text();
    if (std::exchange(m_savedRest, text) != text) writeFile(kRestFile, OctetsStream(Octets(text)));
}

// On a full disk the next login finds it in the memory, and later it finds room.
void CacheWebserversData::writeFile(const char* ending, const OctetsStream& content) const {
    m_unsaved[fileOfPlayer(ending)] = content;
    std::erase_if(m_unsaved, [](const auto& file) { return file.second.writeToFile(file.first); });
}

bool CacheWebserversData::readFile(const char* ending, OctetsStream& content) const {
    const OctetsStream* unsaved = findRecord(m_unsaved, fileOfPlayer(ending));
    if (unsaved) content = *unsaved;
    return unsaved || content.readFromFile(fileOfPlayer(ending));
}

// Progress comes in many small steps.
void CacheWebserversData::saveInNextTurn() {
    if (std::exchange(m_isSavePosted, true)) return;
    Director::instance().scheduler().runOnMainThread([] {
        CacheWebserversData& waiting = *getInstance();
        if (std::exchange(waiting.m_isSavePosted, false)) waiting.save();
    });
}

WaitingProgress& CacheWebserversData::changeProgress() {
    saveInNextTurn();
    return m_progress;
}

void CacheWebserversData::keepOrder(const std::string& orderId, const KeptOrder& order) {
    m_orders[orderId] = order;
    saveRest();
}

void CacheWebserversData::settleOrder(const std::string& orderId) {
    if (m_orders.erase(orderId) > 0) saveRest();
}

void CacheWebserversData::insertOper(const std::string& kind, const std::string& body, bool save) {
    m_operList.push_back({kind, body, ++m_lastNumber, today()});
    if (save) this->save();
}

void CacheWebserversData::setOper(const std::string& kind, const std::string& body, bool save) {
    const auto waiting = std::ranges::find(m_operList, kind, &OperInfo::type);
    if (waiting == m_operList.end()) return insertOper(kind, body, save);
    waiting->param = body;
    waiting->day = today();
    if (save) this->save();
}

void CacheWebserversData::removeOper(const std::string& kind, const std::string& body) {
    std::erase_if(m_operList,
                  [&](const OperInfo& change) { return change.type == kind && change.param == body; });
    save();
}

void CacheWebserversData::clearOperList() {
    m_operList.clear();
    save();
}

bool CacheWebserversData::hasUnpaidOpers() const {
    return !m_sentLevels.empty() || std::ranges::any_of(m_operList, isUnpaid);
}

void CacheWebserversData::giveUpUnpaidOpers() {
    std::erase_if(m_operList, isUnpaid);
    save();
}

void CacheWebserversData::forgetEarlierDays() {
    std::erase_if(m_operList, isPlayTimeOfEarlierDay);
}

std::vector<OperInfo> CacheWebserversData::takeOpers() {
    forgetEarlierDays();
    if (m_operList.empty()) return {};
    std::vector<OperInfo> taken = m_operList;
    std::erase_if(m_operList, isLevel);
    std::map<std::string, int> later;
    std::vector<SentLevel> levels;
    for (const OperInfo& operation : taken | std::views::reverse | std::views::filter(isLevel)) {
        const BoughtLevel bought(operation.param);
        const int behind = later[std::to_string(bought.characterId) + bought.skillId]++;
        levels.push_back({operation, bought.findLevel() - behind});
    }
    m_sentLevels.insert(m_sentLevels.end(), levels.rbegin(), levels.rend());
    save();
    return taken;
}

void CacheWebserversData::removeOpers(const std::vector<OperInfo>& delivered) {
    std::erase_if(m_operList, [&](const OperInfo& waiting) { return contains(delivered, waiting); });
    std::erase_if(m_sentLevels, [&](const SentLevel& sent) { return contains(delivered, sent.operation); });
    save();
}

void CacheWebserversData::putBackOpers(const std::vector<OperInfo>& refused) {
    std::vector<OperInfo> levels;
    for (const SentLevel& sent : m_sentLevels)
        if (contains(refused, sent.operation)) levels.push_back(sent.operation);
    std::erase_if(m_sentLevels, [&](const SentLevel& sent) { return contains(refused, sent.operation); });
    m_operList.insert(m_operList.begin(), levels.begin(), levels.end());
    save();
}

void CacheWebserversData::leaveInDoubt(const std::vector<OperInfo>& unanswered) {
    for (SentLevel& sent : m_sentLevels) sent.isInDoubt |= contains(unanswered, sent.operation);
}

std::vector<OperInfo> CacheWebserversData::getLoginOpers() const {
    std::vector<OperInfo> operations = m_operList;
    std::erase_if(operations, [](const OperInfo& operation) { return !isUnlocking(operation); });
    return operations;
}

void CacheWebserversData::repeatLevelsAfterLogin() {
    if (std::exchange(m_isNewLogin, false)) repeatLevels();
}

void CacheWebserversData::repeatLevels() {
    std::vector<OperInfo> operations;
    for (const SentLevel& sent : std::exchange(m_sentLevels, {})) {
        const BoughtLevel bought(sent.operation.param);
        const bool hasArrived = bought.findLevel() >= sent.level;
        const bool isRepeated = !hasArrived && bought.buyAgain();
        if (!sent.isInDoubt)
            m_sentLevels.push_back(sent);
        else if (isRepeated)
            operations.push_back(sent.operation);
    }
    for (const OperInfo& operation : m_operList)
        if (!isLevel(operation) || BoughtLevel(operation.param).buyAgain()) operations.push_back(operation);
    m_operList = operations;
    save();
}

}  // namespace Orvanta
