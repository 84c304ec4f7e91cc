#include "features/guild/members/GuildRequestJoinViewUI.h"

#include "engine/ui/ListView.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/members/GuildRequestJoinViewTab.h"

namespace Orvanta {

bool GuildRequestJoinViewUI::init() {
    if (!initWithLayout("UI/GuildUI/ApplyLayer.csb",
                        {bind("content-listview", m_list), onTap("close-btn", [this] { closeIfOnTop(); })}))
        return false;
    refreshData();
    return true;
}

void GuildRequestJoinViewUI::refreshData() {
    m_list->removeAllItems();
    m_rows.clear();
    for (const GuildRequestJoinData& request : GuildMgr::getInstance()->m_requestJoinList) {
        if (GuildRequestJoinViewTab* row = GuildRequestJoinViewTab::create(request))
            m_list->pushBackCustomItem(m_rows[request.name] = row);
    }
}

void GuildRequestJoinViewUI::OBS_OnAcceptJoin(bool isOk, Text userId, Text error) {
    if (!isOk) showGuildNotice(error);
    const auto& open = GuildMgr::getInstance()->m_requestJoinList;
    const auto row = m_rows.find(userId);
    if (row == m_rows.end()) return;
    const bool isOpen = std::ranges::find(open, userId, &GuildRequestJoinData::name) != open.end();
    if (!isOk && isOpen) return row->second->arm();
    m_list->removeItem(row->second);
    m_rows.erase(row);
}

}  // namespace Orvanta
