#pragma once

#include "battle/actors/field/SpecialRespond.h"
#include "record/types/Property.h"

namespace Orvanta {

class EnvObject;
struct TreasurePutInfo;

// Makes a treasure box of its scenery object: at one count of hits or of touches it cracks, at another it
// opens, drops and fades.
class TreasureSpecialRespond : public SpecialRespond {
public:
    enum Type { onArmature = 0, onOther = 1 };

    // The owner keeps it.
    static TreasureSpecialRespond* create(const TreasurePutInfo& info, EnvObject& owner);

    void onBeHit() override { count(m_BeHitCount); }
    void onBeTouch() override { count(m_BeTouchCount); }
    // An armature finds its touches itself.
    bool checkIsContainWorldPoint(const Vec2& point) const override;

    PROPERTY(int, DropId, -1)
    PROPERTY(int, DropEffectType, 0)
    PROPERTY(int, BrokenCount, 0)
    PROPERTY(int, DieCount, 0)
    PROPERTY(int, BeHitCount, 0)
    PROPERTY(int, BeTouchCount, 0)
    PROPERTY(Type, Type, onArmature)
    PROPERTY(int, Height, 0)
    PROPERTY(int, Width, 0)
    PROPERTY(int, TreasureId, 0)

private:
    explicit TreasureSpecialRespond(EnvObject& owner) : m_ownerEnv(owner) {}

    void count(int& blows);
    void onBeBroken();
    void dropItem();

    EnvObject& m_ownerEnv;
    bool m_isOpened = false;
};

}  // namespace Orvanta
