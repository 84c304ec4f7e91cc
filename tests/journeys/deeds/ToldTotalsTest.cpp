// The game's count was off by just what the deed costs or brings. The answer tells the total that the game
// has already, and that holds.
#include <gtest/gtest.h>

#include "core/text/TextHelpers.h"
#include "journeys/deeds/Doer.h"

namespace Orvanta {
namespace {

struct KnownTotals {
    std::string deed;
    // By the server's names of the totals.
    std::map<std::string, int> changes;

    friend void PrintTo(const KnownTotals& row, std::ostream* out) { *out << row.deed; }
};

const std::vector<KnownTotals> kRows{
    {"FeedsPet", {{"ownPetExp", -10}}},
    {"AdvancesSkill", {{"materialMap/SkillManual", -2}}},
    {"RaisesArtifact", {{"copper", -2000}, {"materialMap/Relic_dust", -2}}},
    {"UnlocksStudy",
     {{"copper", -5000}, {"materialMap/Herb_1", -4}, {"materialMap/Ore_1", -2}, {"materialMap/Pearl_1", -1}}},
    {"BuysEnergy", {{"gold", -80}, {"energy", 60}}},
    {"ShakesMoneyTree", {{"gold", -10}, {"copper", 5000}}},
    {"DrawsForCopper", {{"copper", -2000}, {"statistics_normalGatyaTimes", 1}}},
    {"SweepsStage", {{"energy", -6}, {"teamExp", 130}}}};

int readOwn(const std::string& total) {
    static const std::map<std::string, int GameRecord::*> kMembers{
        {"gold", &GameRecord::m_saveGold},
        {"copper", &GameRecord::m_saveCopper},
        {"energy", &GameRecord::m_saveEnergy},
        {"teamExp", &GameRecord::m_teamExp},
        {"ownPetExp", &GameRecord::m_OwnPetExp},
        {"statistics_normalGatyaTimes", &GameRecord::statistics_normalGatyaTimes}};
    const auto member = kMembers.find(total);
    if (member != kMembers.end()) return record().*member->second;
    return record().getItemInfoItemCount(total.substr(total.find('/') + 1));
}

std::map<std::string, int> readOwn(const std::map<std::string, int>& totals) {
    std::map<std::string, int> own;
    for (const auto& [total, change] : totals) own[total] = readOwn(total);
    return own;
}

class ToldTotals : public Doer, public testing::WithParamInterface<KnownTotals> {
    void onRecord(Value& player) override { player["teamExp"] = 200; }
};

TEST_P(ToldTotals, HoldThoughTheyAreNoNews) {
    const auto& [name, changes] = GetParam();
    const Deed& deed = *std::ranges::find(Deeds::all(), name, &Deed::name);
    approach(deed);
    changeOnServer([&](Value& player) {
        for (const auto& [total, change] : changes) {
            Value* value = &player;
            for (const std::string& part : splitToStringVector(total, "/")) value = &(*value)[part];
            *value = readOwn(total) - change;
        }
    });
    failOnServer("getAllRecord", "badRange");
    const auto before = readOwn(changes);
    follow(deed.deed);
    waitUntil([&] { return countCalls(deed.functions.front()) > 0; });
    wait(1);
    EXPECT_EQ(readOwn(changes), before);
}

INSTANTIATE_TEST_SUITE_P(Deeds, ToldTotals, testing::ValuesIn(kRows),
                         [](const auto& row) { return row.param.deed; });

}  // namespace
}  // namespace Orvanta
