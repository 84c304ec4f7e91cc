#include "features/guild/members/GuildRequestJoinViewUI.h"

#include "engine/ui/ListView.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/members/GuildRequestJoinViewTab.h"

namespace Orvanta {

bool GuildRequestJoinViewUI::init() {
    if (!initWithLayout("UI/GuildUI/ApplyLayer.csb",
                        {bind("content-listview", m_list), onTap("close-btn", [this] { closeIfOnTop(); })}) ||
        !m_list)
        return false;
    refreshData();
    coverHub(*this);
    return true;
}

void GuildRequestJoinViewUI::refreshData() {
    m_list->removeAllItems();
    m_rows.clear();
    for (const GuildRequestJoinData& request : GuildMgr::getInstance()->m_requestJoinList) {
        if (Widget* row = GuildRequestJoinViewTab::create(request))
            m_list->pushBackCustomItem(m_rows[request.name] = row);
    }
}

void GuildRequestJoinViewUI::OBS_OnAcceptJoin(bool isOk, Text userId, Text error) {
    if (!isOk) return showGuildNotice(error);
    if (const auto entry = m_rows.extract(userId)) m_list->removeItem(entry.mapped());
}

}  // namespace Orvanta
