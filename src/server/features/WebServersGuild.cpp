// The guild and its hang-up tasks.
#include "record/types/GuildMemberData.h"
#include "record/types/GuildMiniData.h"
#include "server/features/FeatureRequests.h"

namespace Orvanta {

// The parser's result is what `done` receives, so its type has to match the callback's list.
void WebServers::queryGuildGlobalRank(int index, int count,
                                      const StatusDone<const std::vector<GuildMiniData>&>& done) {
    sendForStatus("searchGuildByRankRange", JsonCreator::getIndexCountJson(index, count), harmless,
                  JsonParser::parseGuildMiniDataVec, done);
}

// Searches by id, whatever the method's name says: the text goes into getIdJson and the request is
// searchGuildById. The reply is still read as a list, with the same parser as the ranking.
void WebServers::queryGuildByName(const std::string& guildId,
                                  const StatusDone<const std::vector<GuildMiniData>&>& done) {
    sendForStatus("searchGuildById", JsonCreator::getIdJson(guildId), harmless,
                  JsonParser::parseGuildMiniDataVec, done);
}

// The name takes the place of the id in getIdIconJson. Nothing is read from the reply, so a caller
// that needs the new guild's data has to ask for it, for instance with getMyGuildInfo.
void WebServers::createGuild(const std::string& name, const std::string& icon, const StatusDone<>& done) {
    sendForStatus("createGuild", JsonCreator::getIdIconJson(name, icon), deed, ignoreBody, done);
}

// Only asks for admission and reports whether the request went through; acceptJoinGuild and
// rejectJoinGuild are the answers to it.
void WebServers::requestJoinGuild(const std::string& guildId, const std::string& message,
                                  const StatusDone<>& done) {
    sendForStatus("requestJoinGuild", JsonCreator::getIdMsgJson(guildId, message), harmless, ignoreBody,
                  done);
}

// Unlike a rejection, this reads the reply: `done` gets the new member's data and can add it to a
// list without loading the guild again.
void WebServers::acceptJoinGuild(const std::string& playerId,
                                 const StatusDone<const GuildMemberData&>& done) {
    sendForStatus("addGuildMember", JsonCreator::getIdJson(playerId), harmless,
                  JsonParser::parseGuildMemberData, done);
}

void WebServers::rejectJoinGuild(const std::string& playerId, const StatusDone<>& done) {
    sendForStatus("rejectJoinGuild", JsonCreator::getIdJson(playerId), harmless, ignoreBody, done);
}

// The reply's body is ignored, so a member list that the caller holds has to be updated by the
// caller.
void WebServers::kickGuildMember(const std::string& memberId, const StatusDone<>& done) {
    sendForStatus("kickGuildMember", JsonCreator::getIdJson(memberId), harmless, ignoreBody, done);
}

// Needs no id and takes nothing over from the reply; clearing guild data that is kept elsewhere
// isn't done here.
void WebServers::exitGuild(const StatusDone<>& done) {
    sendForStatus("exitGuild", "", harmless, ignoreBody, done);
}

void WebServers::changeGuildMemberRole(const std::string& memberId, const std::string& role,
                                       const StatusDone<>& done) {
    sendForStatus("changeGuildRole", JsonCreator::getIdRoleJson(memberId, role), harmless, ignoreBody, done);
}

// The flag travels as a number, 1 for true and 0 for false.
void WebServers::changeBuildBBS(const std::string& notice, bool isOut, const StatusDone<>& done) {
    sendForStatus("changeGuildBBS", JsonCreator::getBBSIsOutJson(notice, isOut ? 1 : 0), harmless, ignoreBody,
                  done);
}

void WebServers::upgradeGuildBuilding(const std::string& buildingId, const StatusDone<>& done) {
    // The same body is read twice: first for the building, whose id has to be passed along, then
    // for the character's properties and power.
    const auto take = [buildingId](const std::string& body) {
        JsonParser::parseUpgradeBuildResult(body, buildingId);
        JsonParser::parseCharPropsAndPower(body);
    };
    sendForStatus("upgradeGuildBuildLevel", JsonCreator::getIdJson(buildingId), deed, take, done);
}

// `done` hears only the outcome; what the parser reads isn't handed to it.
void WebServers::getMyGuildInfo(const StatusDone<>& done) {
    sendForStatus("getMyGuildInfo", "", harmless, JsonParser::parseGetGuildInfoResult, done);
}

void WebServers::guildDonate(int type, const StatusDone<>& done) {
    sendForStatus("guildDonate", JsonCreator::getIntTypeJson(type), deed, JsonParser::parseGuildDonateResult,
                  done);
}

void WebServers::getGuildDonateLog(const StatusDone<>& done) {
    sendForStatus("getGuildDonateLog", "", harmless, JsonParser::parseGetGuildDonateLogResult, done);
}

// The four hang-up requests share one parser, so a change to it affects loading, refreshing,
// taking and claiming alike.
void WebServers::getHangupTask(const StatusDone<>& done) {
    sendForStatus("getHangupTasks", "", harmless, JsonParser::parseHangupTaskResult, done);
}

// A price of 20 is sent as JSON, while 0 or less sends an empty body.
void WebServers::refreshHangupTask(int gold, const StatusDone<>& done) {
    sendForStatus("refreshHangupTasks", gold > 0 ? JsonCreator::getGoldJson(gold) : "", deed,
                  JsonParser::parseHangupTaskResult, done);
}

// Sends the task's index together with the chosen characters.
void WebServers::takeHangupTask(int index, const Texts& characters, const StatusDone<>& done) {
    sendForStatus("takeHangupTask", JsonCreator::getIndexEntJson(index, characters), harmless,
                  JsonParser::parseHangupTaskResult, done);
}

// Marked as a deed, whereas taking a task is marked harmless.
void WebServers::claimHangupTask(int index, const StatusDone<>& done) {
    sendForStatus("claimHangupTask", JsonCreator::getIndexJson(index), deed,
                  JsonParser::parseHangupTaskResult, done);
}

}  // namespace Orvanta
