#pragma once

#include "core/base/Singleton.h"

namespace Orvanta {

struct ResultDic;

// Plays the game by itself, for tests that run unattended.
class FakeFighter : public Singleton<FakeFighter> {
public:
    // Whether a mode file gives it something to do.
    static bool HasModes();
    // Whether it is at its third mode, the whole game, in which nothing may stand in its way.
    static bool IsModeThree();
    static bool IsTestGuide();
    // Whether it also plays the tutorial.
    static void SetTestGuide(bool isOn);
    // The testers' switch for it.
    static void toggleTestGuide();
    // Whether it plays at all now.
    static bool IsActive();
    // From now on it takes its steps.
    void scheduleUpdate();

    void StopFaking();
    // True when it takes over: no result screen is to be shown.
    bool HandleFinishStage(const ResultDic& result);
    // Taps again and again, until `m_touchSeq` has moved on from this number.
    static void FakeTouchEventAtPos(const Vec2& position, int seq);
    // Steps of its dramas; each ends with the event of its name and "_end".
    void testAutoCreateEquip();
    void testAutoReinforceEquip();
    void testBuyEnergy(int times);
    void testBuyCopper(int times);
    void testBuyShopItem(const std::string& itemId, int count);
    void _doDhammaForgePhase(bool isFresh, bool isForgeOnly);

    int m_touchSeq = 0;
    // It plays its list of stages now.
    bool m_faking = false;
    // Its fighter has this power then, in place of endless hit points.
    bool m_isFixedPower = false;
    int m_testPower = 0;
};

// Whether the game logs in by itself.
bool is_auto_test_login();

}  // namespace Orvanta
