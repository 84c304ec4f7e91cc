#pragma once

#include "battle/actors/entity/EntArmature.h"

namespace Orvanta {

// A mount: its rider hangs on the bone "RIDERBone" and plays the same movements.
class Vehicle : public EntArmature {
public:
    static Vehicle* create(const std::string& name) { return createObject<Vehicle>(name); }

    void addRider(Armature* rider);
    Armature* getRider() const { return m_rider; }
    void setRider(Armature* rider) { m_rider = rider; }

    // Movements loop as authored, and the handler stays.
    void playAct(const std::string& name, int durationTo = 0, int loop = -1) override;
    void gotoAndPlay(int frame) override;
    void gotoAndPause(int frame) override;
    void stop() override;

private:
    void start(const std::string& name, int durationTo, int loop) override;

    RefPtr<Armature> m_rider;
};

}  // namespace Orvanta
