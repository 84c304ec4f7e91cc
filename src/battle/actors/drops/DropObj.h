#pragma once

namespace engine {
class Armature;
}

namespace Orvanta {

class EntityObject;

// What flies out of a hit or a death and ends with the player: an energy orb, an item, or a chest that
// releases one. The battle's frame updates it by hand and removes it when it asks for that.
class DropObj : public Node {
public:
    static DropObj* createEnergyObj(int index, const Vec2& position);
    // Null for a reward that has no record. Without a reward it is only its picture.
    static DropObj* createSprObj(const std::string& iconFile, const Vec2& position, bool isMapDrop,
                                 const std::string& rewardId, bool isJump);
    // Null when its file is missing.
    static Armature* createChestArmature();
    DropObj();
    ~DropObj() override;

    // By default it flies to the player's fighter.
    void setTargetEnt(EntityObject* target);
    void setScreenTarget(const Vec2& point) { m_screenTarget = point; }
    // Runs once, when it arrives.
    void setPickUpCallback(std::function<void()> callback) { m_pickUpCallback = std::move(callback); }
    const std::string& getRewardId() const { return m_rewardId; }
    bool getIsNeedToRemove() const { return m_isNeedToRemove; }
    void setIsNeedToRemove(bool value) { m_isNeedToRemove = value; }

    void update(float dt) override;
    void onExit() override;

private:
    enum class Phase { burst, turn, arrived, homing, finished, jumpUp, floatDown };

    bool initEnergyObj(int index, const Vec2& position);
    bool initSprObj(const std::string& iconFile, const Vec2& position, bool isMapDrop,
                    const std::string& rewardId, bool isJump);
    void drawBurst();
    void jump();
    void hop();
    void showIcon(const std::string& iconFile);
    void showItemBox(const Vec2& position);
    Vec2 getAim() const;
    void accelerate(float dt);
    void fly(float dt);
    void turn(float dt);
    void home(float dt);
    void _updateJumpUp(float dt);
    void _updateFloatDown(float dt);
    void _doOnGroundLogic();
    void releaseItem();
    void giveUp();
    void finish();

    bool m_isNeedToRemove = false;
    Phase m_phase = Phase::burst;
    bool m_isActive = true;
    float m_speed = 0;
    float m_heading = 0;

    float m_jumpSpeedX = 0;
    float m_jumpTime = 0;
    float m_jumpStartY = 0;
    float m_apexY = 0;
    float m_fallTime = 0;
    float m_groundTime = 0;

    Armature* m_mapDropArmature = nullptr;
    std::string m_rewardId;
    std::function<void()> m_pickUpCallback;
    RefPtr<EntityObject> m_target;
    std::optional<Vec2> m_screenTarget;
};

}  // namespace Orvanta
