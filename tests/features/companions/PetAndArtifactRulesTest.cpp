/*
 * Checks the pet gem rules, the artifact sums and the way login data enters the record. Most tests
 * write straight into the GameRecord singleton, call free functions that read it and compare the
 * results. Gem types and levels come from a second singleton, the configuration, which the fixture
 * fills before each test; both outlive a test, so both are emptied after it. The server's gem rule
 * runs apart from them on a plain JSON player.
 */
#include "config/ConfigDataManager.h"
#include "features/companions/PageArrows.h"
#include "features/companions/artifacts/ArtifactRules.h"
#include "features/companions/pets/GemEdit.h"
#include "features/companions/pets/PetRules.h"
#include "record/GameRecord.h"
#include "record/json/parsers/ServerRecordSteps.h"
#include "record/types/PetData.h"
#include "support/EngineTest.h"
#include "testing/server/JsonText.h"
#include "testing/server/rules/PetRules.h"

using namespace Orvanta;

namespace {

using Stock = std::map<std::string, int>;

class PetAndArtifactRules : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        for (const auto& [id, type, level] :
             {std::tuple{"a1", 1, 1}, {"a2", 1, 2}, {"b2", 1, 2}, {"other3", 2, 3}}) {
            PetGemInfo gem;
            gem.infoId = id;
            gem.gemType = type;
            gem.gemLevel = level;
            ConfigDataManager::getInstance()->setNwPetGemInfo(id, gem);
        }
    }

    void TearDown() override {
        GameRecord::clearAll();
        ConfigDataManager::getInstance()->m_petGemInfoMap.clear();
        EngineTest::TearDown();
    }

    static GameRecord& record() { return *GameRecord::getInstance(); }
};

TEST_F(PetAndArtifactRules, TheBestGemOfTheTypeIsOfferedWhenItBeatsTheFittedOne) {
    struct Case {
        Stock owned;
        std::string fitted;
        std::string better;
        bool hasHint;
    };
    // a2 wins over b2 at equal level, an equal level does not beat the fitted gem, and a gem of
    // another type, without configuration or with count 0 is no candidate. In the last row other3
    // does not fit the slot's type, so a1 is found despite its lower level, yet no hint is given.
    for (const Case& one : std::vector<Case>{{{{"a1", 1}, {"b2", 1}, {"a2", 1}}, "", "a2", true},
                                             {{{"a2", 1}}, "b2", "", false},
                                             {{{"other3", 1}, {"unknown", 1}}, "", "", false},
                                             {{{"a2", 0}}, "a1", "", false},
                                             {{{"a1", 1}}, "other3", "a1", false}}) {
        record().m_petGemMap = one.owned;
        const PetSlot slot{.isOpen = true, .gemType = 1, .gemId = one.fitted};
        const PetGemInfo* better = findBetterGem(slot);
        EXPECT_EQ(better ? better->infoId : "", one.better) << one.fitted;
        EXPECT_EQ(hasGemToOffer(slot), one.hasHint) << one.fitted;
    }
}

TEST_F(PetAndArtifactRules, NoGemComesFromNowhereAndASlotWithoutLevelOrTypeIsNone) {
    record().m_petDataVec = {{.infoId = "pet",
                              .gemMap = {{0, "a1"}, {1, ""}},
                              .gemTypeMap = {{0, 1}, {1, 1}},
                              .slot_unlock = {1}}};
    record().m_petGemMap = {{"a2", 1}, {"unknown", 1}};
    EXPECT_FALSE(findPetSlot(record().m_petDataVec[0], 1));
    EXPECT_FALSE(GemEdit("nobody").put(0, "a2"));
    GemEdit edit("pet");
    // b2 is configured but not owned, unknown is owned but not configured, and the pet has no slot
    // 7.
    EXPECT_FALSE(edit.put(0, "b2") || edit.put(0, "unknown") || edit.put(7, "a2"));
    EXPECT_TRUE(edit.put(0, "a2"));
    // The entry of a2 goes away at zero, and the a1 it displaced returns to the stock.
    EXPECT_EQ(record().m_petGemMap, (Stock{{"a1", 1}, {"unknown", 1}}));
}

TEST_F(PetAndArtifactRules, TheServerMovesGemsByTheDifferenceAndDropsAMapWithGemsThatAreLacking) {
    Value player = valueOfJson(
        R"({"petDataList": [{"infoId": "pet", "gemMap": {"0": "a1", "1": ""}}], "ownPetGemMap": {"a2": 1}})");
    const Value swap = valueOfJson(R"({"petInfoId": "pet", "gemSetmap": {"0": "a2", "1": "a1"}})");
    // Slot 0 trades a1 for a2 and slot 1 takes the freed a1, so just one a2 is drawn from the
    // stock. Unlike the client's map, this one keeps entries at 0.
    setPetGems(player, swap);
    EXPECT_EQ(player["ownPetGemMap"], valueOfJson(R"({"a1": 0, "a2": 0})"));
    const Value swapped = player;
    setPetGems(player, swap);
    // A second a2 would be needed with none in stock, so the whole map is refused and slot 1 keeps
    // a1.
    setPetGems(player, valueOfJson(R"({"petInfoId": "pet", "gemSetmap": {"0": "a2", "1": "a2"}})"));
    EXPECT_EQ(player, swapped);
}

TEST_F(PetAndArtifactRules, AWindowOpensOnTheLastOfTheLeadingUnlockedOnes) {
    for (const auto& [unlocked, page] :
         std::vector<std::pair<std::vector<int>, int>>{{{1, 1, 0, 1}, 1}, {{1, 1}, 1}, {{0, 1}, 0}, {{}, 0}})
        EXPECT_EQ(findLastUnlocked(unlocked, std::identity()), page);
}

TEST_F(PetAndArtifactRules, SharesFallIntoFiveBandsAsFloats) {
    // Upper bounds belong to the lower band, and shares outside 0 to 1 fall back to band 0. The
    // bounds must be floats: 0.6f is slightly above the double 0.6 and would land in band 3.
    for (const auto& [share, band] : {std::pair{0.0f, 0},
                                      {0.2f, 0},
                                      {0.21f, 1},
                                      {0.4f, 1},
                                      {0.6f, 2},
                                      {0.8f, 3},
                                      {1.0f, 4},
                                      {1.1f, 0},
                                      {-1.0f, 0}}) {
        EXPECT_EQ(getShareBand(share), band) << share;
        EXPECT_EQ(getSlotBand({.atkPer = share, .defPer = share, .hpPer = share, .skillPer = share}), band)
            << share;
    }
}

TEST_F(PetAndArtifactRules, AnArtifactHasThreeDifferentSums) {
    const PropSlotData open{.atk = 15, .atkPer = 0.5f, .isUnlocked = true};
    const PropSlotData closed{.atk = 100, .atkPer = 0.25f};
    // The shown total cuts each open slot's part to a whole number: 10 + 7 + 7 = 24. The maxima
    // take full slot values, closed ones included: 10 + 15 + 15 + 100 = 140. The shares also count
    // the closed slot: 10 + 7 + 7 + 25 = 49. The locked artifact adds to neither sum and shows its
    // bare 1000.
    const ShenqiData available{.atk = 10, .unlockLevel = -1, .slotDataVec = {open, open, closed}};
    const ShenqiData locked{.atk = 1000, .slotDataVec = {open}};
    record().m_shenqiDataVec = {available, locked};
    EXPECT_EQ(getShownArtifactTotals(available)[0], 24);
    EXPECT_EQ(getShownArtifactTotals(locked)[0], 1000);
    EXPECT_EQ(sumArtifactMaxima()[0], 140);
    EXPECT_EQ(sumArtifactShares()[0], 49);
}

TEST_F(PetAndArtifactRules, AKeyOfTheLoginReplacesWhatWasThereAndAnAbsentOneLeavesIt) {
    record().m_petDataVec = {{.infoId = "old", .gemMap = {{3, "a1"}}}};
    record().m_petGemMap = {{"a1", 1}};
    record().m_shenqiDataVec.resize(2);
    JsonDocument login;
    parseJson(R"({"petDataList": [{"infoId": "new"}], "ownPetGemMap": {"a2": 2}})", login);
    for (const RecordStep& step : serverRecordSteps())
        if (std::set<std::string>{"petDataList", "ownPetGemMap", "shenqiDataList"}.contains(step.name))
            step.apply(login, login.GetAllocator());
    EXPECT_TRUE(record().m_petDataVec.at(0).gemMap.empty());
    EXPECT_EQ(record().m_petGemMap, (Stock{{"a2", 2}}));
    EXPECT_EQ(record().m_shenqiDataVec.size(), 2u);
}

}  // namespace
