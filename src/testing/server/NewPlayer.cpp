#include "testing/server/NewPlayer.h"

#include "core/files/Md5.h"
#include "engine/base/Clock.h"
#include "engine/io/FileUtils.h"
#include "testing/Townsfolk.h"
#include "testing/server/JsonText.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/rules/EquipmentRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {
namespace {

namespace fs = std::filesystem;

constexpr char kBeginning[] = R"({
    "gold": 300, "copper": 20000, "energy": 120, "teamLevel": 1, "teamExp": 0, "vipLev": 0, "vipExp": 0,
    "firstRoleId": 1, "characterEntSn": 2, "equipSn": 4, "aidEntSn": 1, "policyEntSn": 1,
    "talent": {"index": 0, "points": 0},
    "characterEntMap": {"1": {
        "infoId": "ASSA_1", "id": 1, "title": "Ayla", "level": 1, "starLevel": 1,
        "equipMap": {"0": 2, "1": 1, "2": 0, "3": 3},
        "skillMap": {"Skill_1": 1, "Skill_2": 1, "Skill_3": 1, "Burst_Blades": 1}}},
    "equipMap": {
        "0": {"infoId": "Dagger_1", "id": 0, "level": 1, "atk": 24, "base_atk": 24, "chId": 1},
        "1": {"infoId": "Armor_1", "id": 1, "level": 1, "def": 12, "hp": 60, "base_def": 12, "base_hp": 60,
              "chId": 1},
        "2": {"infoId": "Helmet_1", "id": 2, "level": 1, "def": 8, "hp": 40, "base_def": 8, "base_hp": 40,
              "chId": 1},
        "3": {"infoId": "Necklace_1", "id": 3, "level": 1, "hp": 80, "skill": 4, "base_hp": 80, "base_skill": 4,
              "chId": 1}},
    "forgeEntSn": 2, "forgeEntMap": {"1": {"infoId": "forge_ASSA_1", "id": 1, "relatedId": 1, "isChar": true}},
    "guideStatusMap": {"guide_win_7": true},
    "curRoleIdMap": {"0": {"roleIdList": [1, -1, -1]}},
    "itemMap": {"Consumables_sweep": 5, "Consumables_exp1": 3},
    "materialMap": {"Ore_1": 10, "ChallengeTicket": 3},
    "recordInfos": {"stage1": {"stageName": "stage1", "enterCount": 0, "passLevel": -1, "eventId": -1}},
    "maxStageIdx": 0, "maxSectionIdx": 0, "maxHardSectionIdx": 0,
    "mailDataMap": {
        "1": {"id": "1", "title": "A purse", "sendBy": "The mayor", "mailType": 1,
              "desc": "A little something for the road.", "reward": "Gold_Coin:50,Copper_Coin:2000"},
        "2": {"id": "2", "title": "Supplies", "sendBy": "The smith", "mailType": 1,
              "desc": "Ore never goes amiss.", "reward": "Ore_1:5"},
        "3": {"id": "3", "title": "Welcome", "sendBy": "The mayor",
              "desc": "The river town is glad to have you. There is a gift for you, too: type WELCOME into Gift Code, among the events."}}
})";

// The files of the folder in "stand-in/players" whose name is the account's at the publisher. An
// account with "#" is one for the play-test driver's whole game.
std::set<fs::path> findPreparations(const std::string& account) {
    const std::string wanted = account.find('#') == std::string::npos ? account : "@tovixtester";
    std::set<fs::path> files;
    std::error_code error;
    for (const auto& folder :
         fs::directory_iterator(FileUtils::instance().packagePath() + "/stand-in/players", error)) {
        if ("@tovix" + folder.path().filename().string() != wanted) continue;
        for (const auto& file : fs::directory_iterator(folder)) files.insert(file.path());
    }
    return files;
}

// Each row of such a table has under "start" what a new player has of it.
ValueList listBeginnings(const std::string& table) {
    ValueList beginnings;
    for (Value row : readOwnRows(table)) {
        row["start"]["infoId"] = row["infoId"];
        beginnings.push_back(row["start"]);
    }
    return beginnings;
}

}  // namespace

void overlay(Value& target, const Value& change) {
    if (change.kind() != Value::Kind::map) {
        target = change;
        return;
    }
    if (target.kind() != Value::Kind::map) target = ValueMap();
    for (const auto& [key, value] : change.asMap()) overlay(target[key], value);
}

Value newPlayer(const std::string& account, int serverId) {
    Value player = valueOfJson(kBeginning);
    player["DhammaManager"] = makeManuals();
    player["petDataList"] = listBeginnings("pets");
    player["shenqiDataList"] = listBeginnings("artifacts");
    player["record_id"] = "zipRecord_" + std::to_string(serverId) + "_" + account;
    // Names like this one are shown as "nameless".
    player["recordName"] = "@tovix" + md5(account).substr(0, 6);
    player["createRecordTime"] = static_cast<int>(now());
    for (const auto& [id, mail] : player["mailDataMap"].asMap())
        player["mailDataMap"][id]["startTime"] = getMailDate();
    for (const fs::path& file : findPreparations(account))
        overlay(player, valueOfJson(FileUtils::instance().readFile(file)));
    return player;
}

void settleTownsfolk(ServerAccounts& accounts, int serverId) {
    constexpr int kLevelsPerStar = 15;
    for (const Townsperson& person : kTownsfolk) {
        if (accounts.hasPlayer(person.account, serverId)) continue;
        Value player = newPlayer(person.account, serverId);
        merge(player, ValueMap{{"recordName", person.name},
                               {"playerHeadIconIdx", std::to_string(person.headIcon)},
                               {"teamLevel", person.level},
                               {"teamExp", person.level},
                               {"isTownsperson", true}});
        Value& leader = player["characterEntMap"]["1"];
        merge(leader, ValueMap{{"infoId", person.leader},
                               {"level", person.level},
                               {"starLevel", 1 + person.level / kLevelsPerStar}});
        if (person.leader != std::string_view("ASSA_1"))
            merge(leader, ValueMap{{"title", ""}, {"equipMap", ValueMap()}, {"skillMap", ValueMap()}});
        accounts.savePlayer(person.account, serverId, player);
    }
}

}  // namespace Orvanta
