#include "features/guild/members/GuildMemberTab.h"

#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/ui/ListView.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/members/GuildMemberTabTab.h"
#include "features/guild/members/GuildRequestJoinViewUI.h"
#include "server/ServerSession.h"

namespace Orvanta {

namespace {

GuildMgr& guild() {
    return *GuildMgr::getInstance();
}

void viewRequests() {
    if (guild().m_requestJoinCount > 0) ModuleUI::addModuleUI(GuildRequestJoinViewUI::create());
}

}  // namespace

bool GuildMemberTab::init() {
    return initWithLayout("UI/GuildUI/GangMember1Node.csb",
                          {bind("content-listview", m_list),
                           labelledButton("view-request-bwl", "LC_VIEW", ButtonWithLabel::ColorType::red,
                                          viewRequests)}) &&
           m_list;
}

void GuildMemberTab::refreshData() {
    if (std::exchange(m_isBuilt, true)) return;
    refreshRequestCount();
    for (const auto& [id, member] : guild().m_memberMap) addRow(id);
}

// The list stays where the player has scrolled it.
bool GuildMemberTab::followGuild() {
    refreshRequestCount();
    for (const auto& [id, row] : std::map(m_rows)) {
        const GuildMemberData* member = guild().getMemberData(id);
        if (!member)
            removeRow(id);
        else
            row->getRole() == member->role ? static_cast<void>(refreshRow(id)) : moveRow(id);
    }
    for (const auto& [id, member] : guild().m_memberMap)
        if (!m_rows.contains(id)) addRow(id);
    return true;
}

void GuildMemberTab::refreshRequestCount() {
    const GuildData& data = guild().m_guildData;
    const int requests = guild().m_requestJoinCount;
    fill({showText("request-richlabel", requests < 1 ? localized("no one request join")
                                                     : localized("have %d request join", requests)),
          showText("member-count-richlabel", localized("id_gd_dqrs_%d_%d", data.member_count,
                                                       guild().getLevelConfig(data.level).member_count))});
}

void GuildMemberTab::OBS_OnRejectJoin(bool, Text, Text) {
    refreshRequestCount();
}

void GuildMemberTab::OBS_OnAcceptJoin(bool isOk, Text userId, Text) {
    refreshRequestCount();
    if (isOk) addRow(userId);
}

void GuildMemberTab::OBS_OnKickMember(bool isOk, Text memberId, Text) {
    if (!isOk) return;
    refreshRequestCount();
    removeRow(memberId);
}

void GuildMemberTab::OBS_OnChangeRole(bool isOk, Text memberId, Text) {
    if (isOk) moveRow(memberId);
}

void GuildMemberTab::OBS_OnDonate(int result, Text, int) {
    if (result != kDonateFailed) refreshRow(serverSession().getAccountName());
}

void GuildMemberTab::OBS_OnGiveMaster(bool isOk, Text) {
    if (!isOk) return;
    moveRow(guild().m_guildData.previousMaster);
    moveRow(guild().m_guildData.master);
}

void GuildMemberTab::addRow(Text memberId) {
    const GuildMemberData* member = guild().getMemberData(memberId);
    GuildMemberTabTab* row = member ? GuildMemberTabTab::create() : nullptr;
    if (!row) return;
    removeRow(memberId);
    row->setData(*member);
    insertByRole(*(m_rows[memberId] = row));
}

void GuildMemberTab::removeRow(Text memberId) {
    if (const auto entry = m_rows.extract(memberId)) m_list->removeItem(entry.mapped());
}

GuildMemberTabTab* GuildMemberTab::refreshRow(Text memberId) {
    const GuildMemberData* member = guild().getMemberData(memberId);
    GuildMemberTabTab** row = findRecord(m_rows, memberId);
    if (!member || !row) return nullptr;
    (*row)->setData(*member);
    return *row;
}

void GuildMemberTab::moveRow(Text memberId) {
    const RefPtr<GuildMemberTabTab> row = refreshRow(memberId);
    if (!row) return;
    row->removeFromParent(false);
    insertByRole(*row);
}

// At the head of its role's group; those without a role come last.
void GuildMemberTab::insertByRole(GuildMemberTabTab& row) {
    const std::string& role = row.getRole();
    const auto& rows = m_list->getItems();
    const auto next = std::find_if(rows.begin(), rows.end(), [&](const Widget* item) {
        const std::string& other = static_cast<const GuildMemberTabTab*>(item)->getRole();
        return other.empty() || (role.size() >= 2 && other >= role);
    });
    m_list->insertCustomItem(&row, static_cast<int>(next - rows.begin()));
}

}  // namespace Orvanta
