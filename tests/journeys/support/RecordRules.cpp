#include "journeys/support/RecordRules.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <string_view>

#include "server/pending/BattleRules.h"
#include "testing/server/memberOf.h"

namespace Orvanta {
namespace {

bool hasFallen(const Value& before, const Value& after) {
    return after.asDouble() < before.asDouble();
}

bool isGone(const Value&, const Value& after) {
    return after.isNone();
}

bool isShorter(const Value& before, const Value& after) {
    return after.asList().size() < before.asList().size();
}

// Lies among the lessons, and goes by turns.
bool isReportMark(const std::string& key) {
    return key.starts_with("guide_reportOf_");
}

bool isAnother(const Value& before, const Value& after) {
    return !after.isNone() && after.asString() != before.asString();
}

class Change {
public:
    using Breach = bool (*)(const Value& before, const Value& after);

    Change(const ServerCall& call, const Value& before, const Value& after)
        : m_call(call), m_before(before), m_after(after) {}

    bool isBy(std::initializer_list<std::string_view> functions) const {
        return std::ranges::count(functions, m_call.function) > 0;
    }
    bool isReport() const { return BattleRules::all().contains(m_call.function) || isBy({"stage/fail"}); }
    const Value& before(const char* member) const { return memberOf(m_before, member); }
    const Value& after(const char* member) const { return memberOf(m_after, member); }
    const Value& sent(const char* member) const { return memberOf(m_call.request, member); }

    // Names the first of these members for which it is so. A `*` stands for each.
    std::string find(Breach breach, std::initializer_list<std::string_view> members) const {
        for (const std::string_view member : members)
            if (const std::string found = findIn(m_before, m_after, member, breach); !found.empty())
                return found;
        return "";
    }
    // What has come to be set.
    std::string findNew(std::initializer_list<std::string_view> members) const {
        return Change(m_call, m_after, m_before).find(hasFallen, members);
    }

private:
    static std::string findIn(const Value& before, const Value& after, std::string_view path, Breach breach) {
        if (path.empty())
            return breach(before, after) ? ": " + before.asString() + " -> " + after.asString() : "";
        const std::size_t end = std::min(path.find('/'), path.size());
        const std::string name(path.substr(0, end));
        const std::string_view rest = path.substr(std::min(end + 1, path.size()));
        const auto findInMember = [&](const std::string& key) {
            const std::string found = findIn(memberOf(before, key), memberOf(after, key), rest, breach);
            return found.empty() ? found : "/" + key + found;
        };
        if (name != "*") return findInMember(name);
        for (const auto& [key, member] : before.asMap())
            if (const std::string found = isReportMark(key) ? "" : findInMember(key); !found.empty())
                return found;
        return "";
    }

    const ServerCall& m_call;
    const Value& m_before;
    const Value& m_after;
};

// With those in the pets' slots.
std::map<std::string, int> countGems(const Value& gems, const Value& pets) {
    std::map<std::string, int> counts;
    for (const auto& [gem, count] : gems.asMap()) counts[gem] += count.asInt();
    for (const Value& pet : pets.asList())
        for (const auto& [slot, gem] : memberOf(pet, "gemMap").asMap()) ++counts[gem.asString()];
    counts.erase("");
    std::erase_if(counts, [](const auto& gem) { return gem.second == 0; });
    return counts;
}

std::string findWrongWearer(const Value& characters, const Value& pieces) {
    std::map<std::string, std::string> wearers;
    for (const auto& [id, character] : characters.asMap())
        for (const auto& [slot, piece] : memberOf(character, "equipMap").asMap()) {
            const std::string name = piece.asString();
            if (piece.asInt() < 0) continue;
            if (memberOf(pieces, name).isNone()) return "/" + id + " wears " + name + ", which is gone";
            if (const auto [other, isFree] = wearers.try_emplace(name, id); !isFree)
                return "/" + id + " and " + other->second + " wear " + name;
        }
    return "";
}

struct Rule {
    const char* name;
    // Empty when the rule is kept.
    std::string (*findBreach)(const Change& change);
};

constexpr std::array kRules{
    Rule{"an id keeps its owner",
         [](const Change& change) {
             return change.find(isAnother, {"characterEntMap/*/infoId", "equipMap/*/infoId",
                                            "aidEntMap/*/infoId", "policyEntMap/*/infoId"});
         }},
    Rule{"a report removes nothing",
         [](const Change& change) {
             if (!change.isReport()) return std::string();
             return change.find(isGone, {"characterEntMap/*", "equipMap/*", "aidEntMap/*", "policyEntMap/*"});
         }},
    Rule{"each reported piece is one more",
         [](const Change& change) {
             const std::size_t grown =
                 change.before("equipMap").asMap().size() + change.sent("equipMap").asMap().size();
             const bool isBroken = change.isReport() && change.after("equipMap").asMap().size() < grown;
             return isBroken ? "/equipMap: fewer than " + std::to_string(grown) : std::string();
         }},
    Rule{"no piece is worn twice, or worn but gone",
         [](const Change& change) {
             const auto find = [](const Value& characters, const Value& pieces) {
                 return findWrongWearer(characters, pieces);
             };
             return find(change.before("characterEntMap"), change.before("equipMap")).empty()
                        ? find(change.after("characterEntMap"), change.after("equipMap"))
                        : std::string();
         }},
    Rule{"an upload keeps the number of gems",
         [](const Change& change) {
             const bool isKept = !change.isBy({"loginServer", "uploadCacheWebserversOper"}) ||
                                 countGems(change.before("ownPetGemMap"), change.before("petDataList")) ==
                                     countGems(change.after("ownPetGemMap"), change.after("petDataList"));
             return std::string(isKept ? "" : "/ownPetGemMap");
         }},
    Rule{"what has been reached is never lost",
         [](const Change& change) {
             return change.find(hasFallen, {"recordInfos/*/passLevel", "recordInfos/*/enterCount",
                                            "maxStageIdx", "maxSectionIdx", "maxHardSectionIdx", "teamLevel",
                                            "vipLev", "rcTowerMaxPassedFloorIdx", "characterEntSn", "equipSn",
                                            "aidEntSn", "policyEntSn", "forgeEntSn",
                                            "characterEntMap/*/level", "characterEntMap/*/starLevel",
                                            "characterEntMap/*/advanceLv", "characterEntMap/*/skillMap/*"});
         }},
    Rule{"no title is taken back",
         [](const Change& change) { return change.find(isShorter, {"UserTitle/titles"}); }},
    Rule{"no achievement, claim, unlock and lesson is taken back",
         [](const Change& change) {
             return change.find(
                 hasFallen, {"achMap/*/isComplete", "achMap/*/isClaimed", "achMap/*/processCount", "achPoint",
                             "guideStatusMap/*", "funcUnlockStatusMap/*"});
         }},
    Rule{"a claim brings its prize",
         [](const Change& change) {
             if (change.isBy({"getAchReward", "getAchRewardForDM"})) return std::string();
             return change.findNew({"achMap/*/isClaimed", "dayMissionMap/*/isClaimed"});
         }},
    Rule{"nobody begins with another one's progress",
         [](const Change& change) {
             // Energy is counted from the first login on.
             if (!change.isBy({"loginServer"}) || !change.before("energyCountedAt").isNone())
                 return std::string();
             return change.findNew({"guideStatusMap/*", "achMap/*/processCount"});
         }},
    Rule{"the day's missions only advance",
         [](const Change& change) {
             if (change.before("daymission_fresh_time") != change.after("daymission_fresh_time"))
                 return std::string();
             return change.find(hasFallen, {"dayMissionMap/*/processCount", "dayMissionMap/*/isComplete",
                                            "dayMissionMap/*/isClaimed", "daymission_vitality"});
         }},
    Rule{"counters only grow",
         [](const Change& change) {
             return change.find(
                 hasFallen,
                 {"statistics_maxCharPower", "statistics_maxCharLevel", "statistics_perfectPassStageTime",
                  "statistics_forgeSuccessTimes", "statistics_reinforceTimes", "statistics_reinforceMaxLevel",
                  "statistics_totalCostCopper", "statistics_totalCostGold", "statistics_killEnemyNum",
                  "statistics_findTreasureTimes", "statistics_deadTimes", "statistics_rebornTimes",
                  "statistics_policyColorMaxTimes", "statistics_normalGatyaTimes",
                  "statistics_rareGatyaTimes", "statistics_chargeTimes", "statistics_duelPassedTimes",
                  "statistics_worldBossKillTimes"});
         }},
    Rule{"a report costs no money",
         [](const Change& change) {
             if (!change.isReport()) return std::string();
             return change.find(hasFallen, {"gold", "copper", "fragmentMap/*", "ownPetExp"});
         }},
};

}  // namespace

void judgeChange(const ServerCall& call, const std::string& account, const Value& before,
                 const Value& after) {
    const Change change(call, before, after);
    for (const Rule& rule : kRules)
        if (const std::string breach = rule.findBreach(change); !breach.empty())
            ADD_FAILURE() << call.function << " breaks a rule of " << account << "'s record, \"" << rule.name
                          << "\": " << breach;
}

}  // namespace Orvanta
