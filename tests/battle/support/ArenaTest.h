#pragma once

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/records/SkillRecords.h"
#include "support/EngineTest.h"

namespace Orvanta {

// A real battle on a flat road, with the package's tables and no goal. The player leads a dummy at x 500,
// whose numbers no balancing of the sample game changes: a box of 100 x 100, 1000 hit points, speed 400.
// Each movement lasts 0.2 s; "Lunge" lasts 0.5 s and carries the body 100 ahead.
class ArenaTest : public EngineTest {
protected:
    static constexpr float kLand = 150;
    static constexpr float kLength = 3000;
    // The id of both the character's and the NPC's record.
    static constexpr char kHero[] = "DummyHero";
    static constexpr char kDummy[] = "Dummy";

    void SetUp() override;
    void TearDown() override;
    // Ends the battle and frees it.
    void leave();

    static GameFrame& battle() { return *GameFrame::s_pCurFrame; }
    static GameWorld& world() { return *battle().getWorld(); }
    static EntityObject& hero() { return *battle().getPlayer(); }
    // For fighters that come afterwards.
    static NPCEntInfo& dummyRecord();

    // An enemy without an agent; `id` may be any NPC of the package. It stays alive until the test ends.
    AddEntityParam enemyAt(float x, const std::string& id = kDummy);
    EntityObject& add(const AddEntityParam& param);
    EntityObject& addEnemy(float x, const std::string& id = kDummy) { return add(enemyAt(x, id)); }

    // Plays for 0.5 s, and at 0.1 s hits once whoever is within 150 ahead.
    static SkillObjInfo swing(std::vector<Respond> responds = {});
    // Flies ahead from the caster's middle at 600 a second, for a second.
    static SkillObjInfo shot(std::vector<Respond> responds = {});
    // Within a tenth of the value.
    static Respond damage(int value);
    static Respond breaks(HitEffectType type);
    static SkillCompositeInfo& addSkill(const std::string& name, std::vector<SkillObjInfo> segments);
    static void addSharedObject(const SkillObjInfo& object);
    // The responds reach the victim at once.
    static void strike(EntityObject& source, EntityObject& victim, std::vector<Respond> responds);

    // False when the time is over first.
    bool runUntil(const std::function<bool()>& isSo, float limit = 5);
    static const std::string& movementOf(const EntityObject& entity);

private:
    void writeFiles();
    void addRecords();

    RefVector<EntityObject> m_added;
};

}  // namespace Orvanta
