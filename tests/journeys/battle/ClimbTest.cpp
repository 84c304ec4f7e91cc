// Where each stage stands on the climb, for whoever adds or changes one (docs/stages.md).
#include <cstdlib>

#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/files/WorldIO.h"
#include "config/ConfigDataManager.h"
#include "core/text/TextHelpers.h"
#include "journeys/battle/FirstVisit.h"
#include "modes/pve/prepareModeBattle.h"
#include "modes/pve/tower/TowerFloorPanel.h"
#include "server/record/RecordWatch.h"
#include "stages/MainRoad.h"
#include "support/chooseSeeds.h"

namespace Orvanta {
namespace {

// What somebody has there who has only the gifts that the game gives. The hard chapters open after stage 11.
int powerOnArrival(const std::string& stage) {
    // Two hard stages count as one step: stage2_Hard stands at 11 and stage20_Hard at 20.
    const int number = stage.ends_with("_Hard") ? 10 + numberOfStage(stage) / 2 : numberOfStage(stage);
    // Two straight lines that meet at stage 10: 795 for stage 1, 995 for stage 10, 1103 for stage
    // 20. Whole numbers round down, so stage 11 gets 1005.
    return number <= 10 ? 795 + (number - 1) * 200 / 9 : 995 + (number - 10) * 108 / 10;
}

// What each hero has of somebody who plays every day and never pays.
int powerAtLevel(int level) {
    // Pairs of level and power, which must rise by level for the search below. A level has to lie
    // from 6 to 99, so that it has a neighbour on both sides.
    constexpr std::pair<int, int> kKnown[] = {{6, 2150},   {9, 4050},   {12, 5500},  {15, 8500},
                                              {18, 10800}, {23, 14900}, {100, 78000}};
    // Finds the first known level above the given one and draws a straight line from its
    // predecessor. Level 10 lies between 9 and 12: 4050 + 1450 * 1 / 3 gives 4533. A level from
    // the table gets exactly its own power.
    const auto above = std::ranges::upper_bound(kKnown, level, {}, &std::pair<int, int>::first);
    const auto [low, lowPower] = *std::prev(above);
    return lowPower + (above->second - lowPower) * (level - low) / (above->first - low);
}

// Fights that are had again and again, by the level at which each of their steps opens.
struct DailyFight {
    const char* stage;
    StageType type;
    int level;
};
// The names of the stories matter beyond loading the file, since beginDailyFight cuts the hero's
// id out of them.
constexpr DailyFight kDailyFights[] = {{"expTrial", StageType::ExpRaid, 10},
                                       {"expTrial2", StageType::ExpRaid, 15},
                                       {"expTrial3", StageType::ExpRaid, 40},
                                       {"expTrial4", StageType::ExpRaid, 80},
                                       {"coinTrial", StageType::CoinRaid, 10},
                                       {"coinTrial2", StageType::CoinRaid, 10},
                                       {"coinTrial3", StageType::CoinRaid, 30},
                                       {"coinTrial4", StageType::CoinRaid, 70},
                                       {"teamRaid1", StageType::TeamRaid, 12},
                                       {"teamRaid2", StageType::TeamRaid, 20},
                                       {"teamRaid3", StageType::TeamRaid, 40},
                                       {"teamRaid4", StageType::TeamRaid, 70},
                                       {"story_ASSA_1_1", StageType::RoleHistory, 18},
                                       {"story_ASSA_1_2", StageType::RoleHistory, 18},
                                       {"story_ASSA_1_3", StageType::RoleHistory, 70},
                                       {"story_MASTER_1_1", StageType::RoleHistory, 18},
                                       {"story_MASTER_1_2", StageType::RoleHistory, 30}};

// Sums over the fights of one kind at one place; describe turns them into averages.
struct Tally {
    int fights = 0;
    int wins = 0;
    double seconds = 0;
    // Shares of the full health, from 0 for a dead hero to 1 for an unhurt one.
    double health = 0;
    // Moments with an enemy in reach, and those of them that the buttons hide.
    int close = 0;
    int covered = 0;

    // Needs at least one fight to divide by, which holds because SetUp skips the test when there
    // are no seeds. A tally without close moments shows 0 as hidden.
    std::string describe() const {
        return createStringFromFormat("%3d/%-2d %4.0fs %4.0f%% %4.0f%%", wins, fights, seconds / fights,
                                      100 * health / fights, close ? 100.0 * covered / close : 0.0);
    }
};

class Climb : public FirstVisit {
protected:
    // Skipping here keeps the body of the test from running, so an ordinary run of the suite
    // spends no time on it.
    void SetUp() override {
        FirstVisit::SetUp();
        if (chooseSeeds(0).empty()) GTEST_SKIP() << "measures only when SEEDS says how often";
    }

    // None for all.
    static std::vector<std::string> choose() {
        const char* chosen = std::getenv("STAGES");
        return splitToStringVector(chosen ? chosen : "", ",");
    }

    void beginTable() {
        // The server's record has another power.
        askWithoutWindows();
        // Slows the hand that plays the beginner's fights.
        fightingHand.reactionTime = 0.8f;
        // The widths must follow those of the rows: 19 places are the 10, the blank and the 8 that
        // measure prints, and 24 is the length of Tally::describe.
        std::printf("%-16s %19s   %-24s   %-24s\n", "", "", "beginner", "automatic fight");
        std::printf("%-16s %19s   %s   %s\n", "stage", "power", "wins  time  left  hidden",
                    "wins  time  left  hidden");
    }

    // Measures the stage twice, with the power that its file advises and with the one that
    // powerOnArrival expects.
    void measureStage(const std::string& stage) {
        // A hard stage counts as number 10 only for the skills below, since by then the player has
        // them all: stages 1 to 4 give 0, stages 5 to 8 give 1, later ones give 5.
        const int number = stage.ends_with("_Hard") ? 10 : numberOfStage(stage);
        become([number](Value& player) {
            player["curUnlockSkillIdx"] = number > 8 ? 5 : number > 4 ? 1 : 0;
        });
        StageInfo file;
        WorldIO::loadStageInfo("data/stage/" + stage + ".xml", file);
        for (const auto& [power, when] : {std::pair(file.simpleInfo.suggestFightScore, "advised"),
                                          std::pair(powerOnArrival(stage), "on arrival")})
            measure(stage, when, power, [&] { enterStage(stage); });
    }

    // Each fifth floor, then each twentieth, and an endless one.
    void measureTower() {
        // Runs 1, 6, 11 and so on up to 81, then 101, 121 and on to 241.
        for (int number = 1; number <= 241; number += number <= 76 ? 5 : 20) measureFloor(number);
    }

    void measureFloor(int number) {
        // Players count floors from 1, the game from 0. The last row of the reward table is the
        // top: with three rows it is floor 2, and number 4 would be endless.
        const int floor = number - 1;
        const int top = static_cast<int>(ConfigDataManager::getInstance()->m_towerRewardConfigMap.size()) - 1;
        const bool isEndless = floor > top;
        // Who has been at the top finds it endless.
        const auto arrive = [&] {
            // Put before each fight by measure, because a won floor would otherwise move the
            // player on and the next seed would meet another one.
            become([&](Value& player) {
                player["curUnlockSkillIdx"] = 5;
                climbTo(player, floor, isEndless ? floor : 0);
            });
        };
        // Needed here already, since the recommended power is asked for before measure calls
        // arrive for the first time.
        arrive();
        const auto enter = [] {
            prepareModeBattle(StageType::Tower).enterTianTiStage(-1);
            waitForBattle();
        };
        measure((isEndless ? "endless" : "tower") + std::to_string(number), "advised",
                TowerFloorPanel::getRecommendedPower(floor), enter, arrive);
    }

    // As the window of that mode begins it, at the level at which it opens and three later. Only stories
    // advise, and that for the whole team.
    void measureDailyFight(const DailyFight& fight) {
        // A story gives three rows: the advised power at its opening level, then the two levels
        // that every daily fight gets.
        if (fight.type == StageType::RoleHistory) {
            StageInfo file;
            WorldIO::loadStageInfo(std::string("data/stage/") + fight.stage + ".xml", file);
            measureDailyFight(fight, fight.level, "advised", file.simpleInfo.suggestFightScore / 3);
        }
        // teamRaid1, which opens at 12, is measured at 12 with a power of 5500 and at 15 with
        // 8500.
        for (const int level : {fight.level, fight.level + 3})
            measureDailyFight(fight, level, "level " + std::to_string(level), powerAtLevel(level));
    }

private:
    void measureDailyFight(const DailyFight& fight, int level, const std::string& when, int power) {
        become([level](Value& player) { player["teamLevel"] = level; });
        measure(fight.stage, when, power, [&] {
            beginDailyFight(fight);
            waitForBattle();
        });
    }

    // `arrive` comes before each fight.
    void measure(
        const std::string& place, const std::string& when, int power, const std::function<void()>& enter,
        const std::function<void()>& arrive = [] {}) {
        Tally beginner, automatic;
        // The beginner and the automatic fight get the same seeds, so their columns compare like
        // with like.
        for (const int seed : chooseSeeds(0)) {
            for (const bool isAutomatic : {false, true}) {
                arrive();
                fight(enter, power, isAutomatic, seed, isAutomatic ? automatic : beginner);
            }
        }
        std::printf("%-16s %10s %8d   %s   %s\n", place.c_str(), when.c_str(), power,
                    beginner.describe().c_str(), automatic.describe().c_str());
        // The whole table takes long. Flushed rows can be read while it grows and survive if a
        // later fight breaks off.
        std::fflush(stdout);
    }

    // As the server tells it from now on.
    void become(const Preparation& change) {
        // A login replaces the record, so setPower has to come after it and is called anew for
        // each fight.
        logInWith(change);
        RecordWatch::getInstance()->stop();
    }

    void beginDailyFight(const DailyFight& fight) {
        const std::string stage = fight.stage;
        // These two raids begin in a renewed session, the team raid and the stories in the one
        // that prepareModeBattle returns.
        if (fight.type == StageType::ExpRaid || fight.type == StageType::CoinRaid)
            return StageGlobalInfoManager::renew()->enterRaidStage(stage, fight.type);
        StageGlobalInfoManager& session = prepareModeBattle(fight.type);
        if (fight.type == StageType::TeamRaid) return session.enterRaidStage(stage, fight.type);
        // The id stands between the first six characters and the last underscore: story_ASSA_1_2
        // gives ASSA_1. It is set before the stage is entered.
        record().setCurRoleHistoryInfoId(stage.substr(6, stage.rfind('_') - 6));
        session.enterRoleHistoryStage(stage);
    }

    // A fight that was broken off, by the hero's death or for lack of time, has no end and counts
    // as lost. In modes with floors it is enough that the hero lives at the end.
    static bool isWon() {
        if (!battle().getIsEnd()) return false;
        return currentMode().hasFloors ? !hero().getIsDie() : stageSession().getIsStageSuccess();
    }

    void fight(const std::function<void()>& enter, int power, bool isAutomatic, int seed, Tally& tally) {
        Random::seed(seed);
        srand48(seed);
        // The report of the last fight has its answer by then.
        wait(2);
        // Before the stage is entered, so that the battle starts with these numbers.
        setPower(power);
        enter();
        sitThroughDramas();
        // The button toggles, so it is tapped only when the fight stands in the wrong mode.
        if (battle().getOperateLayer()->getIsInAutoFight() != isAutomatic) tap("autoFightBtn");

        const double start = now();
        // The limit of 240 seconds starts after the opening dramas and also ends fights that
        // neither side can win.
        while (!battle().getIsEnd() && !hero().getIsDie() && now() < start + 240) {
            // The hand plays for the beginner, and in both kinds of fight while a drama runs.
            if (isAutomatic && !isDramaPlaying())
                nextFrame();
            else
                fightOneMoment();
            if (isInBattle()) countMoment(tally);
        }
        restHands();
        ++tally.fights;
        tally.wins += isWon();
        // As its goals count them.
        tally.seconds += stageSession().getStageUseTime();
        tally.health += std::max(hero().getCurHp(), 0.0f) / static_cast<float>(hero().getMaxHp());
    }

    // The leader's; the others keep their distance.
    static void setPower(int power) {
        // Taken at the first call and kept, so that each scaling starts from the unscaled numbers
        // and repeated calls do not multiply up.
        static const std::map<int, CharacterData> former = record().m_characterDataMap;
        // Multiplies before it divides, to lose less than one by rounding. If the leader had a
        // power of 1000, an attack of 200 would become 159 for a power of 795.
        const auto scaled = [power](int value) { return value * power / former.at(1).m_power; };
        for (const auto& [id, before] : former) {
            CharacterData& hero = record().m_characterDataMap.at(id);
            hero.m_totalAtk = scaled(before.m_totalAtk);
            hero.m_totalDef = scaled(before.m_totalDef);
            hero.m_totalHp = scaled(before.m_totalHp);
            hero.m_totalSkill = scaled(before.m_totalSkill);
            hero.m_power = scaled(before.m_power);
        }
    }

    // Counts a moment once at most, however many enemies are near, because the first one in reach
    // ends the search.
    static void countMoment(Tally& tally) {
        constexpr float kReach = 200;
        constexpr float kFirstButton = 840;
        for (const EntityObject* enemy : world().getEnemyObjSet()) {
            if (!enemy->getIsFirstActivate() || enemy->getIsTrap() || enemy->getIsDie()) continue;
            if (std::abs(enemy->getPosition().x - hero().getPosition().x) > kReach) continue;
            ++tally.close;
            // Judged by where the hero stands on the screen, not the enemy.
            tally.covered += onScreen(hero().getPosition()).x > kFirstButton;
            return;
        }
    }
};

TEST_F(Climb, IsMeasured) {
    std::vector<std::string> stages = choose();
    const bool isWhole = stages.empty();
    // Numbers 1 to 20 give the normal stages and 21 to 40 the hard ones: 21 becomes stage1_Hard.
    for (int number = 1; isWhole && number <= 40; ++number)
        stages.push_back("stage" + std::to_string((number - 1) % 20 + 1) + (number > 20 ? "_Hard" : ""));
    if (isWhole) stages.push_back("tower");

    enterAs("climber", [](Value& player) {
        winStages(player, 20);
        player["guideStatusMap"]["guide_completed"] = true;
    });
    beginTable();
    for (const std::string& stage : stages) {
        // The bare word has to be asked for first, since it also starts with itself. tower101
        // measures floor 101 alone.
        if (stage == "tower")
            measureTower();
        else if (stage.starts_with("tower"))
            measureFloor(std::atoi(stage.c_str() + 5));
        else
            measureStage(stage);
    }
}

// The level of 100 holds only for the login. Each fight then sets the level at which it is
// measured, while the three heroes and their skills stay.
TEST_F(Climb, OfDailyFightsIsMeasured) {
    const std::vector<std::string> stages = choose();
    enterAs("veteran", [](Value& player) {
        player["teamLevel"] = 100;
        player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{1, 2, 3};
        player["curUnlockSkillIdx"] = 5;
    });
    beginTable();
    for (const DailyFight& fight : kDailyFights)
        if (stages.empty() || std::ranges::count(stages, fight.stage)) measureDailyFight(fight);
}

}  // namespace
}  // namespace Orvanta
