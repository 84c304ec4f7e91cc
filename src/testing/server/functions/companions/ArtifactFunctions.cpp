// Raising artifacts and refining their slots.

#include "core/base/FindRecord.h"
#include "testing/server/PropertySource.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

// Raises artifacts with materials and money, and rerolls the shares that their slots add to the
// player's properties. An upgrade takes effect at once, while refining has two stages: refine or
// refineTen charges gold and remembers the rolled slot in the player's record, and replace or
// replaceTen later writes it into the artifact through commit. Lists are changed by taking an
// element out with elementOf, altering it and putting it back with setElement. getArtifactAdds
// then sums up what the available artifacts bring.
constexpr int kStepsOfALevel = 3;
// What each of the four shares starts at when a slot opens.
constexpr double kFirstShare = 0.1;
// kStats and kShares belong together by position, and the request's "changes" and "changeIndex"
// use the same order. getArtifactAdds indexes both with the positions of PropertySource::Adds, so
// that must not have more entries than these.
constexpr std::array<const char*, 4> kStats{"atk", "def", "hp", "skill"};
constexpr std::array<const char*, 4> kShares{"atkPer", "defPer", "hpPer", "skillPer"};

// An index from a request that finds no element becomes a refusal here, which makes this the range
// check for the functions below.
Value elementOf(const Value& list, int index) {
    const Value* element = findRecordAt(list.asList(), index);
    if (!element) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    return *element;
}

// An index out of range makes at() throw std::out_of_range instead of a Refusal, so pass only
// indexes that elementOf has already accepted for the list.
void setElement(Value& list, int index, const Value& element) {
    ValueList elements = list.asList();
    elements.at(index) = element;
    list = elements;
}

// An unlockLevel of -1 makes an artifact available without its isUnlocked flag being set.
bool isAvailable(const Value& artifact) {
    return memberOf(artifact, "isUnlocked").asBool() || memberOf(artifact, "unlockLevel").asInt() == -1;
}

// The slot that the new level opens, or -1.
int raiseLevel(Value& artifact) {
    Value rules =
        ServerTables::findRow("stand-in/tables/artifacts.json", "infoId", artifact["infoId"].asString());
    artifact["curExp"] = 0;
    // The level has to rise before the search in slotLevels below, which looks for the new level.
    add(artifact["curLevel"], 1);
    for (const auto& [member, gain] : rules["growth"].asMap()) add(artifact[member], gain.asInt());

    const ValueList& levels = rules["slotLevels"].asList();
    // The place of the new level in slotLevels is also the index of the slot it opens. With levels
    // 5, 10 and 15, reaching 10 opens slot 1, while reaching 7 finds nothing and gives 3, the
    // list's size, which the next check turns into -1. That check also covers an artifact with
    // fewer slots than there are levels listed.
    const auto index = static_cast<int>(
        std::ranges::find(levels, artifact["curLevel"].asInt(), &Value::asInt) - levels.begin());
    if (index >= std::min(std::ssize(levels), std::ssize(artifact["slotDataVec"].asList()))) return -1;
    Value slot = elementOf(artifact["slotDataVec"], index);
    slot["isUnlocked"] = true;
    for (const char* share : kShares) slot[share] = kFirstShare;
    setElement(artifact["slotDataVec"], index, slot);
    return index;
}

// Expects the index after the artifact that has reached its top. For the last artifact there is no
// such element, and the answer is false.
bool unlock(Value& artifacts, int index) {
    if (index >= std::ssize(artifacts.asList())) return false;
    Value artifact = elementOf(artifacts, index);
    artifact["isUnlocked"] = true;
    setElement(artifacts, index, artifact);
    return true;
}

void upgrade(ServerCall& call) {
    Value& player = call.player();
    const int index = call.request["index"].asInt();
    Value artifact = elementOf(player["shenqiDataList"], index);
    // Captures the artifact by reference, so the same check serves twice: before paying it refuses
    // an artifact at its top, and in the reply it sees the level after the raise.
    const auto isAtTop = [&artifact] { return artifact["curLevel"].asInt() >= artifact["maxLevel"].asInt(); };
    if (!isAvailable(artifact) || isAtTop()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    const std::string material = artifact["costMtId"].asString();
    payPrice(player, artifact["levUpCostType"].asInt(), artifact["levUpCost"].asInt());
    pay(player["materialMap"][material], artifact["costMtNum"].asInt(), ReturnCodes::RET_NOT_ENOUGH_MATERIAL);

    add(artifact["curExp"], 1);
    // Each upgrade is one step. The third brings curExp from 2 to 3, which raises the level, and
    // raiseLevel sets curExp back to 0.
    const bool isUp = artifact["curExp"].asInt() >= kStepsOfALevel;
    const int openedSlot = isUp ? raiseLevel(artifact) : -1;
    setElement(player["shenqiDataList"], index, artifact);
    call.reply = ValueMap{{"shenqiData", artifact},
                          {"isUp", isUp},
                          {"unlockSlotIndex", openedSlot},
                          {"unlockNewShenqi", isAtTop() && unlock(player["shenqiDataList"], index + 1)},
                          {"curGold", player["gold"]},
                          {"curCopper", player["copper"]},
                          {"mtId", material},
                          {"mtNum", player["materialMap"][material]}};
    // Comes after the raised artifact is back in the player's list, since getArtifactAdds reads it
    // from there.
    tellAllProperties(call);
}

// The request's slot with its place, as a roll is remembered.
Value beginRefining(ServerCall& call, const std::string& priceName, int usualPrice) {
    Value artifact = elementOf(call.player()["shenqiDataList"], call.request["shenqiIndex"].asInt());
    Value slot = elementOf(artifact["slotDataVec"], call.request["slotIndex"].asInt());
    // Refused before the payment below, so a locked slot costs nothing. The artifact itself stays
    // as it is: the caller rolls on the returned slot only.
    if (!slot["isUnlocked"].asBool()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    pay(call.player()["gold"], ServerTables::getParameter(priceName, usualPrice),
        ReturnCodes::RET_NOT_ENOUGH_GOLD);
    call.reply["curGold"] = call.player()["gold"];
    return ValueMap{{"shenqiIndex", call.request["shenqiIndex"]},
                    {"slotIndex", call.request["slotIndex"]},
                    {"slot", slot}};
}

// Dividing by 100.0 keeps the fraction: a roll of 37 becomes 0.37.
double rollShare(Value& player) {
    return roll(player, 101) / 100.0;
}

void refine(ServerCall& call) {
    const ValueList changes = call.request["changes"].asList();
    // A 0 in "changes" locks that share, and each lock leads to another price. Changes of 1, 0, 1,
    // 1 hold one lock and so use shenqiBaptizePrice_2. All four locked would leave nothing to roll
    // and is refused, which keeps the price names between _1 and _4.
    const auto locked = std::ranges::count(changes, 0, &Value::asInt);
    if (changes.size() != kShares.size() || locked == std::ssize(kShares))
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    Value result = beginRefining(call, "shenqiBaptizePrice_" + std::to_string(locked + 1), 10);
    for (std::size_t stat = 0; stat < kShares.size(); ++stat)
        if (changes[stat].asInt() != 0) result["slot"][kShares[stat]] = rollShare(call.player());
    call.reply["propSlotData"] = result["slot"];
    call.player()["refined"] = result;
}

void refineTen(ServerCall& call) {
    const char* const* share = findRecordAt(kShares, call.request["changeIndex"].asInt());
    if (!share) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    Value result = beginRefining(call, "shenqiBaptizeTenPrice", 100);
    ValueList shares(10);
    for (Value& one : shares) one = rollShare(call.player());
    // All ten rolls go into the reply, but only the highest is kept for replaceTen. The other
    // three shares stay as they were.
    result["slot"][*share] = std::ranges::max(shares, {}, &Value::asDouble);
    result["changeIndex"] = call.request["changeIndex"];
    call.reply["propList"] = shares;
    call.player()["refinedTen"] = result;
}

// Each roll began from the slot as it was: none outlives a change.
void commit(ServerCall& call, Value result) {
    Value& player = call.player();
    // Read afresh from the record, so levels gained since the roll are kept and only the slot is
    // replaced. The slot goes into the artifact first, then the artifact into the list.
    Value artifact = elementOf(player["shenqiDataList"], result["shenqiIndex"].asInt());
    setElement(artifact["slotDataVec"], result["slotIndex"].asInt(), result["slot"]);
    setElement(player["shenqiDataList"], result["shenqiIndex"].asInt(), artifact);
    eraseMember(player, "refined");
    eraseMember(player, "refinedTen");
    call.reply = result["slot"];
    tellAllProperties(call);
}

void replace(ServerCall& call) {
    Value result = memberOf(call.player(), "refined");
    // The remembered roll must belong to the artifact and slot that the request names, or a roll
    // for one slot could be taken as confirmed for another.
    if (result.isNone() || result["shenqiIndex"] != call.request["shenqiIndex"] ||
        result["slotIndex"] != call.request["slotIndex"])
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    commit(call, result);
}

// The request names no row, so it is the best one.
void replaceTen(ServerCall& call) {
    Value result = memberOf(call.player(), "refinedTen");
    if (result.isNone() || result["changeIndex"] != call.request["selectIndex"])
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    commit(call, result);
}

// Adds each available artifact's own properties, and for each of its slots every stat times its
// share. Slots aren't asked whether they are unlocked, so a locked one adds nothing only while its
// shares are 0.
PropertySource::Adds getArtifactAdds(const Value& player, const Value&) {
    PropertySource::Adds sum{};
    for (const Value& artifact : memberOf(player, "shenqiDataList").asList()) {
        if (!isAvailable(artifact)) continue;
        PropertySource::accumulate(sum, PropertySource::read(artifact));
        for (const Value& slot : memberOf(artifact, "slotDataVec").asList())
            for (std::size_t stat = 0; stat < sum.size(); ++stat)
                sum[stat] +=
                    Value(memberOf(slot, kStats[stat]).asFloat() * memberOf(slot, kShares[stat]).asFloat())
                        .asInt();
    }
    return sum;
}

const PropertySource kArtifacts(getArtifactAdds);

const ServerFunctions kFunctions{
    {"upgradeShenqi", upgrade}, {"xilianShenqi", refine},         {"xilianShenqiTen", refineTen},
    {"xilianReplace", replace}, {"xilianReplaceTen", replaceTen},
};

}  // namespace

}  // namespace Orvanta
