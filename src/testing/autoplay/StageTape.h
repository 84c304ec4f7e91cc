#pragma once

#include "config/StageType.h"

namespace Orvanta {

class FakeFighter;
struct ResultDic;

// A list of stages, tower floors and trials that the driver plays one after the other, without the server.
class StageTape {
public:
    // Under this key the device keeps the name of the entry that is being played.
    static constexpr char kResumeKey[] = "last_faking_stage";

    struct Record {
        StageType type = StageType::Normal;
        std::string name;
        int times = 1;
        // Plays that count: won, or lost without a retry. In the tower that is the next floor.
        int played = 0;
        bool hard = false;
        int retries = 3;
    };

    explicit StageTape(FakeFighter& driver) : m_driver(driver) {}

    // False when no group has an entry.
    bool start(const std::string& resumeName);
    // Logs the battle, leaves it and goes on.
    void finish_stage(const ResultDic& result);

    void ResetTape();
    // Makes "stage3", "stage3_Hard" or "tianti:4" the current entry; the first one for any other name.
    void windTo(const std::string& resumeName);
    // False at the tape's end.
    bool DoNextStage();
    void OnFinishStage(bool isWin);

    // What the next tape holds.
    bool m_normalOn = true;
    bool m_hardOn = true;
    bool m_towerOn = true;
    bool m_listOn = true;
    int m_normalStart = 0;
    int m_hardStart = 0;

    std::vector<Record> m_tape;
    std::size_t m_tapeIndex = 0;

private:
    Record& current() { return m_tape[m_tapeIndex]; }
    void addChapterStages(int& firstNumber, const Record& pattern);
    void enter_stage();
    void OnEnterStage();
    void enterBattle();
    void enterChapterStage();
    void enterFloor();
    // In the next turn, unless the tape has been stopped or started anew by then.
    void post(std::function<void()> step);

    FakeFighter& m_driver;
    int m_starts = 0;
    bool m_isInBattle = false;
};

}  // namespace Orvanta
