#include "features/guild/members/GuildMemberTabTab.h"

#include "core/widgets/ButtonBinding.h"
#include "engine/text/Label.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/members/GuildMemberInfoUI.h"
#include "record/types/GuildMemberData.h"

namespace Orvanta {

bool GuildMemberTabTab::init() {
    const auto view = [this] { ModuleUI::addModuleUI(GuildMemberInfoUI::create(m_memberId)); };
    return initWithLayout("UI/GuildUI/GangMemberNode.csb",
                          {labelledButton("view-bwl", "LC_VIEW", ButtonWithLabel::ColorType::gold, view),
                           bind("role-label", m_roleLabel)});
}

void GuildMemberTabTab::setData(const GuildMemberData& member) {
    m_memberId = member.id;
    m_role = member.role;
    m_roleLabel->setTextColor(getRoleTextColor(m_role));
    fill({showText("name-label", member.name), showText("role-label", getRoleName(m_role)),
          showNumber("level-label", member.level), showNumber("give-label", member.give)});
}

}  // namespace Orvanta
