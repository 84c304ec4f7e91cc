#pragma once

#include "core/base/Singleton.h"

namespace Orvanta {

class DramaCommands;
class GameCycle;
class ResultLog;
class StageTape;
struct ResultDic;

// Plays the game by itself, for tests that run unattended: a tape of stages, or in mode three the whole game.
// Without the file "faking_mode.txt" it does nothing.
class FakeFighter : public Singleton<FakeFighter> {
public:
    static constexpr char kModeFile[] = "faking_mode.txt";

    FakeFighter();
    ~FakeFighter() override;

    // Whether a mode file gives it something to do.
    static bool HasModes();
    // Whether it is at its third mode, the whole game, in which nothing may stand in its way. The first call
    // decides for good, by the account: before a login that is "no".
    static bool IsModeThree();
    // The last two letters of that mode's account.
    const std::string& GetChargeType();
    const std::string& GetLevelType();
    static bool IsTestGuide();
    // Whether it also plays the tutorial.
    static void SetTestGuide(bool isOn);
    // The testers' switch for it.
    static void toggleTestGuide();
    // Whether it plays at all now.
    static bool IsActive();
    // From now on mode three takes its steps.
    void scheduleUpdate();

    // Plays the tape from the entry of this name, or from its first. False when nothing starts.
    bool StartFaking(const std::string& resumeName);
    void StopFaking();
    static std::string GetLastSaveFakingStage();
    // True when it takes over: no result screen is to be shown.
    bool HandleFinishStage(const ResultDic& result);

    // Taps again and again, until `m_touchSeq` has moved on from this number. From the screen's top left.
    static void FakeTouchEventAtPos(const Vec2& position, int seq);

    // Steps of its dramas; each ends with the event of its name and "_end". A negative count has no limit.
    void testAutoCreateEquip();
    void testAutoReinforceEquip();
    void testBuyEnergy(int times);
    void testBuyCopper(int times);
    void testBuyShopItem(const std::string& productId, int count);
    void _doDhammaForgePhase(bool isFresh, bool isForgeOnly);

    void speedUp() const;
    static void slowDown();

    StageTape& tape() const { return *m_stageTape; }
    GameCycle& cycle() const { return *m_cycle; }
    ResultLog& resultLog() const { return *m_resultLog; }

    // The trial stages that the mode file names.
    std::vector<std::string> m_modeList;
    // Turns for each picture while it plays.
    float m_speed = 5;
    int m_touchSeq = 0;
    // It plays its tape now.
    bool m_faking = false;
    // The tape's fighters have this power, in place of endless hit points.
    bool m_advancePower = false;
    int m_advancePowerValue = 0;
    bool m_testGuide = false;
    bool m_modeThree = false;

private:
    void decideModeThree();

    std::unique_ptr<ResultLog> m_resultLog;
    std::unique_ptr<StageTape> m_stageTape;
    std::unique_ptr<GameCycle> m_cycle;
    std::unique_ptr<DramaCommands> m_commands;
    std::string m_chargeType;
    std::string m_levelType;
    bool m_isModeDecided = false;
    bool m_updateScheduled = false;
};

// Whether the game logs in by itself.
bool is_auto_test_login();
void set_auto_test_login(bool isOn);

}  // namespace Orvanta
