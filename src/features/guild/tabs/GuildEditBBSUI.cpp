/*
 * Takes the text of a new guild bulletin, at most 80 letters long, masks listed words with
 * asterisks and hands the result to GuildMgr.
 */
#include "features/guild/tabs/GuildEditBBSUI.h"

#include "core/text/EmojiFilter.h"
#include "core/text/KeywordStringVerifier.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/ui/TextField.h"
#include "features/guild/GuildMgr.h"

namespace Orvanta {

bool GuildEditBBSUI::init() {
    constexpr int kMostLetters = 80;
    const bool isBuilt = initWithLayout(
        "UI/GuildUI/NoticeLayer.csb",
        {
            bind("msg-textfield", m_field),
            onTap("close-btn", [this] { closeIfOnTop(); }),
            labelledButton("ok-bwl", "Ok", ButtonWithLabel::ColorType::blue, [this] { send(); }),
        });
    if (!isBuilt) return false;
    m_field->setPlaceHolder("");
    m_field->setMaxLength(kMostLetters);
    m_field->setMaxLengthEnabled(true);
    appendFixedEmojiListener(m_field);
    return true;
}

void GuildEditBBSUI::send() {
    // A tap that comes while the window isn't on top sends nothing.
    if (!isOnTop()) return;
    // A copy is taken before the window closes, so the field isn't needed afterwards. The verifier
    // changes this copy in place, and the masked text is what gets sent.
    std::string text = m_field->getString();
    KeywordStringVerifier::getInstance()->replace(text, '*');
    closeWindow();
    GuildMgr::getInstance()->changeBBS(text, false);
}

}  // namespace Orvanta
