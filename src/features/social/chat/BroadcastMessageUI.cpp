#include "features/social/chat/BroadcastMessageUI.h"

#include "config/ConfigDataManager.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/text/TextHelpers.h"
#include "core/text/localizedCaption.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/ui/TextField.h"
#include "features/shop/shops/ItemBuyConfirmLayer.h"
#include "features/social/chat/ChatBody.h"
#include "features/social/chat/ChatInput.h"
#include "features/social/chat/ChatMgr.h"
#include "features/social/chat/ChatUI.h"
#include "player/rules/AppointConfigId.h"

namespace Orvanta {

bool BroadcastMessageUI::init() {
    Node* countPlace = nullptr;
    const auto buy = [] {
        audio_utils::playUISound("click");
        onAddSpeakerBtnClicked();
    };
    if (!initWithLayout("UI/ChatUI/BroadcastMessageUI.csb",
                        {
                            labelledButton("send-bwl", "LC_SEND", ButtonWithLabel::ColorType::gold,
                                           [this] { onSendBtnClicked(); }),
                            bindTypingField("input-textfield", m_inputField,
                                            "click for input,20 words limits", kMostSpeakerCharacters),
                            onTap("close-btn", [this] { closeWindow(); }),
                            onTap("add-btn", buy),
                            bind("speeker-count-node", countPlace),
                        }))
        return false;
    m_countLabel = TTFLabelHelper::createRichLabel("", 26, 99999);
    m_countLabel->setDefaultOutLineSize(2);
    m_countLabel->setAlignmentH(TextAlign::end);
    m_countLabel->setAnchorPoint({1, 0.5f});
    countPlace->addChild(m_countLabel);
    showCount();
    scheduleUpdate();
    return true;
}

void BroadcastMessageUI::update(float) {
    if (ChatUI::getSpeakerCount() != m_shownCount) showCount();
}

void BroadcastMessageUI::showCount() {
    m_shownCount = ChatUI::getSpeakerCount();
    m_countLabel->setString(createStringFromFormat("[fontColor=255#200#59]%s[fontColor=255#0#0]%d",
                                                   localizedCaption("left speaker count").c_str(),
                                                   m_shownCount));
}

void BroadcastMessageUI::onSendBtnClicked() {
    if (ChatUI::getSpeakerCount() < 1) return onAddSpeakerBtnClicked();
    if (!checkTypedLine(*m_inputField)) return;
    if (ChatMgr::getInstance()->sendMessageToWorld(m_inputField->getString(), ChatMessageType::Speaker, 0) &&
        isOnTop())
        closeWindow();
}

void BroadcastMessageUI::onAddSpeakerBtnClicked() {
    const std::vector<ShopSellData>& offers = ConfigDataManager::getInstance()->m_shopSellDataVec;
    const auto offer = std::ranges::find(offers, AppointConfigId::getSpeakerItemId(), &ShopSellData::ItemId);
    if (offer != offers.end()) showWindow(ItemBuyConfirmLayer::create(*offer));
}

}  // namespace Orvanta
