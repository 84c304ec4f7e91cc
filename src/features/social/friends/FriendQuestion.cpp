#include "features/social/friends/FriendQuestion.h"

#include "config/LocaleManager.h"
#include "core/labels/RichTextMarkup.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/ConfirmNoticeLayer.h"

namespace Orvanta {

void askToAddFriend(const std::string& name, std::function<void()> onConfirm) {
    ConfirmNoticeLayer* question =
        ConfirmNoticeLayer::create(withoutMarkup(localized("id_add_friend_%s_?", name)));
    if (!question) return;
    question->m_confirmBtn->setBtnLabelString(localized("Confirm"));
    question->m_confirmBtn->setColorType(ButtonWithLabel::ColorType::gold);
    question->m_confirmCallback = std::move(onConfirm);
    showWindow(question);
}

}  // namespace Orvanta
