#include "record/GameRecord.h"
#include "record/Untold.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "record/types/PetData.h"

namespace Orvanta {

void JsonParser::parsePetData(const std::string& text) {
    GameRecord& record = *GameRecord::getInstance();
    const Reply reply(text);
    reply.read("petDataList", record.m_petDataVec, {}).read("petExp", record.m_OwnPetExp);
    if (reply.hasNumber("petExp")) noteTold("ownPetExp");
}

void JsonParser::parsePetExp(const std::string& text) {
    Reply(text).read("petExp", GameRecord::getInstance()->m_OwnPetExp);
}

void JsonParser::parsePetGemData(const std::string& text) {
    Reply(text).read("ownGemMap", GameRecord::getInstance()->m_petGemMap, {});
}

void JsonParser::parseComposeResultData(const std::string& text, std::string& resultInfoId) {
    Reply(text)
        .read("ownGemMap", GameRecord::getInstance()->m_petGemMap, {})
        .read("resultInfoId", resultInfoId);
}

}  // namespace Orvanta
