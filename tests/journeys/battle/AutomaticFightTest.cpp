/*
 * Lets the automatic fight play stages from the chapter table and fails when one is not won or
 * somebody in it gets stuck. Each stage gives a normal and a hard trial, and each trial is fought
 * with four fixed seeds, the last two on slow frames. During a fight watchToTheEnd hands the time
 * of every frame to a StuckWatch, which keeps its clocks for each fighter.
 */
#include <tinyxml.h>

#include "battle/actors/states/EntityObjectState.h"
#include "battle/ui/controls/OperateLayer.h"
#include "config/reading/TableFiles.h"
#include "journeys/battle/FirstVisit.h"
#include "support/SourceFolder.h"

using namespace Orvanta;

namespace {

// Notices a fighter who stays in one pose, in the air or out of sight for longer than any move takes.
class StuckWatch {
public:
    // Names the first one; empty while all is well.
    std::string check(const GameWorld& world, float dt) {
        for (const EntitySet* camp : {&world.getSelfObjSet(), &world.getEnemyObjSet()}) {
            for (EntityObject* fighter : *camp) {
                if (!fighter->getIsFirstActivate() || fighter->getIsTrap() || fighter->getIsBgNpc()) continue;
                if (const char* fault = check(*fighter, dt)) return fighter->getName() + " stays " + fault;
            }
        }
        return "";
    }

private:
    // The references keep the fighter and the state alive. Otherwise a new object could get the
    // address of a freed one and inherit its times.
    struct Times {
        RefPtr<EntityObject> fighter;
        RefPtr<EntityObjectState> state;
        float inPose = 0;
        float inAir = 0;
        float unseen = 0;
    };

    const char* check(EntityObject& fighter, float dt) {
        constexpr float kLongest = 8;
        Times& times = m_times[&fighter];
        // Adds the frame while the condition holds and starts again from 0 as soon as it does not,
        // so only one unbroken stretch of more than 8 seconds counts.
        const auto lasts = [dt](float& time, bool isSo) { return (time = isSo ? time + dt : 0) > kLongest; };
        const bool isAtEase =
            (fighter.isInStandByState() || fighter.isInMoveState()) && !fighter.getIsActivatePreparing();
        // The exchange stores the present state and returns the former one. At the first look that
        // is null, so a newcomer counts as just changed.
        const bool isSameState = std::exchange(times.state, fighter.getCurState()) == fighter.getCurState();
        times.fighter = &fighter;
        if (lasts(times.inPose, isSameState && !isAtEase)) return "in a pose";
        // A fighter who is hit again and again in the air changes state, which starts this clock
        // anew.
        if (lasts(times.inAir, isSameState && fighter.isInAir())) return "in the air";
        return lasts(times.unseen, !fighter.isVisible()) ? "invisible" : nullptr;
    }

    std::map<const EntityObject*, Times> m_times;
};

struct Trial {
    std::string stage;
    int teamLevel;
};

// A slow device's frames: the game counts none for more than a tenth of a second.
float drawSlowFrame() {
    // Nobody seeds it and it runs on between trials, so a trial picked alone meets other frames
    // than it does within the whole suite.
    static std::minstd_rand s_chance;
    return std::min(std::uniform_real_distribution(0.02f, 0.2f)(s_chance), 0.1f);
}

// Of all chapters. The automatic fight never dodges: it gets a few levels more than a player has there.
std::vector<Trial> sampleStages() {
    // Read while the tests are being registered, before the game has started, hence straight from
    // the source folder.
    TiXmlDocument chapters(sourceFolder() + "/package/data/stage/sectionInfo.xml");
    chapters.LoadFile();
    std::vector<Trial> trials;
    forEachChild(chapters.RootElement(), "info", [&](const TiXmlElement& chapter) {
        forEachChild(&chapter, "stage", [&](const TiXmlElement& stage) {
            const std::string name = stage.Attribute("name");
            // Two trials for each stage, so half the size counts the stages before this one. The
            // third stage finds 4 trials, gets number 3 and the levels 3 and 13.
            const int number = 1 + static_cast<int>(trials.size()) / 2;
            trials.push_back({name, 2 + number / 2});
            trials.push_back({name + "_Hard", 12 + number / 2});
        });
    });
    return trials;
}

class AutomaticFight : public FirstVisit, public testing::WithParamInterface<Trial> {
protected:
    void watchToTheEnd() {
        StuckWatch watch;
        double last = uptime();
        for (const double end = now() + 300; !battle().getIsEnd(); nextFrame()) {
            // Renewed on every turn, also on those that skip the check, so time outside a battle
            // does not pile up for the next look.
            const auto passed = static_cast<float>(uptime() - std::exchange(last, uptime()));
            if (now() > end)
                giveUp("no end, with the hero at " + std::to_string(hero().getPositionX()), Place::current());
            if (isDramaPlaying()) sitThroughDramas();
            if (!isInBattle() || battle().getIsPreEnd()) continue;
            // Leaves only this helper, so the caller has to wrap it in ASSERT_NO_FATAL_FAILURE to
            // stop as well.
            ASSERT_EQ(watch.check(world(), passed), "");
        }
    }
};

TEST_P(AutomaticFight, WinsWithNobodyStuck) {
    enterAs("veteran", [](Value& player) { setLevel(player, GetParam().teamLevel); });
    for (int seed = 1; seed <= 4; ++seed) {
        SCOPED_TRACE(seed);
        // Stays set for seed 4 too.
        if (seed == 3) setFrames(drawSlowFrame);
        // Both generators are seeded before the stage is entered, so that its beginning repeats as
        // well.
        Random::seed(seed);
        srand48(seed);
        enterStage(GetParam().stage);
        sitThroughDramas();
        // Tapped for the first seed only. The later ones prove that the game remembers the choice.
        if (seed == 1) tap("autoFightBtn");
        ASSERT_TRUE(battle().getOperateLayer()->getIsInAutoFight());
        ASSERT_NO_FATAL_FAILURE(watchToTheEnd());
        EXPECT_TRUE(stageSession().getIsStageSuccess());
    }
}

// The stage becomes part of the test's name, so stage names must be unique and hold only letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(SampleStages, AutomaticFight, testing::ValuesIn(sampleStages()),
                         [](const auto& trial) { return trial.param.stage; });

}  // namespace
