/*
 * Shows a guild's data and lets the player ask to join it with a short message. init sets up the
 * message field before it calls bindRequest, which may lock that field and whose button reads the
 * text from it. The window closes on sending and doesn't wait for an answer.
 */
#include "features/guild/join/GuildInfoUI.h"

#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/text/EmojiFilter.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/ui/TextField.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/GuildMgr.h"

namespace Orvanta {

bool GuildInfoUI::init(const GuildMiniData& guild) {
    constexpr int kMostLetters = 48;
    // The level is shown one higher than it is stored, so 2 reads as 3, while the member count is
    // worked out from the stored one.
    const bool isBuilt =
        initWithLayout("UI/GuildUI/GangApplyLayer.csb",
                       {
                           showText("title-label", guild.name),
                           showNumber("level-label", clampedSum(guild.level, 1)),
                           showNumber("give-label", guild.money),
                           showText("count-label", getMemberCountText(guild.member_count, guild.level)),
                           showText("master-label", GuildMgr::getInstance()->getNickname(guild.master)),
                           showPicture("icon-sprite", getGuildBadgeFile(guild.icon)),
                           bind("msg-textfield", m_message),
                           onTap("close-btn", [this] { closeIfOnTop(); }),
                       });
    if (!isBuilt) return false;
    m_message->setMaxLength(kMostLetters);
    m_message->setMaxLengthEnabled(true);
    m_message->setPlaceHolder(localized("LC_qqjgcjh"));
    appendFixedEmojiListener(m_message);
    bindRequest(guild);
    return true;
}

void GuildInfoUI::bindRequest(const GuildMiniData& guild) {
    // The name is copied, since guild is only a reference and the tap comes after this call.
    const auto send = [this, name = guild.name] {
        if (!isOnTop()) return;
        closeWindow();
        GuildMgr::getInstance()->requestJoinGuild(name, m_message->getString());
    };
    const bool isRequested = guild.req == "1";
    // With room for 30, a guild is full at 30 members and still open at 29.
    const bool isFull =
        guild.member_count >= GuildMgr::getInstance()->getLevelConfig(guild.level).member_count;
    ButtonWithLabel* button = nullptr;
    bindChildren(m_rootNode, {labelledButton("request-bwl", isRequested ? "LC_REQUESTED" : "LC_REQUEST_JOIN",
                                             ButtonWithLabel::ColorType::red, send),
                              bind("request-bwl", button)});
    if (isRequested || isFull) button->setAvailable(false);
    if (isFull) m_message->setTouchEnabled(false);
}

}  // namespace Orvanta
