// What makes the team stronger.
#include "app/Navigation.h"
#include "features/characters/skills/SkillAdvanceLayer.h"
#include "journeys/weeks/Errands.h"
#include "player/items/ItemBoxWithText.h"
#include "record/types/EquipData.h"

namespace Orvanta {
namespace {

// Who fights.
std::vector<int> listTeam(DailyPlayer& player) {
    std::vector<int> team = player.listHeroes();
    team.resize(std::min<std::size_t>(team.size(), 3));
    return team;
}

const CharacterData& heroOf(int id) {
    return record().m_characterDataMap.at(id);
}

void chooseHero(DailyPlayer& player, int id) {
    const std::string head = "head-node/" + heroOf(id).m_infoId;
    player.scrollTo(head, "head-node/content-listview");
    player.tap(head);
}

bool raiseSkills(DailyPlayer& player) {
    bool hasRisen = false;
    player.open("charBtn");
    player.tap("head-btns-node/3");
    for (const int hero : listTeam(player)) {
        chooseHero(player, hero);
        hasRisen |= player.press("one-key-up-bwl", {"uploadCacheWebserversOper"}, 1);
        // At some levels only a material helps.
        for (const auto& [skill, level] : std::vector(heroOf(hero).m_saveSkillMap)) {
            if (player.textOf(skill + "/levelUpBtn") != "Advance") continue;
            player.tap(skill + "/levelUpBtn");
            if (topWindow<SkillAdvanceLayer>()) hasRisen |= player.press("advanceBtn", {"skillAdvance"}, 1);
            leaveWindowsAbove(1);
        }
    }
    closeAll();
    return hasRisen;
}

// Heroes, their aids and the pieces of the formation, wherever a dot says that the letters suffice.
bool recruit(DailyPlayer& player) {
    bool hasGrown = false;
    player.open("charBtn");
    player.tap("navCharSetBtn");
    player.waitFor("power-total-add-richlabel");
    player.wait(1);
    for (const char* kind : {"mark-1-btn", "mark-2-btn", "mark-3-btn"}) {
        player.tap(kind);
        std::vector<std::string> waiting;
        for (Node* dot : Screen::findIn(*topWindow(), "_TopRightNoticeSpr"))
            if (const std::string id = dot->getParent()->getName(); !id.starts_with("mark-"))
                waiting.push_back(id);
        for (const std::string& id : waiting) {
            player.scrollTo(id);
            player.tap(id);
            hasGrown |= player.press("info-up-bwl", {"role/fragment", "makeItemByFragmentId", "on_custom"});
        }
    }
    closeAll();
    return hasGrown;
}

bool promote(DailyPlayer& player) {
    bool hasGrown = false;
    player.open("charBtn");
    player.tap("head-btns-node/4");
    for (const int hero : listTeam(player)) {
        chooseHero(player, hero);
        hasGrown |= player.press("up-bwl", {"role/advance"});
    }
    closeAll();
    return hasGrown;
}

// Each hero as many as his level takes.
bool readScrolls(DailyPlayer& player) {
    constexpr int kAtOnce = 5;
    bool hasRead = false;
    player.open("charBtn");
    for (const int hero : listTeam(player)) {
        if (record().getExpScrollCount() == 0) break;
        chooseHero(player, hero);
        player.tap("levelBtn");
        player.wait(1);
        for (const std::string scroll : {"1", "2", "3", "4", "5"}) {
            const int count = std::min(player.countOwned("itemMap", "Consumables_exp" + scroll), kAtOnce);
            for (int taps = 0; taps < count; ++taps) player.tap("mt-" + scroll + "-ib");
        }
        hasRead |= player.press("upgrade-btn", {"useExpAddItemEx"}, 1);
        player.tap("close-btn");
    }
    closeAll();
    return hasRead;
}

Target pieceOf(int id) {
    const auto isIt = [id](Node& node) {
        const auto* box = dynamic_cast<ItemBoxWithText*>(&node);
        return box && box->m_cellData.equipInstanceId == id;
    };
    return {"piece " + std::to_string(id), isIt, Place::current()};
}

bool strengthen(DailyPlayer& player) {
    bool hasGrown = false;
    player.open("qianghuaBtn");
    for (const int hero : listTeam(player)) {
        // A record may come meanwhile.
        const auto pieces = heroOf(hero).m_saveEquipInstanceIdMap;
        for (const auto& [slot, piece] : pieces) {
            if (piece < 0) continue;
            player.scrollTo(beside("ListView_1", pieceOf(piece)), "ListView_1");
            player.tap(beside("ListView_1", pieceOf(piece)));
            hasGrown |= player.press("auto-up-bwl", {"autoStrengtheningEquip"}, 1);
        }
    }
    closeAll();
    return hasGrown;
}

// The leader's weapon takes in what nobody wears.
bool wearTheBest(DailyPlayer& player) {
    player.open("charBtn");
    player.tap("auto-equip-bwl");
    closeAll();
    player.open("qianghuaBtn");
    player.tap("head-btns-node/2");
    player.tap("auto-up-bwl");
    const bool hasRefined = player.press("up-bwl", {"refiningEquip"}, 1);
    closeAll();
    return hasRefined;
}

bool forge(DailyPlayer& player) {
    navigationFromMainTo("forge_weapon_ui", "");
    player.waitFor("btnNote");
    player.wait(1);
    player.tap("oneKeyPutBtn");
    player.wait(1);
    player.tap("forgeBtnNode/btn");
    const bool hasForged = player.isShown("cuihuoBtn");
    while (player.isShown("cuihuoBtn")) player.tap("cuihuoBtn");
    player.wait(5);
    closeAll();
    return hasForged;
}

// A material that is lacking is copied from others, where the window offers that.
bool studyManuals(DailyPlayer& player) {
    constexpr int kManuals = 6;
    constexpr int kSlots = 5;
    bool hasGrown = false;
    player.open("dhammaBtn");
    const RefPtr window(topWindow());
    for (int manual = 1; manual <= kManuals; ++manual) {
        player.tap("d-" + std::to_string(manual) + "-ib");
        if (topWindow() != window) break;
        for (int slot = 1; slot <= kSlots; ++slot) {
            player.tap("s-" + std::to_string(slot) + "-ib");
            if (player.isShown("combine-bwl"))
                player.press("combine-bwl", {"dhammaCombineMaterial", "dhammaEquipSlot"});
            leaveWindowsAbove(1);
        }
        hasGrown |= player.press("forge-bwl", {"dhammaForge"}, 1);
    }
    hasGrown |= player.press("auto-btn", {"oenKeyDhammaUpgradeLevel"}, 1);
    closeAll();
    return hasGrown;
}

bool openTalents(DailyPlayer& player) {
    player.open("talentBtn");
    const bool hasOpened = player.press("auto-btn", {"activeTalent"}, 1);
    player.wait(4);
    closeAll();
    return hasOpened;
}

// The panel opens from a slot that is open and has gems of its kind.
void fitGems(DailyPlayer& player) {
    for (const char* slot : {"box1/btn", "box2/btn"}) {
        player.tap(slot);
        if (player.isShown("oneKeySetBtn")) {
            player.tap("oneKeySetBtn");
            player.tap("oneKeyComposeBtn");
            player.tap("GemEquipLayer/closeBtn");
        }
        leaveWindowsAbove(1);
    }
}

bool feedPets(DailyPlayer& player) {
    player.open("petBtn");
    fitGems(player);
    player.tap("feedBtn");
    bool hasGrown = false;
    for (const char* meal : {"feedTenBtn", "feedOneBtn"}) hasGrown |= player.press(meal, {"addPetExp"});
    closeAll();
    return hasGrown;
}

bool arrangeFormation(DailyPlayer& player) {
    constexpr int kSlots = 8;
    player.tapInWorld("policyDoor");
    player.waitFor("autoPut");
    player.wait(1);
    for (int slot = 1; slot <= kSlots; ++slot) {
        const std::string place = "policyNodeRoot/slot" + std::to_string(slot);
        if (!player.isShown(place + "/lock-node")) continue;
        player.tap(place + "/charBtn");
        const bool hasOffer = player.isShown("RandomShopConfirmLayer/confirmBtn");
        if (hasOffer) player.tap("RandomShopConfirmLayer/confirmBtn");
        leaveWindowsAbove(1);
        if (!hasOffer) break;
    }
    player.tap("autoPut");
    closeAll();
    return true;
}

bool wakeArtifacts(DailyPlayer& player) {
    player.open("shenqiBtn");
    const bool hasGrown = player.press("levelUpBtn", {"upgradeShenqi"});
    closeAll();
    return hasGrown;
}

bool raiseSouls(DailyPlayer& player) {
    bool hasGrown = false;
    player.open("soulBtn");
    player.wait(2);
    hasGrown |= player.press("levelup-bwl", {"soulUpgrade", "soulAdvanced"});
    player.tap("head-btns-node/2");
    while (player.countOwned("materialMap", "StarCoin") > 0 && player.press("light-bwl", {"soulSummon"}, 1))
        hasGrown |= player.press("claim-bwl", {"soulClaimSummonReward"}, 1);
    player.tap("head-btns-node/3");
    player.tap("maxBtn");
    player.tap("de-bwl");
    if (player.isShown("confirmBtn")) player.tap("confirmBtn");
    closeAll();
    return hasGrown;
}

}  // namespace

// What takes all copper comes last.
const std::vector<Errand> kGrowth{{FuncUIType::Forge, forge},
                                  {FuncUIType::Character, wearTheBest},
                                  {FuncUIType::Hero, recruit},
                                  {FuncUIType::Character, promote},
                                  {FuncUIType::Character, readScrolls},
                                  {FuncUIType::Soul, raiseSouls},
                                  {FuncUIType::Pet, feedPets},
                                  {std::nullopt, wakeArtifacts},
                                  {FuncUIType::Character, raiseSkills},
                                  {FuncUIType::Policy, arrangeFormation},
                                  {FuncUIType::Dhamma, studyManuals},
                                  {FuncUIType::Talent, openTalents},
                                  {FuncUIType::EquipReinforce, strengthen}};

}  // namespace Orvanta
