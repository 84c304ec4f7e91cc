// What makes the team stronger.
#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "journeys/weeks/Errands.h"
#include "testing/server/JsonText.h"

namespace Orvanta {
namespace {

constexpr int kManuals = 6;
constexpr int kManualSlots = 5;

bool raiseSkills(FreePlayer& player) {
    bool hasRisen = false;
    Value heroes = player.own()["characterEntMap"];
    for (const int id : player.listHeroes()) {
        const std::string key = std::to_string(id);
        for (const auto& [skill, level] : heroes[key]["skillMap"].asMap()) {
            const ValueMap request{{"charInstanceId", id}, {"skillId", skill}};
            // At some levels only a material helps.
            do hasRisen |= player.askWhileGranted("skillLevUpOnce", request);
            while (player.ask("skillAdvance", request));
        }
    }
    return hasRisen;
}

bool recruitAndPromote(FreePlayer& player) {
    bool hasGrown = false;
    Value own = player.own();
    for (const auto& [id, count] : own["fragmentMap"].asMap())
        hasGrown |= player.ask("role/fragment", {{"fragment", id}}) ||
                    player.ask("makeItemByFragmentId", {{"id", id}});
    for (const auto& [map, entities] : {std::pair("characterEntMap", own["characterEntMap"]),
                                        {"aidEntMap", own["aidEntMap"]},
                                        {"policyEntMap", own["policyEntMap"]}}) {
        for (auto [id, entity] : entities.asMap()) {
            const ValueMap request{{"id", "Fragment_" + entity["infoId"].asString()}, {"instance_id", id}};
            hasGrown |= player.askWhileGranted("upgradeEntStarLevelByFragmentId", request);
        }
    }
    for (const auto& [id, hero] : own["characterEntMap"].asMap())
        hasGrown |= player.askWhileGranted("role/advance", {{"ch_id", id}});
    return hasGrown;
}

// Each hero as many as his level takes.
bool readScrolls(FreePlayer& player) {
    bool hasRead = false;
    for (const int hero : player.listHeroes())
        for (const char* scroll : {"Consumables_exp1", "Consumables_exp2", "Consumables_exp3"})
            hasRead |= player.askWhileGranted(
                "useExpAddItemEx", {{"equipInstanceId", hero}, {"materialMap", ValueMap{{scroll, 1}}}});
    return hasRead;
}

bool strengthen(FreePlayer& player) {
    bool hasGrown = false;
    Value own = player.own();
    for (auto [id, piece] : own["equipMap"].asMap()) {
        if (piece["chId"].asInt() < 0) continue;
        if (!player.ask("autoStrengtheningEquip", {{"equipId", id}})) continue;
        hasGrown = true;
        player.countFor(DayMission::reinforcing);
    }
    return hasGrown;
}

// The leader's weapon takes in what nobody wears.
bool wearTheBest(FreePlayer& player) {
    player.readRecord();
    if (!player.isShown("charBtn")) player.tap("allZoomBtn");
    player.tap("charBtn");
    player.wait(1);
    player.tap("auto-equip-bwl");
    player.goToTown();
    Value own = player.own();
    ValueList spares;
    for (auto [id, piece] : own["equipMap"].asMap())
        if (piece["chId"].asInt() < 0) spares.emplace_back(Value(id).asInt());
    return player.ask("refiningEquip",
                      {{"refining_id", own["characterEntMap"]["1"]["equipMap"]["0"]}, {"cost", spares}});
}

// The rarest that he has.
Value chooseMaterials(Value stock, const std::vector<std::string>& kinds) {
    ValueList chosen;
    for (const std::string& kind : kinds) {
        const ItemDataInfo* best = nullptr;
        for (const auto& [id, item] : ConfigDataManager::getInstance()->m_itemInfoMap)
            if (item.SubType == kind && stock[id].asInt() > 0 && (!best || item.Rarity > best->Rarity))
                best = &item;
        if (!best) return {};
        stock[best->ItemID] = stock[best->ItemID].asInt() - 1;
        chosen.emplace_back(best->ItemID);
    }
    return chosen;
}

bool forge(FreePlayer& player) {
    constexpr int kDaggers = 3;
    constexpr int kAssassin = 1;
    const Value materials =
        chooseMaterials(player.own()["materialMap"], {"Ore", "Ore", "Ore", "Bone", "Wood", "Leather"});
    const ValueMap request{{"forgeEntId", "forge_ASSA_1"},
                           {"equipType", kDaggers},
                           {"jobType", kAssassin},
                           {"materialList", materials}};
    if (!player.ask("startForge", request) || !player.ask("getForgeData")) return false;
    player.countFor(DayMission::forging);
    return true;
}

// An errand of its own: else the study would hide what it has cost.
bool copyPages(FreePlayer& player) {
    bool hasCopied = false;
    for (const char* id : {"Dhamma_page", "Dhamma_volume"})
        hasCopied |= player.askWhileGranted("dhammaCombineMaterial", {{"id", id}}, kManuals);
    return hasCopied;
}

bool studyManuals(FreePlayer& player) {
    bool hasGrown = false;
    for (int manual = 0; manual < kManuals; ++manual) {
        for (int slot = 0; slot < kManualSlots; ++slot)
            hasGrown |= player.ask("dhammaEquipSlot", {{"kind", manual}, {"slot", slot}});
        hasGrown |= player.ask("dhammaForge", {{"kind", manual}});
    }
    hasGrown |= player.ask("oenKeyDhammaUpgradeLevel");
    return hasGrown;
}

// One of each kind, the best that he has.
void fitGems(FreePlayer& player, const char* pet) {
    ValueMap gems;
    for (const auto& [slot, kind] : {std::pair("0", "Gem_Atk"), {"1", "Gem_Hp"}})
        for (const char* level : {"1", "2", "3"})
            if (const std::string gem = std::string(kind) + level; player.countOwned("ownPetGemMap", gem) > 0)
                gems[slot] = gem;
    const ValueMap change{{"petInfoId", pet}, {"gemSetmap", gems}};
    const ValueMap operation{{"type", "petGemSet"}, {"param", jsonOfValue(change)}};
    player.ask("uploadCacheWebserversOper", {{"cacheOperList", ValueList{operation}}});
}

bool feedPets(FreePlayer& player) {
    bool hasGrown = false;
    for (const char* pet : {"Pet_Fox", "Pet_Turtle", "Pet_Phoenix"}) fitGems(player, pet);
    player.ask("composeGem", {{"gemId", ""}});
    for (const char* pet : {"Pet_Fox", "Pet_Turtle", "Pet_Phoenix"})
        for (const int times : {10, 1})
            hasGrown |= player.askWhileGranted("addPetExp", {{"petId", pet}, {"times", times}});
    return hasGrown;
}

bool arrangeFormation(FreePlayer& player) {
    constexpr int kSlots = 9;
    for (int slot = 0; slot < kSlots; ++slot) player.ask("buyPolicySlot", {{"index", slot}});
    Value own = player.own();
    const ValueList slots = own["policy"]["policy_info"].asList();
    ValueMap board;
    int slot = 1;
    for (const auto& [id, piece] : own["policyEntMap"].asMap()) {
        while (slot < std::ssize(slots) && slots[slot].asInt() == 0) ++slot;
        if (slot >= std::ssize(slots)) break;
        board[std::to_string(slot++)] = Value(id).asInt();
    }
    if (board.empty()) return false;
    return player.ask("updateCharPolicyMapDataV3", {{"roleIdType", "0"},
                                                    {"roleId", own["curRoleIdMap"]["0"]["roleIdList"]},
                                                    {"aidId", own["curAidId"]},
                                                    {"policy_maps", ValueList{board}},
                                                    {"policy_color_nums", ValueList{ValueList(4, 0)}}});
}

bool wakeArtifacts(FreePlayer& player) {
    bool hasGrown = false;
    for (const int index : {0, 1, 2}) hasGrown |= player.askWhileGranted("upgradeShenqi", {{"index", index}});
    return hasGrown;
}

bool raiseSouls(FreePlayer& player) {
    bool hasGrown = false;
    player.ask("soulOpen");
    const Value souls = player.answer["soul_info"];
    for (const auto& [id, soul] : souls.asMap()) {
        player.ask("soulAttach", {{"soul_id", id}, {"ch_id", player.listHeroes().front()}});
        do hasGrown |= player.askWhileGranted("soulUpgrade", {{"soul_id", id}});
        while (player.ask("soulAdvanced", {{"soul_id", id}}));
    }
    while (player.countOwned("materialMap", "StarCoin") > 0 && player.ask("soulSummon")) hasGrown = true;
    player.ask("soulClaimSummonReward");
    for (const auto& [soul, shard] : {std::pair(0, "Soul_foxShard"), {1, "Soul_bearShard"}})
        player.askWhileGranted("soulDecompose", {{"soul", soul}, {"item_id", shard}, {"num", 1}});
    return hasGrown;
}

}  // namespace

// What takes all copper comes last.
const std::vector<Errand> kGrowth{
    {FuncUIType::Forge, forge},
    {FuncUIType::Character, wearTheBest},
    {FuncUIType::Hero, recruitAndPromote},
    {FuncUIType::Character, readScrolls},
    {FuncUIType::Soul, raiseSouls},
    {FuncUIType::Pet, feedPets},
    {std::nullopt, wakeArtifacts},
    {FuncUIType::Character, raiseSkills},
    {FuncUIType::Policy, arrangeFormation},
    {FuncUIType::Dhamma, copyPages},
    {FuncUIType::Dhamma, studyManuals},
    {FuncUIType::Talent, [](FreePlayer& player) { return player.ask("oneKeyActiveTalent"); }},
    {FuncUIType::EquipReinforce, strengthen}};

}  // namespace Orvanta
