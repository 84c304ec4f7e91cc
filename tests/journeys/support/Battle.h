#pragma once

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/scene/GameFrame.h"
#include "journeys/support/Journey.h"

// The battle that is being played, and how a player fights in it: with one finger on its controls.
namespace Orvanta {

inline GameFrame& battle() {
    return *GameFrame::s_pCurFrame;
}
inline GameWorld& world() {
    return *battle().getWorld();
}
inline EntityObject& hero() {
    return *battle().getPlayer();
}
// Null when there is none.
inline EntityObject* findNpc(const std::string& name) {
    return battle().getNPCByName(name);
}
inline EntityObject& npc(const std::string& name) {
    return *findNpc(name);
}
inline void kill(const std::string& name) {
    npc(name).setCurHp(-1);
}
inline Vec2 onScreen(const Vec2& point) {
    return world().getRender()->convertPosToWorldPos(point);
}
bool isDramaPlaying();
// A battle shows, and no loading screen covers it.
bool isInBattle();
// Among the last sounds that were played.
bool hasHeard(const std::string& fileName);
// The file's name without folder and ending; empty when none plays.
std::string playingDrama();
// To the question that a drama asks.
std::vector<Node*> findAnswers();

// Past the windows that lead there, as the fight button does it once the server has agreed.
void enterStage(const std::string& stageName);
void waitForBattle(Place place = Place::current());
// And until the hero can strike.
void waitForTheStart();

// Taps through talks and does what guides ask, until no drama plays.
void sitThroughDramas(Place place = Place::current());
// Holds an arrow until the hero is there, or until a drama or a loading screen comes between.
void walkTo(float x, Place place = Place::current());
// Strikes the nearest enemy, walks on to the right when there is none, and sits through dramas.
void fightUntil(const std::function<bool()>& isSo, float limit = 180, Place place = Place::current());
// Until the battle has ended, or has been left.
void fightToTheEnd(Place place = Place::current());
// Goes on with what the last look has decided until it is time for the next.
void fightOneMoment();
// Lifts the finger.
void restHands();

// For battles that a journey only passes through: one side falls, and whoever comes after it.
void fellEnemiesUntil(const std::function<bool()>& isSo);
void fallUntil(const std::function<bool()>& isSo);
// Answers how many new levels were celebrated on the way.
int winUntilHint();
void loseAndLeave();
void fallUntilTheBossResult();
// Where the play-test driver taps.
void leaveResult();

}  // namespace Orvanta
