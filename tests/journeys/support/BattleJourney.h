#pragma once

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/scene/GameFrame.h"
#include "journeys/support/Journey.h"

namespace Orvanta {

// A player who fights, with one finger on the battle's controls.
class BattleJourney : public Journey {
public:
    using Condition = std::function<bool()>;

    static GameFrame& battle() { return *GameFrame::s_pCurFrame; }
    static GameWorld& world() { return *battle().getWorld(); }
    static EntityObject& hero() { return *battle().getPlayer(); }
    // Null when there is none.
    static EntityObject* findNpc(const std::string& name) { return battle().getNPCByName(name); }
    static EntityObject& npc(const std::string& name) { return *findNpc(name); }
    static void kill(const std::string& name) { npc(name).setCurHp(-1); }
    static Vec2 onScreen(const Vec2& point) { return world().getRender()->convertPosToWorldPos(point); }
    static bool isDramaPlaying();
    // A battle shows, and no loading screen covers it.
    static bool isInBattle();
    // Among the last sounds that were played.
    static bool hasHeard(const std::string& fileName);
    // The file's name without folder and ending; empty when none plays.
    static std::string playingDrama();

    // Past the windows that lead there, as the fight button does it once the server has agreed.
    void enterStage(const std::string& stageName);
    void waitForBattle(Place place = Place::current());
    // Taps through talks and does what guides ask, until no drama plays.
    void sitThroughDramas(Place place = Place::current());
    // Holds an arrow until the hero is there, or until a drama or a loading screen comes between.
    void walkTo(float x, Place place = Place::current());
    // Strikes the nearest enemy, walks on to the right when there is none, and sits through dramas.
    void fightUntil(const Condition& isSo, float limit = 180, Place place = Place::current());
    // Until the battle has ended, or has been left.
    void fightToTheEnd(Place place = Place::current());
    // Goes on with what the last look has decided until it is time for the next.
    void fightOneMoment();
    // Lifts the finger.
    void restHands() { holdControl(""); }

    // Seconds between two looks; a skilled player watches all the time.
    float m_reactionTime = 0;

private:
    void goOn();
    void advanceDrama();
    // Moves the finger to a control and keeps it down; an empty name lifts it.
    void holdControl(const std::string& name);

    std::string m_heldControl;
    double m_nextLook = 0;
};

}  // namespace Orvanta
