/*
 * Creates what a player can own, such as characters, aids and equipment, and works out the
 * properties of a character. Each owned thing is an entry in a map of the player's record, put
 * there by store under an id from a counter; links between them, such as a piece and its wearer,
 * are kept as those ids. getProperties takes the sum of the property sources and adds the
 * formation and set bonuses worked out from it. grantEntity creates what is not owned yet, puts
 * the new entries in the reply and then tells the properties of all characters, since one new
 * entity can change everybody's.
 */
#include "testing/server/rules/CharacterRules.h"

#include <algorithm>

#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "testing/server/PropertySource.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/EquipmentRules.h"
#include "testing/server/rules/FormationRules.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {

namespace {

using Adds = PropertySource::Adds;

constexpr char kAidsFile[] = "data/object/aidEntInfo.json";
constexpr char kPiecesFile[] = "data/object/policyEntInfo.json";
// Both the collection bonus and the test for ownership search these four maps, so something kept
// in a map outside this list counts for neither.
constexpr const char* kOwnedMaps[] = {"characterEntMap", "aidEntMap", "policyEntMap", "policyMap"};
constexpr int kSkillPerLevel = 3;
// Of what one of the team's levels gives.
constexpr double kShareOfOwnLevel = 0.25;

int numberOf(const Value& map, const std::string& key) {
    return memberOf(map, key).asInt();
}

// By the team's levels and, less, by its own, and by stars; times what its rarity gives.
Adds getOwnGrowth(const Value& player, const Value& character) {
    const Value base = ServerTables::findCharacter(memberOf(character, "infoId").asString());
    const Value rarity = memberOf(getRarityLevels(), std::to_string(numberOf(character, "advanceLv")));
    const int ownLevels = std::max(1, numberOf(character, "level")) - 1;
    // Levels above the first, of the team or of the character, whichever has more. The character's
    // own ones count a second time below, at a quarter.
    const int levels = std::max(ownLevels, numberOf(player, "teamLevel") - 1);
    const int stars = std::max(1, numberOf(character, "starLevel")) - 1;
    const auto grown = [&](const std::string& name, const char* ratio) {
        const int perLevel = numberOf(base, name + "Add");
        // A star is worth more at higher levels, as its gain is multiplied by the level reached.
        const double perStar = numberOf(base, "star" + name + "Add") * (levels + 1.0);
        // With a base of 100, 10 per level and 2 per star, team level 5, own level 3 and two
        // stars: 100 + (4 + 2 * 0.25) * 10 + 1 * (2 * 5) = 155, which the rarity then raises.
        const double sum =
            numberOf(base, name) + (levels + ownLevels * kShareOfOwnLevel) * perLevel + stars * perStar;
        return Value(sum * (1 + memberOf(rarity, ratio).asDouble())).asInt();
    };
    return {grown("Attack", "atkRatio"), grown("Defence", "defRatio"), grown("Hp", "hpRatio"),
            grown("Skill", "skillRatio")};
}

Adds getWorn(const Value& player, const Value& character) {
    Adds sum{};
    // The character holds only the ids by slot; the pieces themselves are in the player's
    // "equipMap".
    for (const auto& [slot, id] : memberOf(character, "equipMap").asMap())
        PropertySource::accumulate(
            sum, PropertySource::read(memberOf(memberOf(player, "equipMap"), id.asString())));
    return sum;
}

Adds getSkills(const Value&, const Value& character) {
    int levels = 0;
    // The first level of a skill adds nothing. Skills at levels 1, 3 and 2 give 0 + 2 + 1 = 3
    // levels, so 9 points.
    for (const auto& [skill, level] : memberOf(character, "skillMap").asMap())
        levels = clampedSum(levels, std::max(level.asInt(), 1) - 1);
    return {0, 0, 0, clampedProduct(levels, kSkillPerLevel)};
}

// Each star adds half as much again.
Adds getCollection(const Value& player, const Value&) {
    std::map<std::string, int> stars;
    for (const char* map : kOwnedMaps) {
        // Keyed by "infoId", because the packaged entries know nothing of the player's own ids. Of
        // two entities with the same one, the later sets the stars.
        for (const auto& [id, entity] : memberOf(player, map).asMap())
            stars[memberOf(entity, "infoId").asString()] = std::max(1, numberOf(entity, "starLevel"));
    }
    Adds sum{};
    const Value& entries = ServerTables::readJson("data/object/characterGet.json");
    for (const Value& entry : entries.asList()) {
        // One star gives the entry once, two stars 1.5 times and three stars twice.
        if (const int* level = findRecord(stars, memberOf(entry, "Id").asString()))
            PropertySource::accumulate(sum, PropertySource::read(entry, static_cast<float>(*level + 1) / 2));
    }
    return sum;
}

// The packaged sets add plain numbers.
Adds getFriendships(const Value& player, const Value&) {
    Adds sum{};
    const Value& sets = ServerTables::readJson("data/object/characterPolicySet.json");
    for (const Value& set : sets.asList()) {
        const std::vector<std::string> members =
            splitToStringVector(memberOf(set, "policyEntIds").asString(), ",");
        // A set counts only when every member is owned; there is no share for a part of it.
        if (!std::ranges::all_of(members, [&](const std::string& id) { return ownsEntity(player, id); }))
            continue;
        std::vector<int> adds = splitToIntVector(memberOf(set, "effectParams").asString(), ",");
        // Makes the four subscripts below valid: a short list is filled up with zeros, so "5,5"
        // gives {5, 5, 0, 0}, and a longer one is cut.
        adds.resize(sum.size());
        PropertySource::accumulate(sum, {adds[0], adds[1], adds[2], adds[3]});
    }
    return sum;
}

// The first of the team's aids strengthens everybody.
Adds getAid(const Value& player, const Value&) {
    const Value* first = findRecordAt(memberOf(player, "curAidId").asList(), 0);
    const Value& aid = memberOf(memberOf(player, "aidEntMap"), first ? first->asString() : "");
    // Read from the packaged row, so the stars of the aid make no difference here.
    return PropertySource::read(ServerTables::findRow(kAidsFile, "Id", memberOf(aid, "infoId").asString()));
}

const PropertySource kSources[]{PropertySource(getOwnGrowth),   PropertySource(getWorn),
                                PropertySource(getSkills),      PropertySource(getCollection),
                                PropertySource(getFriendships), PropertySource(getAid)};

// Under the next free id, which it gets as its "id".
Value store(Value& player, const char* map, const char* counter, Value entity) {
    // The counter is a starting point, not a promise. If it says 3 while 3 and 4 are taken, the
    // entity gets 5 and the counter goes to 6, so no entry is overwritten.
    int id = player[counter].asInt();
    while (player[map].asMap().contains(std::to_string(id))) ++id;
    player[counter] = id + 1;
    entity["id"] = id;
    // Answered by value: a caller that goes on changing the entity has to store it again, as
    // createCharacter does.
    return player[map][std::to_string(id)] = entity;
}

// The owner is the id of the character that it came with, or -1 when it was granted by itself.
Value createAid(Value& player, Value row, int ownerId) {
    return store(player, "aidEntMap", "aidEntSn",
                 ValueMap{{"infoId", row["Id"]},
                          {"relatedId", ownerId},
                          {"skillId", row["SkillId"]},
                          {"starLevel", std::max(1, row["BaseStarLevel"].asInt())}});
}

Value createPolicyEnt(Value& player, Value row, int ownerId) {
    return store(player, "policyEntMap", "policyEntSn",
                 ValueMap{{"infoId", row["Id"]},
                          {"relatedId", ownerId},
                          {"starLevel", std::max(1, row["BaseStarLevel"].asInt())}});
}

Value createPiece(Value& player, const std::string& infoId, int wearerId) {
    Value row = ServerTables::findEquipKind(infoId);
    Value piece = ValueMap{{"infoId", infoId}, {"level", 1}, {"chId", wearerId}};
    // Each property is written twice, as the current value and as its "base_" value; they start
    // out equal.
    for (const auto& [key, column] :
         {std::pair{"atk", "Atk"}, {"def", "Def"}, {"hp", "Hp"}, {"skill", "Skill"}})
        piece[key] = piece[std::string("base_") + key] = row[column].asInt();
    return store(player, "equipMap", "equipSn", piece);
}

Value getFirstSkills(const std::string& infoId) {
    Value skills = ValueMap();
    // Level 1, which getSkills counts as no gain yet.
    for (const std::string& id : ServerTables::findSkills(infoId)) skills[id] = 1;
    return skills;
}

void tellEntity(ServerCall& call, const char* map, const char* counter, const Value& entity) {
    // Lets grantEntity pass in every kind without asking which of them were created.
    if (entity.isNone()) return;
    call.reply[map][memberOf(entity, "id").asString()] = entity;
    call.reply[counter] = call.player()[counter];
}

}  // namespace

const Value& getRarityLevels() {
    return ServerTables::readJson("stand-in/rarityAdvanceCfg.json");
}

Value getProperties(Value& player, const std::string& characterId) {
    const Value& character = memberOf(player["characterEntMap"], characterId);
    const Adds plain = PropertySource::sumAll(player, character);
    Adds sum = plain;
    // Both bonuses are worked out from the plain sum, not from the growing one, so neither raises
    // the other and their order does not matter.
    PropertySource::accumulate(sum, getFormationBonus(player, character, plain));
    PropertySource::accumulate(sum, getSetBonus(player, character, plain));
    const auto [atk, def, hp, skill] = sum;
    return ValueMap{{"atk", atk}, {"def", def}, {"hp", hp}, {"skill", skill}};
}

void tellAllProperties(ServerCall& call) {
    for (const auto& [id, character] : call.player()["characterEntMap"].asMap()) tellProperties(call, id);
}

// Compares "infoId" in every owned map, whatever the kind of entity.
bool ownsEntity(const Value& player, const std::string& infoId) {
    return std::ranges::any_of(kOwnedMaps, [&](const char* map) {
        return std::ranges::any_of(memberOf(player, map).asMap(), [&](const auto& one) {
            return memberOf(one.second, "infoId").asString() == infoId;
        });
    });
}

Value createCharacter(Value& player, const std::string& infoId) {
    Value info = ServerTables::findCharacter(infoId);
    // Refused before anything is stored, so an unknown id leaves the record unchanged.
    if (info.isNone()) throw Refusal{ReturnCodes::RET_CHARACTER_NOT_EXIST};
    // Stored early because the pieces need the id of their wearer. What follows changes this copy,
    // not the record.
    Value character = store(player, "characterEntMap", "characterEntSn",
                            ValueMap{{"infoId", infoId},
                                     {"title", info["Title"]},
                                     {"level", 1},
                                     {"starLevel", std::max(1, info["BaseStarLevel"].asInt())},
                                     {"advanceLv", info["advanceLv"].asInt()},
                                     {"skillMap", getFirstSkills(infoId)}});
    character["colorMap"] = getSideColors(infoId);
    const int id = character["id"].asInt();
    Value role;
    // The place in the list, counted from 0, becomes the slot for both the piece and its colour.
    for (int slot = 0; const std::string& pieceId : splitToStringList(info["EquipList"].asString(), ",")) {
        Value piece = createPiece(player, pieceId, id);
        const std::string key = std::to_string(slot++);
        character["equipMap"][key] = piece["id"];
        character["colorMap"][key] = ServerTables::findEquipKind(pieceId)["Color"];
        role["equipData"][piece["id"].asString()] = piece;
    }
    // Puts the finished character back, now with its equipment and colours; without this the
    // record would keep the early state.
    role["charData"] = player["characterEntMap"][std::to_string(id)] = character;
    role["forgeEntData"] =
        store(player, "forgeEntMap", "forgeEntSn",
              ValueMap{{"infoId", "forge_" + infoId}, {"relatedId", id}, {"isChar", true}});
    // An aid and a policy entity come along if the packaged tables relate one to this character.
    if (const Value aid = ServerTables::findRow(kAidsFile, "RelateId", infoId); !aid.isNone())
        role["aidData"] = createAid(player, aid, id);
    if (const Value piece = ServerTables::findRow(kPiecesFile, "RelateId", infoId); !piece.isNone())
        role["policyEntData"] = createPolicyEnt(player, piece, id);
    return role;
}

// Equipment may be owned many times, so there is no test for ownership; -1 means that nobody wears
// the piece.
void grantPieces(ServerCall& call, const std::string& infoId, int count) {
    for (int i = 0; i < count; ++i)
        tellEntity(call, "equipMap", "equipSn", createPiece(call.player(), infoId, -1));
}

void grantEntity(ServerCall& call, ItemType type, const std::string& infoId) {
    Value& player = call.player();
    // What is owned already is not granted again, and the reply stays as it is.
    if (ownsEntity(player, infoId)) return;
    if (type == ItemType::Policy)
        tellEntity(call, "policyMap", "policySn",
                   store(player, "policyMap", "policySn", ValueMap{{"infoId", infoId}, {"level", 1}}));
    // Collects the new entities under the same names that createCharacter uses, so one set of
    // calls below tells them all. After a policy it stays empty.
    Value gained;
    if (type == ItemType::PlayRole) gained = createCharacter(player, infoId);
    if (type == ItemType::AidRole)
        gained["aidData"] = createAid(player, ServerTables::findRow(kAidsFile, "Id", infoId), -1);
    if (type == ItemType::PolicyRole)
        gained["policyEntData"] =
            createPolicyEnt(player, ServerTables::findRow(kPiecesFile, "Id", infoId), -1);
    for (const auto& [id, piece] : gained["equipData"].asMap())
        tellEntity(call, "equipMap", "equipSn", piece);
    tellEntity(call, "characterEntMap", "characterEntSn", gained["charData"]);
    tellEntity(call, "forgeEntMap", "forgeEntSn", gained["forgeEntData"]);
    tellEntity(call, "aidEntMap", "aidEntSn", gained["aidData"]);
    tellEntity(call, "policyEntMap", "policyEntSn", gained["policyEntData"]);
    // Collection and friendship bonuses count for every character, so telling only the new one
    // would leave the others out of date in the game.
    tellAllProperties(call);
}

}  // namespace Orvanta
