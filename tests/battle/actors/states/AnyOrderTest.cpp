/*
 * Throws four random events at a fighter, each followed by a random wait, and checks that it still
 * comes to rest. SetUp registers the skills and fills a table of named events, some of them blows
 * from a distant enemy. torment() draws from that table, plays the frames and returns the story,
 * which the tests print when an expectation fails. One test reuses the hero, so what a round
 * leaves behind meets the next; the other kills a new enemy each round.
 */
#include <random>

#include "battle/support/ArenaTest.h"

using namespace Orvanta;

namespace {

// Requests and blows in any order and at any moment, as a crowded fight brings them.
class AnyOrder : public ArenaTest {
protected:
    struct Event {
        const char* name;
        std::function<void(EntityObject&)> happen;
    };

    void SetUp() override {
        ArenaTest::SetUp();
        SkillObjInfo lunge = swing();
        lunge.startAction.name = "Lunge";
        lunge.segBeforeDelay = lunge.segEndDelay = 0.2f;
        // From 0 to 1 s the window covers the whole 0.5 s lunge, so a blow can break it at any
        // moment.
        lunge.detectBreakStartTimes = {0};
        lunge.detectBreakEndTimes = {1};
        addSkill("Combo", {lunge, lunge}).autoCombo = false;
        addSkill("Whirl", {lunge, shot()}).isCanMove = true;
        addEvents(addEnemy(2800));
    }

    void addEvents(EntityObject& striker) {
        using enum HitEffectType;
        // The type is copied because the parameter ends with this call, while the striker outlives
        // the table's use.
        const auto blow = [&striker](HitEffectType type) {
            return [&striker, type](EntityObject& victim) { strike(striker, victim, {breaks(type)}); };
        };
        m_events = {
            {"run",
             [](auto& f) { f.tryMoveWithDistanceBehavior(90, EntityMoveType::Run, LogicDir::None, {}); }},
            {"stand", [](auto& f) { f.standByWithOperate(); }},
            {"jump", [](auto& f) { f.tryJumpBehavior(200, nullptr); }},
            {"dash", [](auto& f) { f.tryDashBehavior(); }},
            {"combo", [](auto& f) { f.attackWithSkill("Combo"); }},
            {"whirl", [](auto& f) { f.attackWithSkill("Whirl"); }},
            {"rise", [](auto& f) { f.standUpFromGround(); }},
            {"stagger", blow(Break)},
            {"slide", blow(KnockBack)},
            {"throw", blow(KnockFly)},
            {"push", [](auto& f) { f.stopAllActions(); }},
            {"freeze", [](auto& f) { f.setFrozen(true); }},
            {"thaw", [](auto& f) { f.setFrozen(false); }},
            {"stun", [](auto& f) { f.setDizzy(true), f.setDizzy(false); }},
            {"drama", [](auto& f) { f.pause(true, false), f.resume(); }},
        };
    }

    // Answers what has happened.
    std::string torment(EntityObject& fighter) {
        std::string story;
        for (int i = 0; i < 4; ++i) {
            const Event& event = m_events[m_random() % m_events.size()];
            // One draw in four waits 0 or 1 frame, the others 0 to 29. Draws of 8 and 5 give 1
            // frame, 9 and 65 give 5. A wait of 0 puts two events into the same frame.
            const int frames = static_cast<int>(m_random() % 4 == 0 ? m_random() % 2 : m_random() % 30);
            event.happen(fighter);
            step(frames);
            story += std::string(event.name) + " " + std::to_string(frames) + ", ";
        }
        return story;
    }

private:
    std::vector<Event> m_events;
    // Seeded by default, so every run draws the same rounds and a failure can be repeated.
    std::mt19937 m_random;
};

}  // namespace

TEST_F(AnyOrder, AFighterAlwaysFindsItsFeetAgain) {
    const auto stands = [] {
        return hero().isInStandByState() && hero().getPositionY() == kLand &&
               movementOf(hero()) == "FightIdle" && hero().getMainRender()->getAnimation()->isPlaying();
    };
    for (int round = 0; round < 1000; ++round) {
        hero().setPosition(1000, 0);
        const std::string story = torment(hero());
        // The last freeze may have had no thaw after it, and the fighter is expected to stand only
        // once thawed.
        if (hero().getIsFrozen()) hero().setFrozen(false);
        ASSERT_TRUE(runUntil(stands)) << story << "ends in " << movementOf(hero());
    }
}

TEST_F(AnyOrder, WhoIsKilledAlwaysLeaves) {
    for (int round = 0; round < 200; ++round) {
        EntityObject& victim = addEnemy(1500);
        std::string story = torment(victim);
        if (victim.getIsFrozen()) victim.setFrozen(false);
        strike(hero(), victim, {damage(5000)});
        // The events go on after the deadly blow, so they also meet a fighter that is dying.
        story += "killed, " + torment(victim);
        if (victim.getIsFrozen()) victim.setFrozen(false);
        ASSERT_TRUE(runUntil([&] { return !victim.getParent(); }, 8))
            << story << "ends in " << movementOf(victim);
    }
}
