/*
 * Keeps the local picture of the player's guild: members by id, join requests, buildings and the
 * master. An empty member map stands for having no guild, so the player's getters test it before
 * ensureSelf, which would otherwise insert a record and make the map look filled. markLoaded
 * renews the player's own name and starts the age that getLastDiffTime reports, and emptyGuild
 * sets both back.
 */
#include "features/guild/OwnGuild.h"

#include "app/platform/channels/PlayerNames.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "engine/base/Clock.h"
#include "features/guild/GuildTables.h"
#include "record/GameRecord.h"
#include "server/ServerSession.h"

namespace Orvanta {

const GuildMemberData* OwnGuild::getMemberData(const std::string& id) const {
    return findRecord(m_memberMap, id);
}

bool OwnGuild::hasMemberNamed(const std::string& name) const {
    return std::ranges::any_of(m_memberMap, [&](const auto& entry) { return entry.second.name == name; });
}

std::string OwnGuild::getNickname(const std::string& id) const {
    const GuildMemberData* member = getMemberData(id);
    return member ? member->name : id;
}

void OwnGuild::refreshMyname() {
    if (!m_memberMap.empty()) ensureSelf().name = getNoname(GameRecord::getInstance()->getPlayerName());
}

int OwnGuild::getCurUserMoney() {
    return m_memberMap.empty() ? 0 : ensureSelf().money;
}

std::string OwnGuild::getCurUserRole() {
    if (m_memberMap.empty()) return "";
    return ensureSelf().role.empty() ? kMemberRole : ensureSelf().role;
}

// True tells only that there is a guild, not that the money was enough. The subtraction runs in 64
// bits and is then clamped, so it can't overflow an int.
bool OwnGuild::curUserCostMoney(int amount) {
    if (m_memberMap.empty()) return false;
    ensureSelf().money = clampToInt(std::int64_t{ensureSelf().money} - amount);
    return true;
}

int OwnGuild::getDonateCount() const {
    const GuildMemberData* self = getMemberData(getOwnId());
    return self ? self->donateCount : 0;
}

std::int64_t OwnGuild::getLastDiffTime() const {
    return static_cast<std::int64_t>(now()) - m_lastInfoTime;
}

const std::string& OwnGuild::getOwnId() {
    return serverSession().getAccountName();
}

GuildMemberData& OwnGuild::ensureMember(const std::string& id) {
    // A record that exists is left untouched; a new one holds just its id.
    return m_memberMap.try_emplace(id, GuildMemberData{.id = id}).first->second;
}

GuildRequestJoinData OwnGuild::takeRequest(const std::string& userId) {
    // The request's name field holds the user id; the nickname is in user_name.
    const auto found = std::ranges::find(m_requestJoinList, userId, &GuildRequestJoinData::name);
    if (found == m_requestJoinList.end()) return {};
    // Copied before the erase, which ends the life of what found points to.
    const GuildRequestJoinData request = *found;
    m_requestJoinList.erase(found);
    return request;
}

void OwnGuild::admitMember(const std::string& userId, GuildMemberData member) {
    const GuildRequestJoinData request = takeRequest(userId);
    // The higher value wins: level 0 in the reply and 35 in the request give 35.
    member.level = std::max(member.level, request.level);
    member.power = std::max(member.power, request.power);
    // A request that came by chat has no nickname.
    if (member.id == request.name && !request.user_name.empty()) member.name = request.user_name;
    // Filled after the name check, so a reply without an id keeps its own name.
    if (member.id.empty()) member.id = userId;
    m_memberMap[userId] = std::move(member);
    m_guildData.member_count = clampedSum(m_guildData.member_count, 1);
    m_requestJoinCount = clampedSum(m_requestJoinCount, -1);
}

void OwnGuild::passMastership(const std::string& userId) {
    m_guildData.previousMaster = std::exchange(m_guildData.master, userId);
    // Clearing comes before setting, so passing the guild to its present master still leaves
    // kMasterRole. An empty role reads as kMemberRole.
    if (GuildMemberData* former = findRecord(m_memberMap, m_guildData.previousMaster)) former->role.clear();
    if (GuildMemberData* master = findRecord(m_memberMap, userId)) master->role = kMasterRole;
}

void OwnGuild::markLoaded() {
    m_isInfoLoaded = true;
    refreshMyname();
    m_lastInfoTime = static_cast<std::int64_t>(now());
}

// m_countedAdds stays, since the characters' properties aren't changed here.
void OwnGuild::emptyGuild() {
    m_guildData = {};
    m_buildingAdds = {};
    m_memberMap.clear();
    m_requestJoinList.clear();
    m_requestJoinCount = 0;
    m_buildingMap.clear();
    m_lastInfoTime = 0;
    m_isInfoLoaded = false;
}

}  // namespace Orvanta
