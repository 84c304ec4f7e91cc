#include "features/social/chat/ChatBody.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/LocaleManager.h"
#include "core/labels/RichTextMarkup.h"
#include "core/text/TextHelpers.h"
#include "core/text/onOneLine.h"
#include "record/GameRecord.h"
#include "record/json/Json.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonReader.h"

namespace Orvanta {
namespace {

// As many as are left, on one line.
std::string takeLetters(const std::string& text, int& left) {
    std::size_t end = 0;
    for (; end < text.size(); ++end) {
        const bool isLetter = (text[end] & 0xC0) != 0x80;
        if (isLetter && left == 0) break;
        left -= isLetter;
    }
    return onOneLine(text.substr(0, end), static_cast<int>(end));
}

// The game's own have no markup but colours. A longer one would keep the next from being read.
std::string fitBroadcast(const std::string& text) {
    int left = 150;
    const std::vector<RichTextSegment> segments = parseRichText(text);
    if (segments.empty()) return takeLetters(text, left);
    std::string fitted;
    for (const RichTextSegment& segment : segments)
        // Behind a tag it takes a "]" to write a "[".
        fitted += fontColorTag(fomatColorStr(segment.get("fontColor"))) +
                  replaceAllStr(takeLetters(segment.text, left), "[", "]");
    return fitted;
}

}  // namespace

ChatBody ChatBody::decode(const std::string& json) {
    JsonDocument body;
    if (!parseJson(json, body)) return {json, ChatMessageType::Raw};
    return {JsonReader::getString(body, "m", ""),
            static_cast<ChatMessageType>(JsonReader::getInt(body, "t", 0)),
            {JsonReader::getString(body, "n", localized("unknown")), JsonReader::getString(body, "c", ""),
             JsonReader::getInt(body, "i", 0), JsonReader::getInt(body, "p", 0)},
            JsonReader::getInt(body, "s", -1)};
}

std::string ChatBody::encodeLine(const std::string& text, ChatMessageType type, std::optional<int> param) {
    const GameRecord& record = *GameRecord::getInstance();
    ValueMap body{{"m", text},
                  {"t", static_cast<int>(type)},
                  {"n", getNoname(record.getPlayerName())},
                  {"c", getOwnCharInfoId()},
                  {"i", record.getPlayerHeadIconIdx()}};
    if (param) body["p"] = *param;
    return JsonCreator::getCustomDictJson(body);
}

std::string ChatBody::encodeControl(const ValueMap& values) {
    return JsonCreator::getCustomDictJson(
        {{"m", JsonCreator::getCustomDictJson(values)}, {"t", static_cast<int>(ChatMessageType::Control)}});
}

void ChatBody::fit(int mostBytes) {
    // A masked word has a star for each byte.
    constexpr int kLongestShout = 3 * kMostSpeakerCharacters;
    sender.senderName = onOneLine(sender.senderName, kLongestPlayerName);
    if (type == ChatMessageType::Text)
        text = onOneLine(text, mostBytes);
    else if (type == ChatMessageType::Speaker)
        text = onOneLine(text, kLongestShout);
    else if (type == ChatMessageType::Broadcast)
        text = fitBroadcast(text);
}

std::string ChatBody::getOwnCharInfoId() {
    const CharacterData* leader = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    return leader ? leader->m_infoId : "ASSA_1";
}

}  // namespace Orvanta
