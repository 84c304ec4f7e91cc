/*
 * Builds the bodies for registering, logging in, entering the game, sending waiting operations and
 * error reports, and uploading characters. Logging in and entering share the client's description
 * through addClient. The upload of the first character filters the pending maps of RecordHelper
 * with chosenFrom, while getCharDataJson reads a character already in GameRecord.
 */
#include "app/platform/channels/ThirdPlugin.h"
#include "app/platform/java/AndroidHelpers.h"
#include "app/platform/payment/StorePackage.h"
#include "app/start/BuildSwitches.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/StringDefine.h"
#include "record/json/JsonCreator.h"
#include "record/json/bodies/RequestBody.h"
#include "record/types/RepairErrorInfo.h"
#include "server/pending/WaitingChanges.h"

namespace Orvanta {

using namespace StringDefine;

namespace {

// What the game is and where it runs.
void addClient(RequestBody& body) {
    body.add("version", getGameInnerVersion());
    body.add("aso_endfix", getASOPackageEndfix());
    body.add("channel_id", ThirdPlugin::getInstance()->getChannelId());
    body.add("device_info", getDeviceInfo());
}

// Copies the entries that the predicate accepts, under their old ids; the source map is unchanged.
// With no match the result is empty.
template <class Entity, class Predicate>
std::map<int, Entity> chosenFrom(const std::map<int, Entity>& entities, Predicate isWanted) {
    std::map<int, Entity> chosen;
    for (const auto& [instanceId, entity] : entities) {
        if (isWanted(instanceId, entity)) chosen.emplace(instanceId, entity);
    }
    return chosen;
}

auto hasInfoId(const std::string& infoId) {
    // Captures the text by value, as callers pass a temporary that the returned function may
    // outlive. The instance id is ignored.
    return [infoId](int, const auto& entity) { return entity.m_infoId == infoId; };
}

}  // namespace

std::string JsonCreator::getRegistCccountJson(const std::string& account, const std::string& password) {
    return requestBody("ac", account, "pw", password);
}

std::string JsonCreator::getLoginJson(const std::string& account, const std::string& password) {
    RequestBody body;
    body.add("ac", account, "pw", password);
    addClient(body);
    return body.text();
}

std::string JsonCreator::getEnterGameJson(const std::string& account, const std::string& password,
                                          int serverId, const std::string& serverLocation) {
    RequestBody body;
    body.add("ac", account, "pw", password, "gs_id", serverId, "gs_location", serverLocation);
    addClient(body);
    // Changes not yet sent travel along with the login; with none waiting the member is left out.
    body.addUnlessEmpty("cacheOperList", WaitingChanges::getInstance()->listForLogin());
    return body.text();
}

std::string JsonCreator::getCacheWebserversJson(const std::vector<OperInfo>& waiting) {
    // With nothing waiting the result is an empty text rather than a body with an empty list,
    // which callers have to expect.
    return waiting.empty() ? "" : requestBody("cacheOperList", waiting);
}

std::string JsonCreator::getRepairErrorInfoListJson(const std::vector<RepairErrorInfo>& errors) {
    return requestBody("errInfos", errors);
}

// The new player's first character is still pending, with all that was made for it.
std::string JsonCreator::getUploadFirstRoleJson(int roleInstanceId, const std::string& infoId) {
    const RecordHelper& pending = *RecordHelper::getInstance();
    // Instance ids are unique keys, so this finds one character at most.
    const auto characters = chosenFrom(pending.m_tmpCharacterEntMap, [&](int instanceId, const auto&) {
        return instanceId == roleInstanceId;
    });
    // If the id is not pending, a default character stands in and the filters below still run.
    const CharacterData character = characters.empty() ? CharacterData() : characters.begin()->second;
    // Keeps what the character wears: with 12 and 15 as values in its equip map, 12 and 15 are
    // taken from pending 12, 13 and 15.
    const auto equips = chosenFrom(pending.m_tmpEquipMap, [&](int instanceId, const auto&) {
        return std::ranges::any_of(character.m_saveEquipInstanceIdMap,
                                   [&](const auto& worn) { return worn.second == instanceId; });
    });
    // These three belong to the character by name, not by instance id: for the info id "x" they
    // are "policy_x", "aid_x" and "forge_x".
    const auto policyEnts = chosenFrom(pending.m_tmpPolicyEntMap, hasInfoId("policy_" + character.m_infoId));
    const auto aids = chosenFrom(pending.m_tmpAidEntMap, hasInfoId("aid_" + character.m_infoId));
    const auto smiths = chosenFrom(pending.m_tmpForgeEntMap, hasInfoId("forge_" + character.m_infoId));

    const int firstRoleId = GameRecord::getInstance()->getFirstRoleId();
    RequestBody body;
    // A negative id means that the record has no first role yet: -1 with role 4 sends 4, while 0
    // counts as an id and is sent as 0.
    body.add("firstRoleId", firstRoleId >= 0 ? firstRoleId : roleInstanceId, "infoId", infoId);
    // The maps are narrowed to this character, but the numbers beside them are sent as they stand
    // in the pending record.
    body.add(RC_CHARACTERENT_MAP, characters, RC_CHARACTERENT_SN, pending.m_tmpCharacterEntSn);
    body.add(RC_EQUIP_MAP, equips, RC_EQUIP_SN, pending.m_tmpEquipSn);
    body.add(RC_POLICYENT_MAP, policyEnts, RC_POLICYENT_SN, pending.m_tmpPolicyEntSn);
    body.add(RC_AIDENT_MAP, aids, RC_AIDENT_SN, pending.m_tmpAidEntSn);
    body.add(RC_FORGEENT_MAP, smiths, RC_FORGEENT_SN, pending.m_tmpForgeEntSn);
    return body.text();
}

std::string JsonCreator::getCharDataJson(int charInstanceId) {
    const std::map<int, CharacterData>& characters = GameRecord::getInstance()->m_characterDataMap;
    const auto character = characters.find(charInstanceId);
    RequestBody body;
    body.add("id", std::to_string(charInstanceId));
    // For an unknown id the body carries the id alone.
    if (character != characters.end()) body.add(CH_CHARDATA, character->second);
    return body.text();
}

}  // namespace Orvanta
