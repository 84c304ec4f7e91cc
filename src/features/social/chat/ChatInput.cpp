#include "features/social/chat/ChatInput.h"

#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/text/EmojiFilter.h"
#include "core/windows/CommonAlerts.h"
#include "engine/ui/TextField.h"
#include "features/social/chat/ChatBody.h"
#include "features/social/chat/ChatMgr.h"

namespace Orvanta {
namespace {

bool refuse(const char* key) {
    showNotice(localized(key));
    return false;
}

}  // namespace

ChildBinding bindTypingField(const std::string& name, TextField*& member, const std::string& hintKey,
                             int mostCharacters) {
    return [=, &member](const ChildBinder& children) {
        children(&member, name);
        if (!member) return;
        appendFixedEmojiListener(member);
        member->setFontName(TTFLabelHelper::getFontname());
        member->setPlaceHolder(localized(hintKey));
        member->setPlaceHolderColor({255, 255, 255});
        member->setMaxLengthEnabled(mostCharacters > 0);
        member->setMaxLength(mostCharacters);
    };
}

bool checkTypedLine(TextField& field) {
    if (field.getString().find_first_not_of(' ') == std::string::npos) {
        field.setString("");
        return refuse("id_empty_text");
    }
    if (std::ssize(field.getString()) > kLongestTypedLine) return refuse("id_text_to_long");
    return ChatMgr::getInstance()->isValid() || refuse("id_chat_sys_not_init");
}

}  // namespace Orvanta
