#include "features/social/chat/ChatBody.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/LocaleManager.h"
#include "record/GameRecord.h"
#include "record/json/Json.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonReader.h"

namespace Orvanta {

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

std::string ChatBody::getOwnCharInfoId() {
    const CharacterData* leader = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    return leader ? leader->m_infoId : "ASSA_1";
}

}  // namespace Orvanta
