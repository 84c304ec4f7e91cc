#include "battle/actors/entity/Vehicle.h"

namespace Orvanta {

void Vehicle::addRider(Armature* rider) {
    const Bone* saddle = getBone("RIDERBone");
    if (!rider || !saddle) return;
    m_rider = rider;
    Bone* seat = Bone::create("rider");
    seat->addDisplay(rider, 0);
    seat->changeDisplayByIndex(0, true);
    seat->setIgnoresMovement(true);
    seat->setLocalZOrder(saddle->getLocalZOrder() + 1);
    addBone(seat, saddle->getName());
}

void Vehicle::playAct(const std::string& name, int, int) {
    if (getIsCanPlayAct()) start(name, -1, -1);
}

void Vehicle::start(const std::string& name, int durationTo, int loop) {
    EntArmature::start(name, durationTo, loop);
    if (m_rider) m_rider->getAnimation()->play(name, durationTo, loop);
}

void Vehicle::gotoAndPlay(int frame) {
    if (!getIsCanPlayAct()) return;
    getAnimation()->gotoAndPlay(frame);
    if (m_rider) m_rider->getAnimation()->gotoAndPlay(frame);
}

void Vehicle::gotoAndPause(int frame) {
    if (!getIsCanPlayAct()) return;
    getAnimation()->gotoAndPause(frame);
    if (m_rider) m_rider->getAnimation()->gotoAndPause(frame);
}

void Vehicle::stop() {
    EntArmature::stop();
    if (m_rider) m_rider->getAnimation()->stop();
}

}  // namespace Orvanta
