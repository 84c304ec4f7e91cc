// Where each stage stands on the climb, for whoever adds or changes one (docs/stages.md).
#include <cstdlib>

#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/files/WorldIO.h"
#include "core/text/TextHelpers.h"
#include "journeys/battle/ChapterOne.h"
#include "record/GameRecord.h"
#include "stages/MainRoad.h"

namespace Orvanta {
namespace {

// What somebody has there who has only the gifts that the game gives. The hard chapters open after stage 11.
int powerOnArrival(const std::string& stage) {
    const int number = stage.ends_with("_Hard") ? 10 + numberOfStage(stage) / 2 : numberOfStage(stage);
    return number <= 10 ? 795 + (number - 1) * 200 / 9 : 995 + (number - 10) * 108 / 10;
}

struct Tally {
    int fights = 0;
    int wins = 0;
    double seconds = 0;
    double health = 0;
    // Moments with an enemy in reach, and those of them that the buttons hide.
    int close = 0;
    int covered = 0;

    std::string describe() const {
        return createStringFromFormat("%3d/%-2d %4.0fs %4.0f%% %4.0f%%", wins, fights, seconds / fights,
                                      100 * health / fights, close ? 100.0 * covered / close : 0.0);
    }
};

class Climb : public ChapterOne {
protected:
    void fight(const std::string& stage, int power, bool isAutomatic, int seed, Tally& tally) {
        Random::seed(seed);
        srand48(seed);
        setPower(power);
        const int number = stage.ends_with("_Hard") ? 10 : numberOfStage(stage);
        record().setCurSkillUnlockIdx(number > 8 ? 5 : number > 4 ? 1 : 0);
        enterStage(stage);
        sitThroughDramas();
        if (battle().getOperateLayer()->getIsInAutoFight() != isAutomatic) tap("autoFightBtn");

        const double start = now();
        while (!battle().getIsEnd() && !hero().getIsDie() && now() < start + 240) {
            if (isAutomatic && !isDramaPlaying())
                nextFrame();
            else
                fightOneMoment();
            if (isInBattle()) countMoment(tally);
        }
        restHands();
        ++tally.fights;
        tally.wins += battle().getIsEnd() && stageSession().getIsStageSuccess();
        tally.seconds += now() - start;
        tally.health += std::max(hero().getCurHp(), 0.0f) / static_cast<float>(hero().getMaxHp());
    }

private:
    static void setPower(int power) {
        CharacterData& hero = record().m_characterDataMap.at(1);
        static const CharacterData former = hero;
        const auto scaled = [power](int value) { return value * power / former.m_power; };
        hero.m_totalAtk = scaled(former.m_totalAtk);
        hero.m_totalDef = scaled(former.m_totalDef);
        hero.m_totalHp = scaled(former.m_totalHp);
        hero.m_totalSkill = scaled(former.m_totalSkill);
        hero.m_power = power;
    }

    static void countMoment(Tally& tally) {
        constexpr float kReach = 200;
        constexpr float kFirstButton = 840;
        for (const EntityObject* enemy : world().getEnemyObjSet()) {
            if (!enemy->getIsFirstActivate() || enemy->getIsTrap() || enemy->getIsDie()) continue;
            if (std::abs(enemy->getPosition().x - hero().getPosition().x) > kReach) continue;
            ++tally.close;
            tally.covered += onScreen(hero().getPosition()).x > kFirstButton;
            return;
        }
    }
};

TEST_F(Climb, IsMeasured) {
    const char* wanted = std::getenv("CLIMB_FIGHTS");
    if (!wanted) GTEST_SKIP() << "measures only when CLIMB_FIGHTS says how often";
    const char* chosen = std::getenv("CLIMB_STAGES");
    std::vector<std::string> stages = splitToStringVector(chosen ? chosen : "", ",");
    for (int number = 1; !chosen && number <= 40; ++number)
        stages.push_back("stage" + std::to_string((number - 1) % 20 + 1) + (number > 20 ? "_Hard" : ""));

    enterAs("climber", [](Value& player) {
        winStages(player, 20);
        player["guideStatusMap"]["guide_completed"] = true;
    });
    m_reactionTime = 0.8f;
    std::printf("%-13s %22s   %-24s   %-24s\n", "", "", "beginner", "automatic fight");
    std::printf("%-13s %22s   %s   %s\n", "stage", "power", "wins  time  left  hidden",
                "wins  time  left  hidden");
    for (const std::string& stage : stages) {
        StageInfo file;
        WorldIO::loadStageInfo("data/stage/" + stage + ".xml", file);
        const int advised = file.simpleInfo.suggestFightScore;
        for (const auto& [power, when] :
             {std::pair(advised, "advised"), std::pair(powerOnArrival(stage), "on arrival")}) {
            Tally beginner, automatic;
            for (int seed = 1; seed <= std::atoi(wanted); ++seed) {
                fight(stage, power, false, seed, beginner);
                fight(stage, power, true, seed, automatic);
            }
            std::printf("%-13s %10s %11d   %s   %s\n", stage.c_str(), when, power,
                        beginner.describe().c_str(), automatic.describe().c_str());
            std::fflush(stdout);
        }
    }
}

}  // namespace
}  // namespace Orvanta
