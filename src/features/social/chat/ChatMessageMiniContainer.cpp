#include "features/social/chat/ChatMessageMiniContainer.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/text/TextHelpers.h"
#include "features/social/chat/ChatMessageData.h"

namespace Orvanta {
namespace {

constexpr float kMargin = 4;

const char* getChannelKey(const ChatMessageData& line) {
    if (line.isSpeaker) return "[speaker]";
    switch (line.channel) {
        case ConversationChannel::Guild:
            return "cu_family";
        case ConversationChannel::Private:
            return "cu_private";
        case ConversationChannel::System:
            return "cu_system";
        default:
            return "cu_world";
    }
}

}  // namespace

ChatMessageMiniContainer* ChatMessageMiniContainer::createByData(const ChatMessageData& line) {
    auto* row = createObject<ChatMessageMiniContainer>();
    return row && row->initByData(line) ? row : nullptr;
}

bool ChatMessageMiniContainer::initByData(const ChatMessageData& line) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", 18, 218);
    label->setDefaultOutLineSize(1);
    label->setAlignmentH(TextAlign::start);
    label->setAlignmentV(TextAlign::start);
    label->setString(
        createStringFromFormat("[fontColor=0#255#0]%s[fontColor=%s]%s:[fontColor=255#255#255] %s",
                               localized(getChannelKey(line)).c_str(), line.getNameColor(),
                               line.getShownName().c_str(), line.getShownText().c_str()));
    label->setAnchorPoint({0, 0});
    label->setPosition(kMargin, 0);
    addChild(label);
    refreshContentSize(*label);
    return true;
}

void ChatMessageMiniContainer::refreshContentSize(const Node& label) {
    setContentSize({label.getContentSize().width + 2 * kMargin, label.getContentSize().height});
}

}  // namespace Orvanta
