/*
 * Reports the player's login, creation, level and logout to the distribution channel as JSON. The
 * functions for these moments hand submit a type code; submit adds the type and the time,
 * logTovixSubmitExtraData fills in the player's present state, and tovixSubmitExtraData logs the
 * result and passes it to the current ThirdPlugin.
 */
#include "app/platform/channels/PublisherRoleData.h"

#include "app/platform/channels/PlayerNames.h"
#include "app/platform/channels/ThirdPlugin.h"
#include "config/LocaleManager.h"
#include "core/text/TextHelpers.h"
#include "record/GameRecord.h"
#include "record/json/bodies/RequestBody.h"
#include "record/types/ServerInfo.h"
#include "server/NetWorkTime.h"
#include "server/ServerSession.h"

namespace Orvanta {
namespace {

using RoleData = std::map<std::string, std::string>;

constexpr const char* kLogin = "1";
constexpr const char* kCreate = "2";
constexpr const char* kLevel = "3";
constexpr const char* kLogout = "4";

// Pads with zeros to at least ten digits: 1234 becomes 0000001234.
std::string timeText(std::int64_t seconds) {
    return createStringFromFormat("%010lld", static_cast<long long>(seconds));
}

void submit(const char* dataType, RoleData data = {}) {
    data["dataType"] = dataType;
    data["role_level_time"] = timeText(NetWorkTime::getTime());
    logTovixSubmitExtraData(data);
}

std::string toJson(const RoleData& data) {
    RequestBody body;
    for (const auto& [key, value] : data) body.add(key.c_str(), value);
    return body.text();
}

}  // namespace

void logTovixRoleLogin() {
    submit(kLogin);
}

void logTovixRoleCreate() {
    submit(kCreate);
}

// Character 42 is reported with the role_id 100042 and its own name, in place of the account and
// the player's name.
void logTovixRoleCreate(const std::string& name, int charInstanceId) {
    submit(kCreate, {{"role_name", name}, {"role_id", "1000" + std::to_string(charInstanceId)}});
}

void logTovixRoleLevel() {
    GameRecord& record = *GameRecord::getInstance();
    if (record.m_reportedTeamLevel == record.m_teamLevel) return;
    // Marked as reported before the data is sent, so further calls at the same team level return
    // above.
    record.m_reportedTeamLevel = record.m_teamLevel;
    submit(kLevel);
}

void logTovixRoleLogout() {
    submit(kLogout);
}

void logTovixSubmitExtraData(RoleData& data) {
    GameRecord& record = *GameRecord::getInstance();
    const ServerSession& servers = serverSession();
    const ServerInfo* server = servers.getCurrentServerInfo();

    for (const char* key : {"profession", "gender", "partyname", "partyrolename", "friendlist"})
        data[key] = localized("id_wu");
    for (const char* key : {"professionid", "partyid", "partyroleid"}) data[key] = "0";
    data["power"] = std::to_string(record.getVisualBattlePoint(true));
    data["vip"] = std::to_string(record.getVipLev());
    // emplace keeps a value that is already there, so the id and name given for a won character
    // survive. The assignments around it overwrite.
    data.emplace("role_id", getNoTovixId(servers.getAccountName()));
    data.emplace("role_name", getNoname(record.getPlayerName()));
    data["role_level"] = std::to_string(record.getUserLevel());
    data["money_num"] = std::to_string(record.m_saveCopper);
    // There may be no current server yet; the id is then 0 and the name unlogin.
    data["server_id"] = server ? std::to_string(server->id) : "0";
    data["server_name"] = server ? server->name : "unlogin";
    data["role_create_time"] = timeText(servers.getCreateRecordTime());
    tovixSubmitExtraData(data);
}

void tovixSubmitExtraData(const RoleData& data) {
    // Accounts stay out of the log.
    RoleData shown = data;
    shown.erase("role_id");
    log("tovixSubmitExtraData:" + toJson(shown));
    ThirdPlugin::getInstance()->submitExtraData(toJson(data));
}

}  // namespace Orvanta
