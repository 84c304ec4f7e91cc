#include "features/guild/members/GuildRequestJoinViewTab.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/LocaleManager.h"
#include "core/text/onOneLine.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/GuildMgr.h"

namespace Orvanta {

bool GuildRequestJoinViewTab::init(const GuildRequestJoinData& request) {
    const auto answering = [this, id = request.name](bool (GuildMgr::*answer)(const std::string&)) {
        return [=, this] {
            if (std::exchange(m_isArmed, false)) (GuildMgr::getInstance()->*answer)(id);
        };
    };
    // One that came by chat tells only the account.
    const std::string& name = request.user_name.empty() ? request.name : request.user_name;
    // Of 48 characters.
    constexpr int kLongestMessage = 144;
    const std::string message = onOneLine(request.msg, kLongestMessage);
    return initWithLayout(
        "UI/GuildUI/ApplyNode.csb",
        {
            showText("name-label", getNoname(name)),
            showText("level-label", localized("BuildLevel") + std::to_string(request.level)),
            showNumber("power-label", request.power),
            showText("msg-label", message.empty() ? localized("LC_qqjgcjh") : message),
            showMemberIcon("icon-ib", request.icon),
            onTap("accept-btn", answering(&GuildMgr::acceptJoin)),
            onTap("reject-btn", answering(&GuildMgr::rejectJoin)),
        });
}

}  // namespace Orvanta
