#include "features/guild/join/GuildViewTab.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/widgets/ButtonBinding.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/GuildMgr.h"
#include "features/guild/join/GuildInfoUI.h"

namespace Orvanta {

bool GuildViewTab::init() {
    constexpr auto kGold = ButtonWithLabel::ColorType::gold;
    return initWithLayout(
               "UI/GuildUI/GangInfoNode.csb",
               {
                   labelledButton("request-bwl", "LC_REQUEST", kGold, [this] { onRequestBtnClicked(); }),
                   labelledButton("view-bwl", "LC_VIEW", kGold, [this] { onViewBtnClicked(); }),
                   bind("request-bwl", m_requestBtn),
               }) &&
           m_requestBtn;
}

void GuildViewTab::setData(const GuildMiniData& guild) {
    m_guild = guild;
    showRequestState();
    fill({
        showText("name-label", guild.name),
        showNumber("level-label", clampedSum(guild.level, 1)),
        showText("count-label", getMemberCountText(guild.member_count, guild.level)),
        showText("master-label", guild.master.empty() ? localized("LC_EMPTY") : getNoname(guild.master)),
    });
}

void GuildViewTab::onRequestBtnClicked() {
    if (isRequested()) return;
    m_requestBtn->setBtnLabelString(localized("LC_REQUESTING"));
    GuildMgr::getInstance()->requestJoinGuild(m_guild.name, "");
}

void GuildViewTab::onViewBtnClicked() {
    ModuleUI::addModuleUI(GuildInfoUI::create(m_guild));
}

void GuildViewTab::onRequestJoinResult(bool isOk) {
    m_guild.req = isOk || isRequested() ? "1" : "0";
    showRequestState();
}

void GuildViewTab::showRequestState() {
    m_requestBtn->setBtnLabelString(localized(isRequested() ? "LC_REQUESTED" : "LC_REQUEST"));
    m_requestBtn->setTouchEnabled(!isRequested());
}

}  // namespace Orvanta
