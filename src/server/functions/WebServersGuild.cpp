// The guild and its hang-up tasks.
#include "server/functions/WebServersGuild.h"
#include "core/base/FindRecord.h"
#include "features/guild/GuildMgr.h"
#include "record/json/parsers/Reply.h"
#include "record/types/GuildMemberData.h"
#include "record/types/GuildMiniData.h"
#include "record/types/HangupTaskData.h"
#include "server/functions/FeatureRequests.h"

namespace Orvanta {
namespace {

// No player's record has what an officer changes.
Silence shownByGuild(const std::function<bool(const ReplyObject& own)>& isDone) {
    return shownBy("getMyGuildInfo", "", [isDone](const std::string& own) { return isDone(Reply(own)); });
}

// Empty for whoever is no member.
std::string getRole(const ReplyObject& own, const std::string& playerId) {
    return own.object("guild").get(("r:" + playerId).c_str(), "");
}

}  // namespace

void WebServersGuild::queryGuildGlobalRank(int index, int count,
                                           const StatusDone<const std::vector<GuildMiniData>&>& done) {
    sendForStatus("searchGuildByRankRange", JsonCreator::getIndexCountJson(index, count), harmless,
                  JsonParser::parseGuildMiniDataVec, done);
}

void WebServersGuild::queryGuildByName(const std::string& guildId,
                                       const StatusDone<const std::vector<GuildMiniData>&>& done) {
    sendForStatus("searchGuildById", JsonCreator::getIdJson(guildId), harmless,
                  JsonParser::parseGuildMiniDataVec, done);
}

void WebServersGuild::createGuild(const std::string& name, const std::string& icon,
                                  const StatusDone<>& done) {
    sendForStatus("createGuild", JsonCreator::getIdIconJson(name, icon), deed, ignoreBody, done);
}

void WebServersGuild::requestJoinGuild(const std::string& guildId, const std::string& message,
                                       const StatusDone<>& done) {
    sendForStatus("requestJoinGuild", JsonCreator::getIdMsgJson(guildId, message), harmless, ignoreBody,
                  done);
}

void WebServersGuild::acceptJoinGuild(const std::string& playerId,
                                      const StatusDone<const GuildMemberData&>& done) {
    const auto isMember = [=](const ReplyObject& own) { return !getRole(own, playerId).empty(); };
    sendForStatus("addGuildMember", JsonCreator::getIdJson(playerId), shownByGuild(isMember),
                  JsonParser::parseGuildMemberData, done);
}

void WebServersGuild::rejectJoinGuild(const std::string& playerId, const StatusDone<>& done) {
    const auto asksNoMore = [=](const ReplyObject& own) {
        const auto applicants = own.get<std::vector<GuildRequestJoinData>>("req");
        return own.object("guild") &&
               std::ranges::count(applicants, playerId, &GuildRequestJoinData::name) == 0;
    };
    sendForStatus("rejectJoinGuild", JsonCreator::getIdJson(playerId), shownByGuild(asksNoMore), ignoreBody,
                  done);
}

void WebServersGuild::kickGuildMember(const std::string& memberId, const StatusDone<>& done) {
    const auto isGone = [=](const ReplyObject& own) {
        return own.object("guild") && getRole(own, memberId).empty();
    };
    sendForStatus("kickGuildMember", JsonCreator::getIdJson(memberId), shownByGuild(isGone), ignoreBody,
                  done);
}

void WebServersGuild::exitGuild(const StatusDone<>& done) {
    // An answer without the name tells nothing.
    const auto hasNone = [](const ReplyObject& own) { return own.get("name", "unknown").empty(); };
    sendForStatus("exitGuild", "", shownByGuild(hasNone), ignoreBody, done);
}

void WebServersGuild::changeGuildMemberRole(const std::string& memberId, const std::string& role,
                                            const StatusDone<>& done) {
    const auto hasRole = [=](const ReplyObject& own) { return getRole(own, memberId) == role; };
    sendForStatus("changeGuildRole", JsonCreator::getIdRoleJson(memberId, role), shownByGuild(hasRole),
                  ignoreBody, done);
}

void WebServersGuild::changeBuildBBS(const std::string& notice, bool isOut, const StatusDone<>& done) {
    sendForStatus("changeGuildBBS", JsonCreator::getBBSIsOutJson(notice, isOut ? 1 : 0), finalValue,
                  ignoreBody, done);
}

void WebServersGuild::upgradeGuildBuilding(const std::string& buildingId, const StatusDone<>& done) {
    const auto take = [buildingId](const std::string& body) {
        JsonParser::parseUpgradeBuildResult(body, buildingId);
        JsonParser::parseCharPropsAndPower(body);
    };
    const auto isRaised =
        [=, before = GuildMgr::getInstance()->getBuildingData(buildingId).level](const ReplyObject& own) {
            return own.object("guild").get(("b:level:" + buildingId).c_str(), before) > before;
        };
    sendForStatus("upgradeGuildBuildLevel", JsonCreator::getIdJson(buildingId), shownByGuild(isRaised), take,
                  done);
}

void WebServersGuild::getMyGuildInfo(const StatusDone<>& done) {
    sendForStatus("getMyGuildInfo", "", upToDate, JsonParser::parseGetGuildInfoResult, done);
}

void WebServersGuild::guildDonate(int type, const StatusDone<>& done) {
    sendForStatus("guildDonate", JsonCreator::getIntTypeJson(type), deed, JsonParser::parseGuildDonateResult,
                  done);
}

void WebServersGuild::getGuildDonateLog(const StatusDone<>& done) {
    sendForStatus("getGuildDonateLog", "", upToDate, JsonParser::parseGetGuildDonateLogResult, done);
}

void WebServersGuild::getHangupTask(const StatusDone<>& done) {
    sendForStatus("getHangupTasks", "", upToDate, JsonParser::parseHangupTaskResult, done);
}

// The record shows the price, and of a free one nothing.
void WebServersGuild::refreshHangupTask(int gold, const StatusDone<>& done) {
    const auto isRefreshed = [before =
                                  GuildMgr::getInstance()->m_hangupRefreshTime](const std::string& body) {
        JsonParser::parseHangupTaskResult(body);
        return GuildMgr::getInstance()->m_hangupRefreshTime != before;
    };
    sendForStatus("refreshHangupTasks", gold > 0 ? JsonCreator::getGoldJson(gold) : "",
                  gold > 0 ? Silence(deed) : shownBy("getHangupTasks", "", isRefreshed),
                  JsonParser::parseHangupTaskResult, done);
}

void WebServersGuild::takeHangupTask(int index, const Texts& characters, const StatusDone<>& done) {
    const auto isTaken = [index](const std::string& body) {
        JsonParser::parseHangupTaskResult(body);
        const HangupTaskData* task = findRecordAt(GuildMgr::getInstance()->m_hangupTasks, index);
        return task && !task->ent.empty();
    };
    sendForStatus("takeHangupTask", JsonCreator::getIndexEntJson(index, characters),
                  shownBy("getHangupTasks", "", isTaken), JsonParser::parseHangupTaskResult, done);
}

void WebServersGuild::claimHangupTask(int index, const StatusDone<>& done) {
    const auto findStart = [index] {
        const HangupTaskData* task = findRecordAt(GuildMgr::getInstance()->m_hangupTasks, index);
        return task && !task->ent.empty() ? task->time : 0;
    };
    const auto isClaimed = [=, start = findStart()](const std::string& body) {
        JsonParser::parseHangupTaskResult(body);
        return !GuildMgr::getInstance()->m_hangupTasks.empty() && findStart() != start;
    };
    sendForStatus("claimHangupTask", JsonCreator::getIndexJson(index),
                  shownBy("getHangupTasks", "", isClaimed), JsonParser::parseHangupTaskResult, done);
}

}  // namespace Orvanta
