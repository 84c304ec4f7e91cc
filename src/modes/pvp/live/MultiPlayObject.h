#pragma once

#include <optional>

#include "battle/actors/entity/EntityObject.h"

namespace Orvanta {

namespace Protocols {
struct FightEventInfo;
struct Operation;
struct StateInfo;
}  // namespace Protocols

// A fighter of a live match. The host's copy acts and is hurt, and tells; the joiner's only asks, and
// follows.
class MultiPlayObject : public EntityObject {
public:
    static MultiPlayObject* create(const std::string& armatureName, const std::string& vehicleName) {
        return createObject<MultiPlayObject>(armatureName, vehicleName);
    }

    // Unknown equipment changes no look.
    void changeEquipByInfoId(const std::string& equipId);

    void setNetworkIndex(int index);

    // This device's controls.
    void standByWithOperate() override;
    void tryMoveWithOperateBehavior(const Vec2& dir, EntityMoveType type) override;
    void tryAttackBehavior(const std::string& skillId, EntityObject* target) override;
    void tryJumpBehavior(float height, const Callback& onLand) override;
    using EntityObject::tryDashBehavior;
    void tryDashBehavior() override;

    // The other device. The host takes no face or position from it.
    void networkStandBy(LogicDir faceDir, const Vec2& position);
    void networkMoveWithOperate(LogicDir faceDir, const Vec2& position, const Vec2& dir, EntityMoveType type);
    void networkJump(LogicDir faceDir, const Vec2& position, float height);
    void networkDash(LogicDir faceDir, const Vec2& position);
    void networkCastSkill(LogicDir faceDir, const Vec2& position, const std::string& skillId);
    void networkSyncState(const Protocols::StateInfo& state);
    void networkFightEvent(const Protocols::FightEventInfo& event);
    Protocols::StateInfo sampleState() const;

    void update(float dt) override;
    void _updateMovePhysical(float dt) override;
    void onBeHit(SkillObject* skill, HitEffectType type, const Vec2& hitPos, const Vec2& hitDir) override;
    // The two devices wouldn't throw it to the same place.
    void tryBeBreakBehavior(SkillObject*, HitEffectType, const Vec2&) override {}

private:
    // When the last two casts of a skill have cooled down, by `uptime()`: this device may sleep meanwhile.
    struct Casts {
        double lastReady = 0;
        double secondLastReady = 0;

        void add(float coolDown);
    };

    bool isBurst(const std::string& skillId) const;
    // Whether its player's controls have this skill.
    bool knows(const std::string& skillId) const;
    bool isReadyFor(const std::string& skillId) const;
    void request(const Protocols::Operation& operation);
    void receive(const Protocols::Operation& operation, LogicDir faceDir, const Vec2& position);
    void send(const Protocols::Operation& operation) const;
    void perform(const Protocols::Operation& operation);
    void stop();
    void placeAt(float x, float y, LogicDir faceDir);
    float besideMe(float x) const;
    Vec2 takeCorrection(float dt);
    void tellHp();

    int m_networkIndex = -1;
    std::map<std::string, Casts> m_casts;
    // What is left of the way to where the host has it.
    Vec2 m_correction;
    // As the host last told them.
    float m_agreedHp = 0;
};

}  // namespace Orvanta
