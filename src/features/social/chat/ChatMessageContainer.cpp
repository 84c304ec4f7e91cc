#include "features/social/chat/ChatMessageContainer.h"

#include "app/platform/java/AndroidHelpers.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "engine/render/NinePatchSprite.h"
#include "engine/render/Sprite.h"
#include "features/social/chat/ChatMessageData.h"

namespace Orvanta {
namespace {

constexpr float kFrameSide = 60;
constexpr float kIconSide = 50;
constexpr float kTextWidth = 261;
constexpr float kHeaderWidth = 340;

Sprite* createHead(const std::string& file, float side, const Vec2& topLeft) {
    Sprite* sprite = file.empty() ? nullptr : Sprite::create(file);
    if (!sprite) return nullptr;
    scaleToFit(sprite, sprite->getContentSize(), {side, side});
    sprite->setAnchorPoint({0, 1});
    sprite->setPosition(topLeft);
    return sprite;
}

OrvantaRichLabel* createHeader(const ChatMessageData& line) {
    const std::string text = createStringFromFormat(
        "[fontColor=65#44#34]]%s]  [fontColor=%s outlineSize=2 outlineColor=0#0#0#255]%s",
        line.timeText.c_str(), line.getNameColor(), line.getShownName().c_str());
    OrvantaRichLabel* header = TTFLabelHelper::createRichLabel("", 24, 99999);
    header->setDefaultOutLineSize(0);
    header->setAlignmentH(TextAlign::start);
    TTFLabelHelper::setShrinkString(header, text, kHeaderWidth);
    header->setAnchorPoint({0, 0});
    return header;
}

OrvantaRichLabel* createText(const ChatMessageData& line) {
    OrvantaRichLabel* text = TTFLabelHelper::createRichLabel("", 22, kTextWidth);
    text->setDefaultFontColor({90, 56, 40});
    text->setDefaultOutLineSize(0);
    text->setAlignmentH(TextAlign::start);
    text->setAlignmentV(TextAlign::start);
    text->setClickCallback(ChatMessageContainer::onChatClickCmd);
    text->setString(line.getShownText());
    text->setAnchorPoint({0, 1});
    return text;
}

}  // namespace

ChatMessageContainer* ChatMessageContainer::createByData(const ChatMessageData& line) {
    auto* row = createObject<ChatMessageContainer>();
    return row && row->initByData(line) ? row : nullptr;
}

bool ChatMessageContainer::initByData(const ChatMessageData& line) {
    m_frame = createHead("UI/Common/Deploy_Array.png", kFrameSide, {0, 0});
    m_bubble = NinePatchSprite::create("UI/ChatUI/Talk_Pop.png", Rect(16, 16, 8, 8));
    if (!m_frame || !m_bubble) return false;
    addChild(m_frame);
    if (Sprite* icon = createHead(line.headIcon, kIconSide, {5, -5})) addChild(icon);

    m_header = createHeader(line);
    m_text = createText(line);
    const float left = m_frame->getBoundingBox().size.width;
    const float headerHeight = m_header->getContentSize().height;
    m_header->setPosition(left + 9, -4 - headerHeight);
    m_bubble->setAnchorPoint({0, 1});
    m_bubble->setPosition(left + 9, -8 - headerHeight);
    m_text->setPosition(left + 25, -12 - headerHeight);
    for (Node* part : {m_header, m_bubble, m_text}) addChild(part);
    refreshContentSize();
    return true;
}

// The parts hang from the origin until the row knows its height.
void ChatMessageContainer::refreshContentSize() {
    Size used;
    for (const Node* part : {m_frame, m_header, m_text}) {
        const Rect box = part->getBoundingBox();
        used = {std::max(used.width, box.getMaxX()), std::max(used.height, -box.getMinY())};
    }
    setContentSize({used.width + 38, used.height + 16});
    m_bubble->setContentSize({m_text->getContentSize().width + 30, m_text->getContentSize().height + 8});
    for (Node* part : getChildren()) part->setPositionY(part->getPositionY() + getContentSize().height);
}

void ChatMessageContainer::onChatClickCmd(const std::string& command) {
    const std::vector<std::string> parts = splitToStringVector(command, ":");
    if (parts.size() >= 2 && parts[0] == "joinQQGroup" && !joinQQGroup(parts[1]))
        showNotice(localized("id_no_chatGroup"));
}

}  // namespace Orvanta
