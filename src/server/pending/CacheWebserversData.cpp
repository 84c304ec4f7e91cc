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
#include "features/characters/skills/SkillUpgradeUtils.h"
#include "record/GameRecord.h"
#include "record/json/DescribeRecord.h"
#include "record/json/JsonCreator.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "server/NetWorkTime.h"
#include "server/ServerSession.h"
#include "server/record/RecordWatch.h"

namespace Orvanta {

template <>
RecordFields<KeptOrder> describe() {
    return {{"product", &KeptOrder::productId},
            {"time", &KeptOrder::time},
            {"isPaid", &KeptOrder::isPaid},
            {"lateSince", &KeptOrder::lateSince}};
}

namespace {

using Way = OperInfo::Way;

constexpr char kChangesFile[] = "cacheWebservers.rd";
// What that one has no kind for.
constexpr char kRestFile[] = "waiting.rd";

std::string currentPlayer() {
    const ServerSession& servers = serverSession();
    return "rd_" + std::to_string(servers.getCurrentServerId()) + "_" + servers.getAccountName();
}

// Of any server.
bool isFileOf(const std::string& player, const std::string& fileName) {
    const std::string_view start = "rd_";
    const std::size_t server = fileName.find('_', start.size());
    return fileName.starts_with(start) && server != std::string::npos &&
           fileName.substr(server) == asFileName("_" + player);
}

bool isLevel(const OperInfo& operation) {
    return operation.type == OPTYPE_SKILL_LEV_UP;
}

bool isPlayTime(const OperInfo& operation) {
    return operation.type == OPTYPE_ANTI_ADDICTION;
}

// The server would take it for the new day's.
bool isPlayTimeOfEarlierDay(const OperInfo& operation) {
    return isPlayTime(operation) && operation.day != getServerDay();
}

bool isUnpaid(const OperInfo& operation) {
    return isLevel(operation) || operation.type == OPTYPE_EQUIP_CHANGE ||
           operation.type == OPTYPE_PET_GEM_SET;
}

// They only ever add something.
bool isUnlocking(const OperInfo& operation) {
    return operation.type == OPTYPE_UNLOCK_MAP || operation.type == OPTYPE_GUIDE_MAP;
}

// As it was sent.
bool contains(const std::vector<OperInfo>& operations, const OperInfo& operation) {
    return std::ranges::any_of(operations, [&](const OperInfo& sent) {
        return sent.number == operation.number && sent.param == operation.param;
    });
}

int findLevel(const OperInfo& bought) {
    const Reply skill(bought.param);
    const CharacterData* owner =
        findRecord(GameRecord::getInstance()->m_characterDataMap, skill.get("id", -1));
    return owner ? owner->getSkillLevelById(skill.get("skillId", "")) : -1;
}

// On a record that may lack it. False when there is nothing left to tell the server.
bool buyAgain(OperInfo& bought) {
    const Reply skill(bought.param);
    const bool hasArrived = bought.way != Way::waits && findLevel(bought) >= bought.level;
    const bool isBought =
        !hasArrived && SkillUpgradeUtils::raiseAgain(skill.get("id", -1), skill.get("skillId", ""));
    if (bought.way == Way::underWay) return true;
    bought.way = Way::waits;
    bought.level = findLevel(bought);
    return isBought;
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
    rest.read("progress", m_progress).read("battles", m_battles).read("orders", m_orders);
    for (BattleReport& battle : m_battles) {
        battle.id = nextNumber();
        battle.isLate = true;
    }
    const auto bodies = rest.get<std::vector<std::string>>("levelUps");
    const auto levels = rest.get<std::vector<int>>("levels");
    for (std::size_t i = 0; i < std::min(bodies.size(), levels.size()); ++i)
        m_operList.push_back(
            {OPTYPE_SKILL_LEV_UP, bodies[i], ++m_lastNumber, getServerDay(), Way::inDoubt, levels[i]});
}

void CacheWebserversData::save() const {
    std::vector<OperInfo> operations = m_operList;
    std::erase_if(operations, [](const OperInfo& operation) { return operation.way != Way::waits; });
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
    for (const OperInfo& operation : m_operList) {
        if (operation.way == Way::waits) continue;
        bodies.push_back(operation.param);
        levels.push_back(operation.level);
    }
    RequestBody rest;
    rest.add("progress", m_progress, "battles", m_battles, "orders", m_orders)
        .add("levelUps", bodies, "levels", levels);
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

// The server counts payments by itself, and may know of one more.
std::map<std::string, int> CacheWebserversData::getCounters() const {
    std::map<std::string, int> counters = m_progress.m_tmpCacheStatisticsMap;
    if (!m_orders.empty() || !RecordWatch::getInstance()->isSure()) counters.erase("statistics_chargeTimes");
    return counters;
}

void CacheWebserversData::insertOper(const std::string& kind, const std::string& body, bool save) {
    m_operList.push_back({kind, body, ++m_lastNumber, getServerDay()});
    if (isLevel(m_operList.back())) m_operList.back().level = findLevel(m_operList.back());
    if (save) this->save();
}

void CacheWebserversData::setOper(const std::string& kind, const std::string& body, bool save) {
    const auto waiting = std::ranges::find(m_operList, kind, &OperInfo::type);
    if (waiting == m_operList.end()) return insertOper(kind, body, save);
    waiting->param = body;
    waiting->day = getServerDay();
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
    return std::ranges::any_of(m_operList, isUnpaid);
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
    std::vector<OperInfo> taken;
    for (OperInfo& operation : m_operList) {
        if (operation.way != Way::waits) continue;
        taken.push_back(operation);
        if (isLevel(operation)) operation.way = Way::underWay;
    }
    if (!taken.empty()) save();
    return taken;
}

void CacheWebserversData::removeOpers(const std::vector<OperInfo>& delivered) {
    std::erase_if(m_operList, [&](const OperInfo& waiting) { return contains(delivered, waiting); });
    save();
}

void CacheWebserversData::noteUndelivered(const std::vector<OperInfo>& sent, Way way) {
    for (OperInfo& operation : m_operList)
        if (isLevel(operation) && contains(sent, operation)) operation.way = way;
    save();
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
    for (OperInfo& operation : m_operList)
        if (!isLevel(operation) || buyAgain(operation)) operations.push_back(operation);
    m_operList = operations;
    save();
}

}  // namespace Orvanta
