#pragma once

#include "battle/ui/sweep/TowerSweepModel.h"
#include "battle/world/guide/GuideHelper.h"
#include "core/base/ObservesOnStage.h"
#include "core/windows/ModuleUI.h"
#include "modes/pve/ICloseEventSource.h"
#include "modes/pve/tower/TowerFloorPanel.h"
#include "player/notices/ObservesRecord.h"

namespace Orvanta {

class ButtonWithLabel;
class ChooseRoleNode;

// The tower's tab of the hub: the next floor, who fights there, and the ways to start over or to sweep.
class TowerPreUIV3
    : public ObservesRecord<ObservesOnStage<ModuleUI, TowerSweepModel, ITowerSweepModelObserver>>,
      public GuideHelper,
      public ICloseEventSource {
public:
    static TowerPreUIV3* create() { return createObject<TowerPreUIV3>(); }
    // Null while there is none.
    static TowerPreUIV3* getInstance() { return s_instance; }
    ~TowerPreUIV3() override;

    bool init() override;
    void onEnter() override;
    void registerNeedToGuideNode() override;
    void OBS_OnSweepUIClosed() override { refreshButtons(); }
    void OBS_resetTowerTimes() override { refreshButtons(); }
    // A payment may have made a VIP.
    void OBS_RecordMoneyChanged() override { refreshResetCount(); }

    // Shows this floor, from 0.
    void setCurTowerIdx(int floor);

private:
    void showTeam();
    void onRoleChanged(int id, int slot, int replacedId, int otherSlot);
    void refreshButtons();
    void checkSweep();
    void refreshResetCount();
    // While a sweep runs, its window opens in the place of anything else.
    bool checkAndShowSweepingUI();
    void onFightBtnClicked();
    void enterFloor();
    void onResetBtnClick();
    void onReset(bool isOk);
    void onSweepBtnClick();

    static inline TowerPreUIV3* s_instance = nullptr;

    TowerFloorPanel m_floor;
    ChooseRoleNode* m_team = nullptr;
    ButtonWithLabel* m_fightButton = nullptr;
    ButtonWithLabel* m_sweepButton = nullptr;
    ButtonWithLabel* m_resetButton = nullptr;
    OrvantaRichLabel* m_sweepLabel = nullptr;
    OrvantaRichLabel* m_resetLabel = nullptr;
    bool m_isFirstResetPending = true;
    bool m_isShowingTeam = false;
};

// Asks whether to start the tower over.
void showTowerResetMessageBox(const std::function<void(bool)>& answer);

}  // namespace Orvanta
