// Heroes, their skills, equipment and companions.
#include "app/Navigation.h"
#include "engine/ui/ListView.h"
#include "features/characters/popups/CharUseExpUpgradeUI.h"
#include "features/characters/skills/BuySkillPointNoticeLayer.h"
#include "features/equipment/forge/ForgeResultLayer.h"
#include "journeys/deeds/Doer.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

// Builds the table of deeds that make heroes, equipment, manuals, pets, gems, artifacts and souls
// grow. A row joins a name and the expected call to the steps that lead up to the deed and the
// steps that do it, and where needed adds JSON state and how soon the deed may come again. The
// helpers and constants above the table supply ways or state that rows use. They are initialised
// from top to bottom, so whatever a row reads must stay above the table.
std::vector<Step> toHeroes(const std::string& tab) {
    // For "2" the last target is "head-btns-node/2", the tab GivesStar needs; RaisesRarity passes
    // "4".
    return {"charBtn", pause(2), Target("head-btns-node/" + tab)};
}

// Reaches a hero through the collection by calling the scene directly instead of tapping a way
// there. The wait for the power label and one second more let the screen settle before the hero is
// tapped.
std::vector<Step> toCollection(const Target& hero) {
    const auto open = [](Doer& player) {
        MainTownScene::jumpToThisSceneAndShowEntHandBookUI();
        player.waitFor("power-total-add-richlabel");
        player.wait(1);
    };
    // The lambda captures nothing, so the step made from it stays valid after this function
    // returns.
    return {open, hero};
}

// Ticks the box in one row of the ten-roll list, so that doBtn has a choice to act on in
// TakesOneOfTen. Waiting for doBtn and half a second more comes first, because the list is
// dereferenced without a check and must already hold its rows.
const Step chooseRoll = [](Doer& player) {
    player.waitFor("doBtn");
    player.wait(0.5f);
    Node& row = *player.find<ListView>("listView").getItem(9);
    // The search starts from the row, since a search by name over the whole screen could hit the
    // checkBox of another row.
    player.tap(Screen::findIn(row, "checkBox").at(0));
};

// No button opens it.
const Step openScrollsForLevel = [](Doer&) { showWindow(CharUseExpUpgradeUI::create(1)); };

// A tap on a skill does it, unless a point has come back meanwhile.
const Step offerSkillPoints = [](Doer&) { showWindow(BuySkillPointNoticeLayer::create()); };

// State shared by Refines, Forges and TakesForgedPiece: three loose pieces and twelve of each of
// four materials. Each map key repeats the piece's own id, and equipSn stands above all three ids;
// keep both true when adding a piece.
const std::string kSpares = R"({"equipSn": 2000, "equipMap": {
    "901": {"infoId": "Ring_tempered", "id": 901, "chId": -1},
    "902": {"infoId": "Helmet_reed", "id": 902, "chId": -1},
    "905": {"infoId": "Dagger_night", "id": 905, "chId": -1}},
    "materialMap": {"Ore_3": 12, "Bone_3": 12, "Leather_3": 12, "Wood_3": 12}})";

// State for PutsInMaterial and CombinesMaterial. The stage entries agree with maxStageIdx: stage12
// has a passLevel of 3, while stage13 has not been entered and stands at -1.
const std::string kManuals = R"({"maxStageIdx": 12, "recordInfos": {
    "stage12": {"passLevel": 3},
    "stage13": {"stageName": "stage13", "enterCount": 0, "passLevel": -1, "eventId": -1}},
    "materialMap": {"Dhamma_ink": 9, "Dhamma_paper": 6}})";

// Opens the forge by navigation and returns only once btnNote is there and a second has passed, so
// the row's next step can tap at once.
const Step openForge = [](Doer& player) {
    navigationFromMainTo("forge_weapon_ui", "test");
    player.waitFor("btnNote");
    player.wait(1);
};

// Writes the state for AdvancesManual: six equal manuals at level 0, each with five slots and five
// matching flags, of which only the first is filled and set.
std::string fillManuals() {
    std::string manuals;
    for (int manual = 0; manual < 6; ++manual)
        manuals +=
            R"({"curForge": 0, "curLevel": 0, "forgeCost": 2000, "curSlots": ["Dhamma_ink", "", "", "", ""],
                       "curSlotEquipped": [1, 0, 0, 0, 0]},)";
    // Each entry ends in a comma, and the last one is overwritten by the bracket that closes
    // m_kinds: "{a},{b}," becomes "{a},{b}]". The loop must run at least once, as back() on an
    // empty string is undefined.
    manuals.back() = ']';
    return R"({"DhammaManager": {"m_kinds": [)" + manuals + "}}";
}

// A piece that waits since an earlier time comes by itself.
const Step fillForge = [](Doer& player) {
    // Gives a waiting piece time to show its window before the next line looks for it.
    player.wait(2);
    // With the result already on top there is nothing to fill, and the forge buttons below are
    // left alone.
    if (topWindow<ForgeResultLayer>()) return;
    player.tap("oneKeyPutBtn");
    player.tap("forgeBtnNode/btn");
    // Ends with the button on screen, because quench looks for it only once and does not wait for
    // it.
    player.waitFor("cuihuoBtn");
};
// Finishes either outcome of fillForge. After a fresh forging it taps the button; after the early
// return, where the button may be absent, it skips the tap. The wait of five seconds follows in
// both cases.
const Step quench = [](Doer& player) {
    if (player.isShown("cuihuoBtn")) player.tap("cuihuoBtn");
    player.wait(5);
};

// An artifact can be refined once it has risen three times.
const std::vector<Step> kToRefining{"shenqiBtn", pause(),      "levelUpBtn", pause(),    "levelUpBtn",
                                    pause(),     "levelUpBtn", pause(5),     "slotBtn1", pause()};

// The act of one row often becomes part of the way of the next: RefinesArtifact ends with xlBtn,
// while TakesRefining taps it on the way and then acts on replaceBtn. The ten-roll pair and the
// two soul summoning rows work alike, so a renamed button has to change in both. The rolls differ
// in length too: TakesRefining gives five, TakesOneOfTen eleven, a 50 followed by ten 90s.
const Deeds kGrowth{
    {"RaisesSkill", {"skillLevUpOnce"}, {"skillBtn", pause(2)}, {"Skill_2/levelUpBtn"}},
    {"RaisesAllSkills",
     {"uploadCacheWebserversOper"},
     {"skillBtn", pause(2)},
     {"one-key-up-bwl"},
     R"({"curSkillPoint": 8})",
     Deed::Again::never},
    {"BuysSkillPoints",
     {"buySkillPoint"},
     {"skillBtn", pause(2), offerSkillPoints, pause()},
     {"buyBtn"},
     R"({"curSkillPoint": 0})",
     Deed::Again::notTomorrow},
    {"AdvancesSkill",
     {"skillAdvance"},
     {"skillBtn", pause(2), "Skill_1/levelUpBtn", pause()},
     {"advanceBtn"},
     R"({"characterEntMap": {"1": {"skillMap": {"Skill_1": 5}}}, "materialMap": {"SkillManual": 9}})",
     Deed::Again::never},
    {"OpensTalent",
     {"activeTalent"},
     {"talentBtn", pause(2)},
     {"active-bwl"},
     R"({"talent": {"index": 2, "points": 9}})"},
    {"GivesStar", {"on_custom"}, toHeroes("2"), {"up-bwl"}, R"({"fragmentMap": {"Fragment_ASSA_1": 999}})"},
    {"RaisesRarity",
     {"role/advance"},
     toHeroes("4"),
     {"up-bwl"},
     R"({"materialMap": {"Advance_jade": 90, "Leather_1": 90}})"},
    {"Recruits", {"role/fragment"}, toCollection("Girl_by"), {"info-up-bwl"}, "{}", Deed::Again::never},
    {"ReadsScroll",
     {"useExpAddItemEx"},
     {"charBtn", pause(2), "levelBtn", pause(), "mt-1-ib"},
     {"upgrade-btn"}},
    {"ReadsScrollsForLevel",
     {"useExpAddItem"},
     {openScrollsForLevel, pause(2)},
     {"upgradeBtn"},
     R"({"itemMap": {"Consumables_exp1": 900}})"},
    {"UnlocksFormationSlot",
     {"buyPolicySlot"},
     {enter("policy", "policyNodeRoot"), "policyNodeRoot/slot4/charBtn", pause()},
     {"RandomShopConfirmLayer/confirmBtn"},
     R"({"policy": {"policy_info": []}})",
     Deed::Again::never},
    {"WearsTheBest",
     {"uploadCacheWebserversOper"},
     {"charBtn", pause(2)},
     {"auto-equip-bwl"},
     R"({"equipSn": 2000, "equipMap": {"900": {"infoId": "Dagger_1", "id": 900, "atk": 200, "refining_exp": 50000, "chId": -1}}})",
     Deed::Again::never},

    {"Strengthens", {"strengtheningEquip"}, {"qianghuaBtn", pause(2)}, {"up-bwl"}},
    {"StrengthensToTheTop",
     {"autoStrengtheningEquip"},
     {"qianghuaBtn", pause(2)},
     {"auto-up-bwl"},
     "{}",
     Deed::Again::never},
    {"Refines",
     {"refiningEquip"},
     {"qianghuaBtn", pause(2), "head-btns-node/2", "auto-up-bwl"},
     {"up-bwl"},
     kSpares,
     Deed::Again::never},
    {"Forges",
     {"startForge"},
     {openForge, "oneKeyPutBtn", pause(), "forgeBtnNode/btn", "cuihuoBtn"},
     {"cuihuoBtn"},
     kSpares,
     Deed::Again::anyTime,
     {},
     true},
    {"RaisesManual", {"dhammaUpgradeLevel"}, {"dhammaBtn", pause()}, {"up-level-bwl"}},
    {"PutsInMaterial", {"dhammaEquipSlot"}, {"dhammaBtn", pause()}, {"s-1-ib"}, kManuals, Deed::Again::never},
    {"CombinesMaterial",
     {"dhammaCombineMaterial"},
     {"dhammaBtn", pause(), "s-3-ib"},
     {"combine-bwl"},
     kManuals,
     Deed::Again::never},

    {"AdvancesManual",
     {"dhammaForge"},
     {"dhammaBtn", pause()},
     {"forge-bwl"},
     fillManuals(),
     Deed::Again::never},
    {"TakesForgedPiece",
     {"getForgeData"},
     {openForge, fillForge},
     {quench},
     kSpares,
     Deed::Again::anyTime,
     {},
     true},

    {"TransfersLevel",
     {"equipStrengtheningTransfer"},
     {"qianghuaBtn", pause(2), "head-btns-node/3", "src-icon", reach(itemBox("Dagger_night")), "dst-icon",
      reach(itemBox("Helmet_reed"))},
     {"trans-bwl"},
     R"({"itemMap": {"Consumables_shift": 50}, "equipSn": 2000, "equipMap": {
         "902": {"infoId": "Helmet_reed", "id": 902, "chId": -1},
         "905": {"infoId": "Dagger_night", "id": 905, "chId": -1, "strengthening_lv": 4}}})",
     Deed::Again::never},
    {"RaisesAllManuals",
     {"oenKeyDhammaUpgradeLevel"},
     {"dhammaBtn", pause()},
     {"auto-btn"},
     "{}",
     Deed::Again::never},

    {"FeedsPet", {"addPetExp"}, {"petBtn", "feedBtn", pause()}, {"feedOneBtn"}},
    {"ComposesGem", {"composeGem"}, {"petBtn", "box1/btn", itemBox("Gem_Atk1"), pause()}, {"composeBtn"}},
    {"FitsGem",
     {"uploadCacheWebserversOper"},
     {"petBtn", "box1/btn", itemBox("Gem_Atk1"), pause()},
     {"equipBtn"},
     "{}",
     Deed::Again::never},
    {"RaisesArtifact", {"upgradeShenqi"}, {"shenqiBtn", pause()}, {"levelUpBtn"}},
    {"RefinesArtifact",
     {"xilianShenqi"},
     kToRefining,
     {"xlBtn"},
     R"({"rolls": [50, 50, 50, 50, 60, 60, 60, 60]})"},
    {"TakesRefining",
     {"xilianReplace"},
     onward(kToRefining, {"xlBtn", pause()}),
     {"replaceBtn"},
     R"({"rolls": [50, 90, 90, 90, 90]})",
     Deed::Again::never},
    {"RefinesTenTimes",
     {"xilianShenqiTen"},
     onward(kToRefining, {"xilianLayer/xlTenBtn", "checkBox3"}),
     {"xilianTenLayer/xlTenBtn"}},
    {"TakesOneOfTen",
     {"xilianReplaceTen"},
     onward(kToRefining, {"xilianLayer/xlTenBtn", "checkBox3", "xilianTenLayer/xlTenBtn", chooseRoll}),
     {"doBtn"},
     R"({"rolls": [50, 90, 90, 90, 90, 90, 90, 90, 90, 90, 90]})",
     Deed::Again::never},
    {"AdvancesSoul",
     {"soulAdvanced"},
     {"soulBtn", pause(2)},
     {"levelup-bwl"},
     R"({"soul": {"soul_info": {"0": {"level": 2, "advance_lv": 0, "saveCharInstanceId": -1}}}})",
     Deed::Again::never},
    {"RaisesSoul", {"soulUpgrade"}, {"soulBtn", pause(2)}, {"levelup-bwl"}},
    {"SummonsSouls", {"soulSummon"}, {"soulBtn", pause(2), "head-btns-node/2"}, {"light-bwl"}},
    {"ClaimsSummonedSouls",
     {"soulClaimSummonReward"},
     {"soulBtn", pause(2), "head-btns-node/2", "light-bwl", pause()},
     {"claim-bwl"},
     R"({"rolls": [0, 0]})"},
    {"AttachesSoul",
     {"soulAttach"},
     {"soulBtn", pause(2), "head", "Ayla"},
     {"returnBtn"},
     "{}",
     Deed::Again::never},
    {"BreaksShardsDown",
     {"soulDecompose"},
     {"soulBtn", pause(2), "head-btns-node/3", "setNum/addBtn", "de-bwl"},
     {"confirmBtn"}},
};

}  // namespace
}  // namespace Orvanta
