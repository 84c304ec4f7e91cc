#include "features/social/chat/ChatMessageData.h"

#include <ctime>

#include "core/labels/RichTextMarkup.h"
#include "features/social/chat/ExtraInfo.h"
#include "features/social/profile/HeadIcons.h"

namespace Orvanta {
namespace {

std::string getTimeText() {
    const auto time = static_cast<std::time_t>(now());
    std::tm local{};
    localtime_r(&time, &local);
    const auto digits = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    return " " + digits(local.tm_hour) + ":" + digits(local.tm_min) + " ";
}

}  // namespace

ChatMessageData ChatMessageData::create(ConversationChannel channel, const std::string& text,
                                        const ExtraInfo& sender) {
    return {.channel = channel,
            .isSelf = sender.isOwn,
            .isSystem = channel == ConversationChannel::System,
            .headIcon = getHeadIconOrFirst(sender.headIconIndex),
            .timeText = getTimeText(),
            .senderName = sender.senderName,
            .text = text,
            .priority = sender.param,
            .hasMarkup = sender.hasMarkup};
}

std::string ChatMessageData::getShownName() const {
    return hasMarkup ? senderName : withoutMarkup(senderName);
}

std::string ChatMessageData::getShownText() const {
    return hasMarkup ? text : withoutMarkup(text);
}

const char* ChatMessageData::getNameColor() const {
    if (isSystem) return "0#255#255";
    return isSelf ? "0#255#0" : "255#200#59";
}

}  // namespace Orvanta
