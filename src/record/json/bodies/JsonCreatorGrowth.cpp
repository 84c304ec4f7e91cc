/*
 * Builds request bodies for equipment, skills, items, policies, draws and the shop. Most methods
 * only arrange their arguments, but several read shared objects such as GameRecord, RecordHelper,
 * PolicyMgr or the server session at the moment of the call, so that state must be up to date
 * beforehand. Larger bodies are gathered in a RequestBody, with text() called last. Member names
 * and types differ between similar bodies: a character's instance id is a text in some and a
 * number in others.
 */
#include "app/platform/channels/ThirdPlugin.h"
#include "app/platform/java/AndroidHelpers.h"
#include "app/platform/payment/StoreMgr.h"
#include "app/platform/payment/StorePackage.h"
#include "features/policy/PolicyMgr.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/json/JsonCreator.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/save/JsonArchive.h"
#include "record/types/OperInfo.h"
#include "server/ServerSession.h"
#include "server/pending/CacheWebserversData.h"

namespace Orvanta {

// One spelling for both skill bodies, which have to agree on it.
static constexpr char kSkillPointTime[] = "lastGetSkillPointTime";

std::string JsonCreator::getChangeEquipJson(int charInstanceId,
                                            const std::map<CharacterEquipType, int>& equips) {
    // The equip types are the member names of equipMap, as decimal text, since JSON allows only
    // texts there.
    return requestBody("id", std::to_string(charInstanceId), "equipMap", equips);
}

// exp is widened from float to double, so 0.5 stays 0.5 while 0.1f becomes about
// 0.10000000149011612.
std::string JsonCreator::getCharLevAndExpJson(int charInstanceId, int level, float exp) {
    return requestBody("id", std::to_string(charInstanceId), "level", level, "exp", exp);
}

// Turns the list of pairs into an object: {"a", 3} and {"b", 1} give "skillMap": {"a": 3, "b": 1}.
// A second RequestBody serves as that inner object, and only its document is used, not its text.
std::string JsonCreator::getCharSkillJson(int charInstanceId,
                                          const std::vector<std::pair<std::string, int>>& skills) {
    RequestBody levels;
    for (const auto& [skillId, level] : skills) levels.add(skillId.c_str(), level);
    RequestBody body;
    body.add("id", std::to_string(charInstanceId));
    // The inner object was built with the allocator of levels, while a rapidjson tree should come
    // from a single one. Hence the deep copy with the allocator of body.
    body.document().AddMember("skillMap", JsonValue(levels.document(), body.document().GetAllocator()),
                              body.document().GetAllocator());
    return body.text();
}

std::string JsonCreator::getCharInstanceIdVecJson(const std::vector<int>& charInstanceIds) {
    return requestBody("charInstanceIdVec", charInstanceIds);
}

// The parameters of a level-up as a stored operation; getSkillAdvanceJson wraps them. The
// character goes under "id" as text, whereas getSkillLevUpJson sends it under "charInstanceId" as
// a number.
std::string JsonCreator::getSkillLevUpOperParmJson(int charInstanceId, const std::string& skillId) {
    // Read at the time of the call: a body that is kept and sent later still carries the older
    // time.
    const int lastTime = GameRecord::getInstance()->getLastGetSkillPointTime();
    return requestBody("id", std::to_string(charInstanceId), "skillId", skillId, kSkillPointTime, lastTime);
}

std::string JsonCreator::getSkillLevUpJson(int charInstanceId, const std::string& skillId) {
    const int lastTime = GameRecord::getInstance()->getLastGetSkillPointTime();
    return requestBody("charInstanceId", charInstanceId, "skillId", skillId, kSkillPointTime, lastTime);
}

std::string JsonCreator::getSkillAdvanceJson(int charInstanceId, const std::string& skillId) {
    // The advance is a level, too.
    const OperInfo level{OPTYPE_SKILL_LEV_UP, getSkillLevUpOperParmJson(charInstanceId, skillId)};
    // The list holds exactly one operation, whose parameters are already finished JSON text. The
    // character's id therefore appears twice, as text inside that operation and as a number beside
    // it.
    return requestBody("cacheOperList", std::vector{level}, "charInstanceId", charInstanceId, "skillId",
                       skillId);
}

std::string JsonCreator::getUseExpItemJson(const std::string& itemId, int charInstanceId, int count) {
    // "id" is the item here, not the character as in the bodies above.
    return requestBody("characterId", charInstanceId, "id", itemId, "count", count);
}

std::string JsonCreator::getJsonOfReinforce(const std::map<std::string, int>& materials,
                                            int equipInstanceId) {
    return requestBody("materialMap", materials, "equipInstanceId", equipInstanceId);
}

std::string JsonCreator::getJsonOfStartForge(const std::string& forgeEntId, int heat, int equipType,
                                             int jobType, const std::vector<std::string>& materials,
                                             int qualityBonus, float costBonus, bool isFirstForge) {
    // Filled in three steps that make one flat object; the two bonuses go out under names that end
    // in BuffVal.
    RequestBody body;
    body.add("forgeEntId", forgeEntId, "heat", heat, "equipType", equipType, "jobType", jobType);
    body.add("materialList", materials, "qualityBuffVal", qualityBonus, "costBuffVal", costBonus);
    body.add("isFirstForge", isFirstForge);
    return body.text();
}

std::string JsonCreator::getForgeResultCostJson(int cost) {
    return requestBody("consume", cost);
}

std::string JsonCreator::getEquipBreakdownJson(int equipInstanceId,
                                               const std::vector<std::string>& materials) {
    // A plain list without counts, so a material meant twice has to stand in it twice;
    // reinforcement sends a map with a number for each material instead.
    return requestBody("materialList", materials, "equipInstanceId", equipInstanceId);
}

std::string JsonCreator::getSellEquipJson(int equipInstanceId) {
    // The equipment's instance id is called "equipId" here, but "equipInstanceId" in reinforcement
    // and breakdown.
    return requestBody("equipId", equipInstanceId);
}

std::string JsonCreator::getDhammaKindJson(int kind) {
    return requestBody("kind", kind);
}

std::string JsonCreator::getDhammaKindSlotJson(int kind, int slot) {
    return requestBody("kind", kind, "slot", slot);
}

// Takes no arguments: the policies and their serial number come from the temporary members of
// RecordHelper, which must be filled before this is called.
std::string JsonCreator::getUnlockPolicyJson() {
    const RecordHelper& pending = *RecordHelper::getInstance();
    return requestBody("policyMap", pending.m_tmpPolicyMap, "policySn", pending.m_tmpPolicySn);
}

// Describes the character passed in, from its members meant for saving, so these must be brought
// up to date first.
std::string JsonCreator::getPolicyMapDataJson(const CharacterData& character) {
    RequestBody body;
    body.add("id", std::to_string(character.m_saveInstanceId));
    body.add("policyContentMaps", character.m_savePolicyContentDataMaps);
    body.add("curUsePolicyId", character.m_saveUsePolicyDataInstanceIds);
    body.add("policyColorNums", character.m_policyColorNums);
    body.add("curPolicyIdxs", character.m_savePolicyContentIdx);
    // The one member that does not come from the character: the active sets belong to the player's
    // record, whichever character is passed.
    body.add("curPolicyActiveSetVec", GameRecord::getInstance()->m_saveCurActiveSetIds);
    return body.text();
}

// Unlike getPolicyMapDataJson, this takes the policies from PolicyMgr as they are now, and the aid
// and the roles from the record. The stage selects which roles are sent.
std::string JsonCreator::getPolicyMapDataJsonV3(StageType stage) {
    const GameRecord& record = *GameRecord::getInstance();
    const PolicyMgr& policy = *PolicyMgr::getInstance();
    RequestBody body;
    // A stage with the value 2 is sent as the text "2".
    body.add("aidId", record.m_curAidId);
    body.add("roleIdType", std::to_string(static_cast<int>(stage)), "roleId", record.getCurRoleIds(stage));
    json::JsonArchive archive;
    // The archive writes into the body's document directly, past body.add, so both calls must come
    // before text().
    archive.save_to_key(body.document(), "policy_color_nums", &policy.m_policyColorNums);
    archive.save_to_key(body.document(), "policy_maps", &policy.m_policyMaps);
    return body.text();
}

std::string JsonCreator::getSellItemJson(const std::string& id, int count) {
    return requestBody("objId", id, "count", count);
}

std::string JsonCreator::getSellMaterialJson(const std::string& id, int count) {
    // The same body as for an item; nothing in it tells the two apart.
    return requestBody("objId", id, "count", count);
}

std::string JsonCreator::getJsonOfIdStrAndCount(const std::string& itemId, int count) {
    return requestBody("id", itemId, "count", count);
}

std::string JsonCreator::getFragmentIdJson(const std::string& fragmentId) {
    return requestBody("id", fragmentId);
}

std::string JsonCreator::getFragmentInstanceIdJson(const std::string& fragmentId, int instanceId) {
    return requestBody("id", fragmentId, "instance_id", instanceId);
}

std::string JsonCreator::getOpenTreasureDataJson(const std::string& boxId, int count) {
    return requestBody("boxId", boxId, "openNum", count);
}

std::string JsonCreator::getNormalCardJson(int times) {
    return requestBody("times", times);
}

std::string JsonCreator::getRareCardJson(int times) {
    // Equal to the body of a normal card, so the kind of draw does not show in it.
    return requestBody("times", times);
}

std::string JsonCreator::getJsonOfShopChannelId(const std::string& channelId) {
    const ServerSession& servers = serverSession();
    RequestBody body;
    body.add("store_channel", StoreMgr::getInstance()->getStoreChannel());
    // The plugin's channel goes under "platChannel" and the argument under "channel_id". In the
    // login bodies "channel_id" holds the plugin's channel, so the two must not be mixed up.
    body.add("platChannel", ThirdPlugin::getInstance()->getChannelId());
    body.add("channel_id", channelId, "aso_endfix", getASOPackageEndfix());
    // A text here, but a number in getCheckPayJson and getPayDemoJson.
    body.add("serverId", std::to_string(servers.getCurrentServerId()));
    body.add("userId", servers.getAccountName(), "device_info", getDeviceInfo());
    return body.text();
}

std::string JsonCreator::getPayVerifyJson(int payType, const std::string& data) {
    // data is put in as one text: if it is JSON itself, its quotes are escaped and it does not
    // become a nested object.
    return requestBody("payType", payType, "data", data);
}

std::string JsonCreator::getCheckPayJson(const std::string& userId, int serverId,
                                         const std::string& orderId) {
    // Only the store is looked up; user and server come from the caller, so an order can be
    // checked for an account other than the current one.
    const std::string store = StoreMgr::getInstance()->getStoreChannel();
    return requestBody("user_id", userId, "server_id", serverId, "order_id", orderId, "store_channel", store);
}

std::string JsonCreator::getPayDemoJson(const std::string& userId, int serverId,
                                        const std::string& productId) {
    return requestBody("user_id", userId, "server_id", serverId, "product_id", productId);
}

std::string JsonCreator::getSoldOutIdJson(const std::string& itemId) {
    return requestBody("itemId", itemId);
}

std::string JsonCreator::getBuyItemIdJson(const std::string& itemId) {
    // The same body as getSoldOutIdJson.
    return requestBody("itemId", itemId);
}

std::string JsonCreator::getIdItemIdJson(const std::string& shopId, const std::string& itemId) {
    // "id" is the shop and "itemId" the item in it.
    return requestBody("id", shopId, "itemId", itemId);
}

std::string JsonCreator::getBuyCopperNumberJson(int count) {
    return requestBody("number", count);
}

}  // namespace Orvanta
