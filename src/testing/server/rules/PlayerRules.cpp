#include "testing/server/rules/PlayerRules.h"

#include <algorithm>

#include "config/GameTypes.h"
#include "core/base/ClampedNumbers.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/KeptTime.h"

namespace Orvanta {
namespace {

const KeptTime kEnergyCountedAt("energyCountedAt");

// The member that counts things of this kind; null for what isn't counted by id.
const char* mapOf(ItemType type) {
    switch (type) {
        case ItemType::Consumables:
            return "itemMap";
        case ItemType::Material:
            return "materialMap";
        case ItemType::Fragment:
            return "fragmentMap";
        case ItemType::Extra:
            return "ownExtraItemMap";
        case ItemType::TreasureBox:
            return "ownTreasureBoxMap";
        default:
            return nullptr;
    }
}

// Where the player has what an answer can name only in "moreRewards"; null for anything else.
Value* findRest(Value& player, ItemType type, const std::string& id, const std::string& code) {
    if (type == ItemType::PetExp) return &player["ownPetExp"];
    if (type == ItemType::PetGem) return &player["ownPetGemMap"][id];
    if (code == "c4") return &player["pvpCoin"];
    if (code == "c5") return &player["guildMoney"];
    return code == "c6" ? &player["duelData"]["pveDuelCoin"] : nullptr;
}

void grantOne(ServerCall& call, const std::string& id, int count) {
    const auto give = [count](Value& member, Value& told) {
        add(member, count);
        add(told, count);
    };
    Value& player = call.player();
    if (const char* purse = id == "Gold_Coin" ? "gold" : id == "Copper_Coin" ? "copper" : nullptr) {
        add(call.wealthBefore[purse], count);
        return give(player[purse], call.reply[purse]);
    }
    Value item = ServerTables::findRow("data/common/Item.json", "ItemID", id);
    const auto type = static_cast<ItemType>(item["Type"].asInt());
    if (type == ItemType::Equip) return grantPieces(call, id, count);
    if (type == ItemType::Energy) return give(player["energy"], call.reply["energy"]);
    if (Value* rest = findRest(player, type, id, item["SubType"].asString()))
        return give(*rest, call.reply["moreRewards"][id]);
    if (const char* map = mapOf(type)) {
        if (type == ItemType::Consumables) add(call.wealthBefore[map][id], count);
        return give(player[map][id], call.reply[map][id]);
    }
    grantEntity(call, type, id);
}

// An upload names only the progress. A claim is never taken back, and what is complete has had its banner.
void takeMissionProgress(Value& mission, const Value& upload) {
    for (const char* key : {"type", "percent", "processCount", "isComplete"})
        if (const Value& member = memberOf(upload, key); !member.isNone()) mission[key] = member;
    if (memberOf(upload, "isClaimed").asBool()) mission["isClaimed"] = true;
    if (mission["isComplete"].asBool()) mission["isShow"] = true;
}

}  // namespace

void add(Value& number, int change) {
    number = clampedSum(number.asInt(), change);
}

void pay(Value& number, int price, const char* code) {
    if (price < 0 || number.asInt() < price) throw Refusal{code};
    add(number, -price);
}

void claimOnce(Value& isClaimed) {
    if (std::exchange(isClaimed, true).asBool()) throw Refusal{StandInCodes::kClaimedAlready};
}

void merge(Value& map, const Value& entries) {
    for (const auto& [key, entry] : entries.asMap()) map[key] = entry;
}

void eraseMember(Value& map, const std::string& key) {
    ValueMap members = map.asMap();
    members.erase(key);
    map = std::move(members);
}

void takeGains(Value& player, const Value& report) {
    for (const auto& [key, gain] : report.asMap()) {
        if (key == "gold" || key == "copper" || key == "ownPetExp") {
            add(player[key], gain.asInt());
        } else if (key == "dropCoins") {
            for (const auto& [code, count] : gain.asMap())
                if (Value* purse = findRest(player, ItemType::Currency, "", code)) add(*purse, count.asInt());
        } else if (key == "curUnlockSkillIdx" || key.ends_with("Sn")) {
            player[key] = gain;
        } else if (key == "characterEntMap" || key == "aidEntMap" || key == "policyEntMap" ||
                   key == "forgeEntMap" || key == "equipMap" || key == "policyMap") {
            merge(player[key], gain);
        } else if (key == "materialMap" || key == "itemMap" || key == "fragmentMap" ||
                   key.starts_with("own")) {
            // What was used up may have gone on another device before.
            for (const auto& [id, count] : gain.asMap())
                player[key][id] = std::max(clampedSum(player[key][id].asInt(), count.asInt()), 0);
        }
    }
}

void takeProgress(Value& player, const Value& report) {
    for (const auto& [key, entries] : report.asMap()) {
        if (key == "achMap" || key == "dayMissionMap") {
            for (const auto& [id, upload] : entries.asMap()) takeMissionProgress(player[key][id], upload);
        } else if (key == "guideStatusMap" || key == "funcUnlockStatusMap") {
            merge(player[key], entries);
        } else if (key == "statisMap") {
            for (const auto& [counter, value] : entries.asMap()) {
                if (counter.starts_with("statistics_")) player[counter] = value;
            }
        }
    }
}

void takeLineup(Value& player, Value request) {
    player["curAidId"] = request["aidId"];
    player["curRoleIdMap"][request["roleIdType"].asString()]["roleIdList"] = request["roleId"];
}

std::vector<std::pair<std::string, int>> readRewards(const std::string& rewards) {
    std::vector<std::pair<std::string, int>> items;
    for (const std::string& reward : splitToStringVector(rewards, ",")) {
        const std::size_t end = reward.find_first_of(":@");
        if (end != std::string::npos) {
            items.emplace_back(reward.substr(0, end), std::atoi(reward.c_str() + end + 1));
        } else {
            Value row = ServerTables::findRow("data/reward/RewardInfo.json", "Id", reward);
            items.emplace_back(row["ItemId"].asString(), row["RewardNum"].asInt());
        }
    }
    return items;
}

void grant(ServerCall& call, const std::string& rewards) {
    for (const auto& [id, count] : readRewards(rewards)) grantOne(call, id, count);
}

int refreshEnergy(Value& player) {
    const int most = ServerTables::getParameter("EnergyMaxEnergy", 120);
    const int secondsPerPoint = std::max(1, ServerTables::getParameter("EnergyTimePerOneEnergy", 360));
    const int time = static_cast<int>(now());
    Value& countedAt = player["energyCountedAt"];
    const int missing = most - player["energy"].asInt();
    if (missing <= 0 || countedAt.isNone()) countedAt = time;
    const int points = std::clamp((time - countedAt.asInt()) / secondsPerPoint, 0, std::max(missing, 0));
    add(player["energy"], points);
    add(countedAt, points * secondsPerPoint);
    return missing > points ? secondsPerPoint - (time - countedAt.asInt()) : 0;
}

void addTeamExp(ServerCall& call, int experience) {
    Value& player = call.player();
    const int formerLevel = player["teamLevel"].asInt();
    const auto needed = [&player] {
        Value row =
            ServerTables::findRow("data/teamGrow/teamExp.json", "level", player["teamLevel"].asString());
        return row["exp"].asInt();
    };
    Value& total = player["teamExp"];
    add(total, experience);
    for (int need = needed(); need > 0 && total.asInt() >= need; need = needed()) {
        add(total, -need);
        add(player["teamLevel"], 1);
    }
    if (player["teamLevel"].asInt() > formerLevel) tellAllProperties(call);
}

Value& findCharacter(ServerCall& call, const std::string& characterId) {
    Value& characters = call.player()["characterEntMap"];
    if (!characters.asMap().contains(characterId)) throw Refusal{ReturnCodes::RET_CHARACTER_NOT_EXIST};
    return characters[characterId];
}

void tellProperties(ServerCall& call, const std::string& characterId) {
    findCharacter(call, characterId);
    call.reply["charPropsMap"][characterId] = getProperties(call.player(), characterId);
}

}  // namespace Orvanta
