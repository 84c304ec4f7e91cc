// The pace of the game for somebody who never pays, for whoever changes a table (docs/journeys.md).
#include "config/ConfigDataManager.h"
#include "core/text/TimeTexts.h"
#include "features/activities/titles/TitleMgr.h"
#include "features/characters/growth/TalentManager.h"
#include "journeys/weeks/Errands.h"
#include "journeys/weeks/Stock.h"
#include "record/StageRecordManager.h"
#include "stages/chapters/StageChoose.h"
#include "support/readSetting.h"

namespace Orvanta {
namespace {

// Plays the days through errands, fights and growth, and gathers on the way what the closing
// checks need: the functions used, the functions already reported as open, and the stock. The
// clock only moves on through the player's own steps, so the order of calls within a day is part
// of the scenario.
class ThreeWeeks : public DailyPlayer {
protected:
    // Stock sees only the difference between two states, so skipping a change here could hide a
    // spending that a later gain makes up for.
    void onChange(const ServerCall&, const Value&, const Value& after) override { m_stock.note(after); }

    void playFirstDay() {
        playFirstEvening();
        run(kGifts);
        endDay("evening");
    }

    // At noon and in the evening, when the inn serves.
    void playDay(int day) {
        // Hours count from midnight of the current day, so 36 is noon tomorrow. The 18 further
        // down then means the evening of that same day, as the clock has already moved on.
        comeBackAt(24 + 12);
        run(kGifts);
        fightNewStages(SectionDifficulty::Normal);
        fightNewStages(SectionDifficulty::Hard);
        run(kFights);
        spendEnergy();
        run(kTown);
        run(kGrowth);
        comeBackAt(18);
        run(kGifts);
        spendEnergy();
        endDay("day " + std::to_string(day));
    }

    void expectFirstWeekIsDone() {
        constexpr int kClaimed = 2;
        EXPECT_TRUE(own()["sevenDayTargetData"]["hasGetFinalReward"].asBool());
        EXPECT_EQ(own()["carnival"]["finalRewardData"]["status"].asInt(), kClaimed);
    }

    // A function that is open must have been used by an errand that returned true, which is what
    // fills m_used. The last check compares unspent talent points with the nodes still ahead: with
    // 30 nodes and an index of 25, 5 points pass and 6 fail.
    void expectNothingIsInVain() {
        for (const auto& [function, condition] : ConfigDataManager::getInstance()->m_funcUnlockMap)
            EXPECT_TRUE(m_used.contains(function) || !record().getFuncIsUnlock(function))
                << condition.unlockDesc1;
        for (const auto& [id, title] : TitleMgr::getInstance()->m_progresses)
            EXPECT_TRUE(title.claimed) << id << " " << title.GetProgressDesc();
        EXPECT_THAT(m_stock.listUnused(), testing::IsEmpty());
        const TalentManager& talents = *TalentManager::getInstance();
        EXPECT_LE(talents.getTalentPoint(), std::ssize(talents.getNodes()) - talents.getCurNodeIndex());
    }

    // Time and health are sums over the fights at a place, so each is divided by their number.
    // Health is a share: 2.4 over 3 fights prints as 80%.
    void tellFights() {
        std::printf("%-16s %6s %4s %5s %6s\n", "fights in", "number", "lost", "time", "health");
        for (const auto& [place, fights] : m_fights)
            std::printf("%-16s %6d %4d %4.0fs %5.0f%%\n", place.c_str(), fights.fought, fights.lost,
                        fights.seconds / fights.fought, 100 * fights.health / fights.fought);
    }

    // The tower is climbed only if the weeks brought no defeat, with a goal too high to reach, so
    // that the climb ends in a lost fight.
    void expectSomeDefeat() {
        constexpr int kHigherThanAnybodyGets = 1000;
        if (countDefeats() == 0) climbTheTower(*this, kHigherThanAnybodyGets);
        EXPECT_GT(countDefeats(), 0);
    }

private:
    // With orders for the sweeps that stand for fights here: those take too long.
    void comeBackAt(int hour) {
        // The count is set, not added to, so each return starts with 60 whatever was left.
        constexpr int kOrders = 60;
        logOut();
        changeOnServer([](Value& player) { player["itemMap"]["Consumables_sweep"] = int{kOrders}; });
        clock_control::setNow(static_cast<double>(getTimeAtTotay(hour, 5, 0)));
        logIn();
        goToTown();
    }

    // The unlock is asked just before each errand, so something opened by an earlier errand of the
    // list is already tried in the same run. An errand that returns false leaves its function out
    // of m_used and gets another chance at the next run.
    void run(const std::vector<Errand>& errands) {
        for (const Errand& errand : errands) {
            if (errand.function && !record().getFuncIsUnlock(*errand.function)) continue;
            if (errand.run(*this) && errand.function) m_used.insert(*errand.function);
        }
    }

    // Until one is lost, or energy or entries are gone.
    void fightNewStages(SectionDifficulty difficulty) {
        // Stages already won at this difficulty are passed over, so each day goes on where the
        // last one stopped.
        for (int number = 1; number <= GuidedPlayer::kLastStage; ++number) {
            const std::string stage = "stage" + std::to_string(number);
            if (StageRecordManager::getInstance()->checkStageIsPassWithDif(stage, difficulty)) continue;
            if (!fightStage(stage, difficulty)) return;
        }
    }

    // The hard chapters' bosses have the manuals that skills ask for, the later ones with more experience.
    // Stage 20, the richest, can't be swept.
    void spendEnergy() {
        // The manuals are counted anew before each boss. If 3 are owned and the first sweep brings
        // 2 more, the other bosses are left out and the energy goes to the last sweep below.
        constexpr int kManualsForAStep = 5;
        for (const char* boss : {"stage19", "stage15", "stage10", "stage5"})
            if (countOwned("materialMap", "SkillManual") < kManualsForAStep &&
                StageRecordManager::getInstance()->checkStageIsPassWithDif(boss, SectionDifficulty::Hard))
                sweepStage(boss, SectionDifficulty::Hard);
        sweepStage("stage19");
    }

    // Town and growth come once more before the figures are taken, so the row shows the player
    // after the day's gains have been put to use.
    void endDay(const std::string& day) {
        run(kTown);
        run(kGrowth);
        int skills = 0;
        for (const auto& [skill, level] : record().m_characterDataMap.at(1).m_saveSkillMap) skills += level;
        std::printf("%-8s %5d %6d %7d %5d %5d %7d  %s\n", day.c_str(), record().m_teamLevel,
                    record().m_characterDataMap.at(1).m_power, skills, countHardStages(), gold(), copper(),
                    describeNews().c_str());
        // The row appears at once even when the output is buffered, and survives a crash on a
        // later day.
        std::fflush(stdout);
    }

    static int countHardStages() {
        int won = 0;
        for (int number = 1; number <= GuidedPlayer::kLastStage; ++number)
            won += StageRecordManager::getInstance()->checkStageIsPassWithDif(
                "stage" + std::to_string(number), SectionDifficulty::Hard);
        return won;
    }

    // What has opened since the day before.
    std::string describeNews() {
        // The insertion succeeds only the first time, so each function is told once. The unlock
        // test must stand first, or locked functions would enter m_open and go unreported when
        // they open.
        std::string news;
        for (const auto& [function, condition] : ConfigDataManager::getInstance()->m_funcUnlockMap)
            if (record().getFuncIsUnlock(function) && m_open.insert(function).second)
                news += (news.empty() ? "" : "; ") + condition.unlockDesc1;
        return news;
    }

    std::set<FuncUIType> m_open;
    std::set<FuncUIType> m_used;
    Stock m_stock;
};

TEST_F(ThreeWeeks, OfSomebodyWhoNeverPaysLeadSomewhere) {
    constexpr int kThreeWeeks = 21;
    // Levels by day.
    const std::map<int, int> kPace{{7, 16}, {kThreeWeeks, 23}};
    // DAYS=7 checks only the level after day 7, which must be at least 16. From 21 on, the level
    // of 23 and the closing checks apply as well.
    const int days = readSetting("DAYS", 0);
    if (days == 0) GTEST_SKIP() << "plays only when DAYS says how long";
    // The column widths match those of the row in endDay and have to change together with them.
    std::printf("%-8s %5s %6s %7s %5s %5s %7s  %s\n", "", "level", "power", "skills", "hard", "gold",
                "copper", "new");
    playFirstDay();
    for (int day = 1; day <= days; ++day) {
        playDay(day);
        if (kPace.contains(day)) EXPECT_GE(record().m_teamLevel, kPace.at(day)) << "after day " << day;
    }
    tellFights();
    // A shorter time only shows the pace.
    if (days < kThreeWeeks) return;
    expectFirstWeekIsDone();
    expectNothingIsInVain();
    // This comes last because it may add fights of its own, which should not colour the table or
    // the other checks.
    expectSomeDefeat();
}

}  // namespace
}  // namespace Orvanta
