// Using and selling items, equipment and the forge.
#include "server/functions/WebServersItems.h"
#include "config/PackDataMangaer.h"
#include "core/files/ResourceFiles.h"
#include "features/activities/activities/ActivityRecord.h"
#include "record/GameRecord.h"
#include "record/MaterialsInForge.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "server/record/deed.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {
namespace {

void reportUse(const std::string& itemId, int count) {
    ActivityRecord::getInstance()->finishActivity(ActivityType::ItemUsed, itemId, count);
}

void reportTeamLevel(int level) {
    ActivityRecord::getInstance()->finishActivity(ActivityType::TeamLevel, "", level);
}

void dropMaterials(const std::string&) {
    GameRecord::getInstance()->firstAttr_ownMaterialMap.clear();
    MaterialsInForge::getInstance()->counts.clear();
    PackDataMangaer::getInstance()->refreshCellData(ItemType::Material, UITypeName::None);
}

// A refusal tells what the player really has; the window says what is missing.
ServerRequest& readShortages(ServerRequest&& request) {
    return request.readOn(ReturnCodes::RET_NOT_ENOUGH_SILVER, JsonParser::parseNewGoldAndCopperData)
        .readOn(ReturnCodes::RET_NOT_ENOUGH_MATERIAL, JsonParser::parseNewMaterialMapData)
        .readOn(ReturnCodes::RET_NOT_MATERIAL_MAP, dropMaterials);
}

// What lay in the slots, though the window may have put some of it back into the stock since.
void useUp(const std::map<std::string, int>& materials) {
    auto& left = MaterialsInForge::getInstance()->counts;
    for (const auto& [id, count] : materials) GameRecord::getInstance()->addMaterials(id, left[id] - count);
    left.clear();
}

// The caller has chosen the smith: only the rest of the state is new to it.
auto forgeStartTaker() {
    return [materials = MaterialsInForge::getInstance()->counts](const std::string& body, std::string&,
                                                                 int& time, int& state, int& consume) {
        if (body.empty()) return;
        useUp(materials);
        JsonParser::parseNewMaterialMapData(body);
        std::string forgeEntId;
        JsonParser::getForgeState(body, forgeEntId, time, state, consume);
    };
}

void takeReinforcement(const std::string& body) {
    JsonParser::parseNewGoldAndCopperData(body);
    JsonParser::parseNewMaterialMapData(body);
}

}  // namespace

void WebServersItems::useSPAddItem(const std::string& itemId, int count, const CodeDone<int, int>& done) {
    ServerRequest("useSPAddItem", JsonCreator::getJsonOfIdStrAndCount(itemId, count),
                  {Failure::readAnyway, deed}, JsonParser::getSPAddData, done)
        .send();
}

void WebServersItems::useExpAddItem(const std::string& itemId, int charInstanceId, int count,
                                    const CodeDone<int, int, int>& done) {
    const auto take = [itemId](const std::string& body, int& level, int& exp, int& used) {
        JsonParser::getExpAddData(body, level, exp, used);
        JsonParser::parseCharPropsAndPower(body);
        reportTeamLevel(level);
        reportUse(itemId, used);
    };
    ServerRequest("useExpAddItem", JsonCreator::getUseExpItemJson(itemId, charInstanceId, count),
                  {Failure::readAnyway, deed}, take, done)
        .send();
}

void WebServersItems::useExpAddItemEx(const std::map<std::string, int>& items, int charInstanceId,
                                      const Done<const ValueMap&>& done) {
    const auto take = [=](const ServerReply& reply) {
        ValueMap values;
        JsonParser::parseCustomDict(reply.body, values);
        JsonParser::parseCharPropsAndPower(reply.body);
        if (reply.isOk()) {
            if (const auto level = values.find("level"); level != values.end())
                reportTeamLevel(level->second.asInt());
            for (const auto& [itemId, count] : items) reportUse(itemId, count);
        }
        done(reply.isOk(), values);
    };
    ServerRequest("useExpAddItemEx", JsonCreator::getJsonOfReinforce(items, charInstanceId),
                  {Failure::silent, deed}, take, take)
        .send();
}

void WebServersItems::useTLItem(const std::string& itemId, int count,
                                const CodeDone<int, const std::string&, float, int>& done) {
    ServerRequest("useTLItem", JsonCreator::getJsonOfIdStrAndCount(itemId, count),
                  {Failure::readAnyway, deed}, JsonParser::getTLItemUsedata, done)
        .send();
}

void WebServersItems::sellItem(const std::string& itemId, int count, const CodeDone<int>& done) {
    ServerRequest("sellItem", JsonCreator::getSellItemJson(itemId, count), {Failure::alertOnly, deed},
                  JsonParser::getSellPrice, done)
        .send();
}

void WebServersItems::sellEquip(int equipInstanceId, const CodeDone<int>& done) {
    ServerRequest("sellEquip", JsonCreator::getSellEquipJson(equipInstanceId), {Failure::alertOnly, deed},
                  JsonParser::getSellPrice, done)
        .send();
}

void WebServersItems::sellMaterial(const std::string& materialId, int count, const CodeDone<int>& done) {
    ServerRequest("sellMaterial", JsonCreator::getSellMaterialJson(materialId, count),
                  {Failure::alertOnly, deed}, JsonParser::getSellPrice, done)
        .send();
}

void WebServersItems::sellFragment(const std::string& fragmentId, int count, const CodeDone<int>& done) {
    ServerRequest("sellFragment", JsonCreator::getSellItemJson(fragmentId, count), {Failure::alertOnly, deed},
                  JsonParser::getSellPrice, done)
        .send();
}

void WebServersItems::getForgeState(const CodeDone<const std::string&, int, int, int>& done) {
    ServerRequest("getForgeState", "", {Failure::alertOnly, harmless}, JsonParser::getForgeState, done)
        .send();
}

void WebServersItems::startForge(const std::string& forgeEntId, int heat, int equipType, int jobType,
                                 const std::vector<std::string>& materials, int qualityBonus, float costBonus,
                                 bool isFirstForge, const CodeDone<const std::string&, int, int, int>& done) {
    const std::string body = JsonCreator::getJsonOfStartForge(forgeEntId, heat, equipType, jobType, materials,
                                                              qualityBonus, costBonus, isFirstForge);
    readShortages(ServerRequest("startForge", body, {Failure::alertOnly, deed}, forgeStartTaker(), done))
        .explainEmptyCode("startForge")
        .send();
}

void WebServersItems::getForgeResult(const CodeDone<const std::string&, int>& done) {
    ServerRequest("getForgeData", "", {Failure::alertOnly, deed}, JsonParser::getForgeResult, done, {"", -1})
        .send();
}

void WebServersItems::cancelForge(const CodeDone<>& done) {
    ServerRequest("cancelForge", "", {Failure::silent, harmless}, ignoreBody, done).send();
}

void WebServersItems::equipBreakdown(int equipInstanceId, const std::vector<std::string>& materials,
                                     const Done<const std::map<std::string, int>&>& done) {
    const auto take = [](const std::string& body, std::map<std::string, int>& rewards) {
        rewards = JsonParser::parseRewardGet(body);
    };
    ServerRequest("equipBreakdown", JsonCreator::getEquipBreakdownJson(equipInstanceId, materials),
                  {Failure::silent, deed}, take, done)
        .send();
}

void WebServersItems::reinForceEquip(const std::map<std::string, int>& materials, int equipInstanceId,
                                     const CodeDone<>& done) {
    if (isOfflineVer()) return done(RET_OK);
    readShortages(ServerRequest("reinforceEquip", JsonCreator::getJsonOfReinforce(materials, equipInstanceId),
                                {Failure::alertOnly, deed}, takeReinforcement, done))
        .send();
}

}  // namespace Orvanta
