// Entering a game server, and the player's whole record.
#include "app/platform/analytics/umengadapter.h"
#include "app/platform/channels/PublisherRoleData.h"
#include "app/platform/java/AppActivity.h"
#include "app/platform/services/PushKit.h"
#include "engine/io/FileUtils.h"
#include "player/notices/GlobalObservableCenter.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "record/types/RepairErrorInfo.h"
#include "record/types/RoleHistoryStageData.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersCustom.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/WaitingBattles.h"
#include "server/pending/WaitingChanges.h"
#include "server/record/RecordInPlay.h"
#include "server/record/RecordWatch.h"
#include "server/transport/DeedQueue.h"
#include "server/transport/ServerRequest.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {
namespace {

std::string makeRecordId(const char* kind, const std::string& account) {
    return kind + std::to_string(serverSession().getCurrentServerId()) + "_" + account;
}

// Reads a member of the reply into the player's record, which keeps its value when there is none.
template <class T>
auto into(T GameRecord::*target, const char* key) {
    return [=](const ReplyObject& reply) { reply.read(key, GameRecord::getInstance()->*target); };
}

// When none comes in time the login goes on with the former record: whatever the player does first asks
// again.
void askForNewer(const Done<const std::string&>& done) {
    const auto take = [done](const ServerReply& reply) {
        done(isRecord(reply.body), reply.body);
        if (!isRecord(reply.body)) RecordWatch::getInstance()->noteWrong();
    };
    ServerRequest("getAllRecord", "", {Failure::silent, harmless}, take, take).unseen().send();
}

// Battles that ended before the game was killed. One that stays without an answer goes once more here: what
// it opens may decide where the game begins.
void reportBattles(const std::function<void()>& enter, int tries = 2) {
    using Outcome = WaitingBattles::Outcome;
    WaitingBattles::getInstance()->sendNext([=](Outcome outcome, const ServerReply&) {
        if (outcome == Outcome::noneWaits) return enter();
        askForNewer([=](bool isNewer, const std::string& latest) {
            if (isNewer) takeServerRecord(latest);
            const int triesLeft = outcome == Outcome::waits ? tries - 1 : tries;
            if (!isNewer || triesLeft == 0) return enter();
            reportBattles(enter, triesLeft);
        });
    });
}

// What the server sets back each day.
template <class... Readers>
void refresh(const char* functionName, void (GlobalObservableCenter::*announce)(), Readers... readers) {
    const auto take = [=](bool isOk, const JsonValue& reply, const std::string&) {
        if (!isOk) return;
        (readers(ReplyObject(reply)), ...);
        (GlobalObservableCenter::getInstance()->*announce)();
    };
    WebServersCustom::reqManual(functionName, {}, take, false);
}

}  // namespace

void ServerSession::enterGame(int serverId, const Done<>& done) {
    const auto server = m_loginInfo.servers.find(serverId);
    if (server == m_loginInfo.servers.end()) return done(false);
    m_currentServerId = serverId;
    m_currentServerAddress = server->second.location;
    m_isAway = true;
    CacheWebserversData::getInstance()->load();

    const auto enter = [this, done,
                        carried = WaitingChanges::getInstance()->listForLogin()](const ServerReply& reply) {
        // Without a record the player would go on with that of whoever played before.
        if (!isRecord(reply.body)) return done(false);
        WaitingChanges::getInstance()->settle(carried);
        checkRecordError(reply.body, [this, done](bool isSound, const std::string& sound) {
            if (!isSound) return done(false);
            finishEntering(sound);
            reportBattles([done] { done(true); });
        });
    };
    beginCookies();
    const std::string body =
        JsonCreator::getEnterGameJson(m_account, m_passwordDigest, serverId, m_currentServerAddress);
    ServerRequest("loginServer", body, {Failure::alert, harmless}, enter, [done](const ServerReply&) {
        done(false);
    }).send();
}

void ServerSession::finishEntering(const std::string& record) {
    m_isAway = false;
    takeServerRecord(record);
    useVariantFiles();
    logTovixRoleLogin();
    umengadapter::profileSignIn(m_account, std::to_string(m_currentServerId));
    KF_setNickname(m_account);
    PushKit::getInstance()->setUniqueAlias(getCurrentRecordId());
}

void ServerSession::useVariantFiles() {
    FileUtils& files = FileUtils::instance();
    if (!m_variantPath.empty()) files.removeSearchPath(std::exchange(m_variantPath, ""));
    if (m_DataAb.empty() || m_DataAb.find('/') != std::string::npos) return;
    m_variantPath = "data_" + m_DataAb;
    files.addSearchPath(m_variantPath);
}

// A login may wait for it: it hears of a failure at once.
void ServerSession::checkRecordError(const std::string& record, const Done<const std::string&>& done) {
    std::vector<RepairErrorInfo> errors;
    JsonParser::checkRecordError(record, errors);
    if (errors.empty()) return done(true, record);
    const auto takeMended = [record, done](const ServerReply&) {
        askForNewer([=](bool isNewer, const std::string& latest) { done(true, isNewer ? latest : record); });
    };
    ServerRequest("repair", JsonCreator::getRepairErrorInfoListJson(errors), {Failure::alert, harmless},
                  takeMended, [done](const ServerReply&) { done(false, ""); })
        .send();
}

void ServerSession::loadRecord(const Done<>& done) {
    RecordWatch::getInstance()->ask([done](const RecordWatch::Answer& answer) {
        if (!answer.record.empty()) showNewRecord();
        if (done) done(!answer.record.empty());
    });
}

void ServerSession::leaveGame() {
    ++serverSession().m_visit;
    serverSession().m_isAway = true;
    // Nobody hears its answer: the next record tells the price.
    if (DeedQueue::isBusy()) RecordWatch::getInstance()->noteUnheard();
    RecordWatch::getInstance()->stop();
    DeedQueue::forgetAll();
    WebServerWaitUI::getUI()->forgetAll();
}

int ServerSession::getVisit() {
    return serverSession().m_visit;
}

bool ServerSession::isAway() {
    return serverSession().m_isAway;
}

void ServerSession::getTime(const Done<std::int64_t>& done) {
    if (serverSession().m_currentServerAddress.empty()) return done(false, 0);
    ServerRequest("mopelCheckTime", "", {Failure::silent, harmless}, JsonParser::parseTime, done).send();
}

void ServerSession::checkTimeIsOk(const Done<>& done) {
    getTime([done](bool isOk, std::int64_t serverTime) {
        constexpr double kTolerance = 3600;
        done(isOk && std::abs(now() - static_cast<double>(serverTime)) > kTolerance);
    });
}

void ServerSession::refreshCurCoinRaidTimes() {
    refresh("getCoinRaidTimes", &GlobalObservableCenter::notifyEnterTimesChanged,
            into(&GameRecord::m_SC_CurCoinRaidEnterTimes, "CoinRaidEnterTimes"));
}

void ServerSession::refreshCurExpRaidTimes() {
    refresh("getExpRaidTimes", &GlobalObservableCenter::notifyEnterTimesChanged,
            into(&GameRecord::m_SC_CurExpRaidEnterTimes, "ExpRaidEnterTimes"));
}

void ServerSession::refreshCurHistoryStageEnterTimes() {
    refresh("getHistoryStageEnterTimes", &GlobalObservableCenter::notifyEnterTimesChanged,
            into(&GameRecord::m_roleHistoryDataMap, "roleHistoryDataMap"));
}

void ServerSession::refreshDuelResetTimes() {
    refresh("getDuelResetTimes", &GlobalObservableCenter::notifyResetDuelTimes,
            into(&GameRecord::m_CurPveDuelResetTimes, "curPveDuelResetTimes"));
}

void ServerSession::refreshTowerResetTimes() {
    refresh("towerGetResetTimes", &GlobalObservableCenter::notifyResetTowerTimes,
            into(&GameRecord::m_SC_CurTTStageResetTimes, "curTTStageResetTimes"),
            into(&GameRecord::m_SC_MaxTTStageResetTimes, "maxTTStageResetTimes"));
}

std::string ServerSession::getCurrentRecordId() const {
    return m_recordId.empty() ? getZipRecordIdByOriAccount(m_account) : m_recordId;
}

std::string ServerSession::parseAccountIdFromRecordId(const std::string& recordId) {
    return recordId.substr(recordId.rfind('_') + 1);
}

// A record may have moved between accounts; its id then still names the old one.
void ServerSession::loadRecordIdFromRecordId(const std::string& recordId) {
    const std::size_t accountStart = recordId.rfind('_') + 1;
    m_recordId = accountStart > 0 ? recordId.substr(0, accountStart) + m_account : recordId;
}

std::string getOriRecordIdByOriAccount(const std::string& account) {
    const bool isRecordId = account.find('_') != std::string::npos;
    return isRecordId ? account : makeRecordId("record_", account);
}

std::string getZipRecordIdByOriAccount(const std::string& account) {
    return makeRecordId("zipRecord_", account);
}

}  // namespace Orvanta
