/*
 * Checks the arithmetic and the texts of the equipment features without an engine or server
 * fixture. Formulas and rules are called with plain numbers, while the two managers are filled
 * from JSON and then queried. Each manager is local to its test, so nothing loaded carries over.
 */
#include <gtest/gtest.h>
#include <rapidjson/document.h>

#include "features/equipment/dhamma/DhammaManager.h"
#include "features/equipment/forge/ForgeRules.h"
#include "features/equipment/growth/EquipFuncMgr.h"
#include "features/equipment/tooltips/EquipTexts.h"

namespace Orvanta {
namespace {

// The lookup hands back the fallback it is given for each name, so the formulas run on their
// built-in values.
const GrowthFormulas kDefaults([](const std::string&, float missing) { return missing; });

JsonDocument parse(const std::string& text) {
    JsonDocument document;
    parseJson(text, document);
    return document;
}

TEST(GrowthFormulas, ExperienceMakesRefiningLevels) {
    // At rarity 0 the levels start at 0, 10, 20 and 50. Rest is what lies beyond the start: 49 -
    // 20 = 29. At rarity 45 level 2 starts at 320 and needs 480, 16 times as much.
    for (const auto& [exp, rarity, level, need, rest] : {std::tuple{9, 0, 0, 10, 9},
                                                         {10, 19, 1, 10, 0},
                                                         {49, 0, 2, 30, 29},
                                                         {50, 0, 3, 50, 0},
                                                         {320, 45, 2, 480, 0}}) {
        const RefiningProgress progress = kDefaults.refiningProgress(exp, rarity);
        EXPECT_EQ(std::tuple(progress.level, progress.need, progress.rest), std::tuple(level, need, rest))
            << exp;
    }
    EXPECT_EQ(kDefaults.transferMaterialCount(5, 45), 18);
}

TEST(EquipFuncMgr, ALevelWithoutAnEntryHasTheHighestOnes) {
    EquipFuncMgr growth;
    growth.loadConfig(
        parse(R"({"equipForceCfg": {"0": {"cost": 100}, "1": 7, "3": {"add": 0.5, "cost": 400}}})"));
    // Level 2 has no entry and takes the highest one's 400, as does 9. Level 1 has an entry that
    // is no object, so it counts as empty with cost 0.
    for (const auto& [level, cost] : {std::pair{-1, 0}, {0, 100}, {1, 0}, {2, 400}, {9, 400}})
        EXPECT_EQ(growth.getForceCfg(level).cost, cost) << level;
    growth.loadConfig(parse("{}"));
    EXPECT_EQ(growth.m_maxForceLevel, 0);
}

TEST(ForgeRules, ChancesAndCostFollowTheSumOfRarities) {
    using Chances = std::array<int, 5>;
    // Halfway from 90 to 210 both chances are 49, so their sum can fall short of 100. Sums of 0
    // and beyond 570 give no chance at all.
    for (const auto& [sum, chances] : {std::pair{0, Chances{}},
                                       {90, {100}},
                                       {150, {49, 49}},
                                       {209, {0, 99}},
                                       {210, {0, 100}},
                                       {570, {0, 0, 0, 0, 100}},
                                       {571, {}}})
        EXPECT_EQ(getForgeChances(sum), chances) << sum;
    for (const auto& [sum, cost] :
         {std::pair{19, 0}, {220, 1100}, {221, 7000}, {420, 25500}, {600, 91000}, {601, 0}})
        EXPECT_EQ(getForgeCost(sum, 0, 1), cost) << sum;
    EXPECT_EQ(getForgeCost(300, 0.1f, 1), 9900);
}

TEST(EquipTexts, ADescriptionIsNoFormat) {
    // A value above 100 shows the part beyond it, 115 as 15, while 100 stays. Doubled percent
    // signs become single when {r} is present, and %s or %n remain plain text.
    for (const auto& [text, value, shown] : {std::tuple{"{r} to burn", 115, "15% to burn"},
                                             {"%s {r} of 50%%", 100, "%s 100% of 50%"},
                                             {"5%% %n", 1, "5%% %n"}})
        EXPECT_EQ(equip_texts::describeEffect(text, value), shown);
}

TEST(DhammaManager, AReplyReplacesTheManualsThatItNames) {
    DhammaManager manuals;
    manuals.m_kinds[0].forgeCost = manuals.m_kinds[1].curLevel = manuals.m_def = 7;
    JsonDocument reply = parse(R"({"DhammaManager": {"m_atk": 3, "m_kinds": [
        {"curSlotEquipped": [1.5, "1"], "curSlots": ["a", "b", 4, "c"]}]},
        "dhamma_material_props": {"a": {"atk": 12, "def": 5}}})");
    manuals.loadRecord(reply, reply.GetAllocator());
    // Kind 0 is named by the reply and starts again from its defaults, here 500; kind 1 and m_def
    // are not named and keep 7.
    EXPECT_EQ(manuals.m_kinds[0].forgeCost, 500);
    EXPECT_EQ(std::tuple(manuals.m_kinds[1].curLevel, manuals.m_atk, manuals.m_def), std::tuple(7, 3, 7));
    EXPECT_EQ(manuals.getSlotStatus(0, 1), DhammaSlotStatus::Equipped);
    EXPECT_EQ(manuals.getSlotStatus(0, 2), DhammaSlotStatus::NoSlot);

    manuals.loadConfig(reply, reply.GetAllocator());
    EXPECT_EQ(manuals.getMaterialPropDesc("a"), "[]Atk[fontColor=30#255#59]+12[],Def[fontColor=30#255#59]+5");
}

}  // namespace
}  // namespace Orvanta
