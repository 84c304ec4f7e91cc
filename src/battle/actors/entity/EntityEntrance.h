#pragma once

namespace Orvanta {

class EntityObject;
struct EntityEnterWorldParam;

// How a fighter comes into the battle: it waits for its rule, then plays its entrance, out of the fight.
class EntityEntrance {
public:
    explicit EntityEntrance(EntityObject& entity) : m_entity(entity) {}

    // Each frame until it is activated.
    void wait(float dt);
    // Nothing else may wake it any more. Who comes after a time does so by itself.
    void callIn();
    // Whether a blow reaches it. One that may be struck while it waits joins the fight at once.
    bool admitBlow();
    void finish();
    // The fighter leaves the world.
    void abandon();

    bool isWaiting() const { return m_isWaitingActivate; }
    // Only a fall moves it.
    bool isAppearing() const { return m_isAppearing; }
    // Neither land nor limits hold it.
    bool isPreparing() const { return m_isActivatePreparing; }

private:
    const EntityEnterWorldParam& param() const;
    bool isDue();
    bool mayBegin() const;
    bool takeLock();
    void giveLockBack();
    void enterAfterNotice();
    void enterAsBoss();
    void _appearAtFirstActivate();
    void playSounds();
    void hold();
    void facePlayer();
    void jumpIn(float height);
    void walkIn(float seconds);
    void appearInCloud();
    void popUp();
    void riseFromBelow();
    void fadeIn();
    void fallFromSky();
    void comeFromAfar();
    void stayHeld();
    void perform();
    void showCard();
    void presentCard();

    // Where a walk or a leap into the battle ends.
    float getEndX() const;

    EntityObject& m_entity;
    float m_inactiveTime = 0;
    bool m_isWaitingActivate = false;
    bool m_isCalledIn = false;
    bool m_isAppearing = false;
    bool m_isActivatePreparing = false;
    bool m_isPerforming = false;
    // The world's, for one performance at a time. A card takes it over and gives it back.
    bool m_holdsLock = false;
    bool m_isCardDue = false;
};

}  // namespace Orvanta
