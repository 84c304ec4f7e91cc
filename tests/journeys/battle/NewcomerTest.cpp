/*
 * Plays the ten stages in order with one account, the first right after entering and the others
 * from the map. The fixture hooks into the frame step, so its three sets fill by themselves while
 * the helpers run the fights. Only after the tenth stage are the record and the sets compared with
 * what the chapter should have shown.
 */
#include "journeys/battle/FirstVisit.h"
#include "record/types/AidEntData.h"

using namespace Orvanta;

namespace {

// Notes whom she meets, and how they come.
class Newcomer : public FirstVisit {
protected:
    void nextFrame() override {
        FirstVisit::nextFrame();
        if (!isInBattle()) return;
        for (const EntitySet* camp : {&world().getSelfObjSet(), &world().getEnemyObjSet()}) {
            for (EntityObject* entity : *camp) {
                // An entity counts once it is both activated and visible, so one that waits in the
                // world unseen is not noted. The sets swallow the repeats of the following frames.
                if (!entity->getIsFirstActivate() || !entity->isVisible()) continue;
                m_met.insert(entity->getEntId());
                m_activations.insert(static_cast<int>(entity->getEnterWorldParam().activateType));
                m_entrances.insert(static_cast<int>(entity->getEnterWorldParam().appearType));
            }
        }
    }

    std::set<std::string> m_met;
    std::set<int> m_activations;
    std::set<int> m_entrances;
};

TEST_F(Newcomer, WinsTheChapterInOrderWithWhatItGivesHer) {
    enterAs("player1", [](Value& player) { player["guideStatusMap"]["guide_completed"] = true; });
    for (int number = 1; number <= 10; ++number) {
        SCOPED_TRACE(number);
        // Entering the account already leads into the first stage; the map is needed from the
        // second on.
        if (number > 1) enterFromMap(number);
        winTheBattle();
        // An assertion, because the stages build on each other: a lost one ends the test here.
        ASSERT_TRUE(stageSession().getIsStageSuccess());
        tap("toMapBtn");
    }
    waitForMap();
    expectAgreementWithServer();
    EXPECT_EQ(record().getCurSkillUnlockIdx(), 2);
    EXPECT_EQ(record().m_aidEntDataMap.size(), 1u);
    EXPECT_GE(record().firstAttr_ownItemMap.at("Consumables_tea"), 2);
    EXPECT_TRUE(std::ranges::any_of(record().m_equipDataMap,
                                    [](const auto& owned) { return owned.second.m_infoId == "Ring_1"; }));

    using Numbers = std::set<int>;
    // These two are exact, so an additional type fails as much as a missing one; the ids below
    // only have to be among those met.
    EXPECT_EQ(m_activations, (Numbers{-1, 0, 1, 2, 5}));
    EXPECT_EQ(m_entrances, (Numbers{0, 1, 2, 3, 4, 5, 6, 7, 8}));
    for (const char* id : {"WOLF_1", "BAT_1", "BANDIT_1", "ARCHER_1", "SHAMAN_1", "RIDER_1", "CHIEF_1",
                           "THIEF_1", "VILLAGER_1", "DRUMMER_1", "SENTRY_1", "ALLY_1", "RIVAL_1",
                           "TRAP_SPIKES", "TRAP_POOL", "TRAP_BARRIER", "TRAP_LOG", "TRAP_KEG"})
        EXPECT_TRUE(m_met.contains(id)) << id;
}

}  // namespace
