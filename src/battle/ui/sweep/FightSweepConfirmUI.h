#pragma once

#include "battle/ui/sweep/FightSweepUI.h"
#include "battle/ui/sweep/SweepSteps.h"
#include "core/base/LockClick.h"
#include "core/windows/ModuleUI.h"
#include "player/notices/ObservesRecord.h"

namespace engine {
class CheckBox;
}

namespace Orvanta {

class ItemBoxWithText;
struct StageInfo;
struct SweepRules;

// Asks whether to clear a stage without playing it, once or up to ten times, and does so.
class FightSweepConfirmUI : public ObservesRecord<ModuleUI> {
public:
    static FightSweepConfirmUI* create() { return createObject<FightSweepConfirmUI>(); }
    bool init() override;
    // Celebrates a level that the sweep has brought.
    void onReShow() override;

    // By its record id; with an item that the player wants so many of, or with none.
    void setStage(const std::string& stageName, const std::string& targetItemId, int targetCount);
    // Who has set the next two by himself sets them again.
    void followRecord();
    void setRewards(const std::vector<std::string>& drops, int factor);
    void setEnterTimes(int count);

    void OBS_energyChanged() override;
    void OBS_sweepChanged() override;

    // When set, the sweep button calls it instead of sweeping.
    std::function<void(bool isTen)> sweepHandler;
    // The server has swept so many rounds.
    std::function<void(int rounds)> sweptHandler;
    // The window of the results has closed itself.
    std::function<void()> closeHandler;
    // The player would rather fight.
    std::function<void()> fightHandler;

private:
    struct Snapshot {
        static Snapshot take();

        int level = 0;
        int battlePoint = 0;
        int energy = 0;
    };

    bool isCoinStage() const;
    std::string stageTypeText() const;
    SweepRules rules() const;
    int missingTargetCount() const;

    void askEnterTimes(const std::function<void()>& then);
    void showTarget();
    void refreshEnterTimesLabel();
    void refreshTargetCountLabel();
    void refreshSweepTimeLabel();

    void onSweepTapped();
    void onFightTapped();
    void close();
    void sendSweep(int rounds);
    void onSwept(const ValueList& rounds);

    void showLevelUp();

    // Of all these windows: the tap that opens one must not close it.
    static inline LockClick s_closeLock;

    std::array<ItemBoxWithText*, 7> m_rewardBoxes{};
    CheckBox* m_tenCheckBox = nullptr;
    OrvantaRichLabel* m_tenLabel = nullptr;
    OrvantaRichLabel* m_energyLabel = nullptr;
    OrvantaRichLabel* m_ticketLabel = nullptr;
    OrvantaRichLabel* m_enterTimesLabel = nullptr;
    OrvantaRichLabel* m_targetLabel = nullptr;
    ItemBoxWithText* m_targetBox = nullptr;
    ButtonWithLabel* m_fightButton = nullptr;

    // Not while a request or its result is out, nor once it closes.
    bool m_isReady = true;
    const StageInfo* m_stageInfo = nullptr;
    std::string m_stageName;
    bool m_isHard = false;
    DropFactor m_drops;
    // -1 without a limit.
    int m_remainEnterTimes = -1;
    // Empty for none.
    std::string m_targetItemId;
    int m_targetCount = 0;
    Snapshot m_old;
};

FightSweepConfirmUI* showFightSweepUI(const std::string& stageName, const std::string& targetItemId,
                                      int targetCount);

}  // namespace Orvanta
