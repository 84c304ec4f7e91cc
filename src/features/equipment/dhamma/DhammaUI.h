#pragma once

#include <functional>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "features/equipment/dhamma/DhammaBonusLabels.h"
#include "features/equipment/dhamma/DhammaIcons.h"
#include "features/equipment/dhamma/DhammaSlots.h"
#include "player/notices/IGlobalObserver.h"

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;
class PriceTag;

// The window of the six manuals: it raises their levels, fills their slots and advances their stages.
class DhammaUI : public ModuleUI, public GuideHelper, public IGlobalObserver {
public:
    static void createAsync(const std::function<void(DhammaUI*)>& ready) { Orvanta::createAsync(ready); }

    // Selects a manual and shows everything anew.
    void updateData(int kind);
    // After the record has changed.
    void showAnew();
    void onIconClicked(int kind);
    void onUpBtnClicked(bool isForAll);
    void onForgeBtnClicked();
    void onSlotClicked(int slot);
    void setTotalBuff(int atk, int hp, int def, int skill);
    void setCurBuff(int atk, int hp, int def, int skill) { m_bonuses.show(atk, hp, def, skill); }

    void onEnter() override;
    void onExit() override;
    void preparePreload() override;
    void afterPreloaded() override { initImp(); }
    void registerNeedToGuideNode() override;
    void OBS_materialChanged(const std::string& itemId) override;
    void OBS_RecordMoneyChanged() override;
    void OBS_characterLevelChanged() override { m_icons.unlockReached(); }

private:
    void initImp();
    bool bindLayout();
    void onIconTapped(int kind);
    std::function<void()> whenFree(std::function<void()> action);

    void updateUpgradeData(bool isForAll);
    void updateSlots(int kind);
    void updateCosts();
    void checkAndShowUpArrowEffect();

    void requestUpgrade(bool isForAll, int cost);
    void onUpgradeSuccess(bool isForAll);
    void requestForge();
    void onForgeSuccess(int materialCount);
    void doBombForgeLabels();
    void requestEquipSlot(int slot);
    void onEquipSlotSuccess(int slot);
    void showCombine(const std::string& materialId, int slot);

    int m_kind = 0;
    // Not while a request or its effect runs.
    bool m_takesInput = false;

    DhammaIcons m_icons;
    DhammaSlots m_slots;
    DhammaBonusLabels m_bonuses;
    DhammaBonusLabels m_totals;
    ItemBoxWithText* m_curBox = nullptr;
    OrvantaRichLabel* m_powerLabel = nullptr;
    Label* m_levelLabel = nullptr;
    Label* m_copperLabel = nullptr;
    Armature* m_levelEffect = nullptr;
    PriceTag* m_levelCost = nullptr;
    ButtonWithLabel* m_levelButton = nullptr;
    ButtonWithLabel* m_forgeButton = nullptr;
};

}  // namespace Orvanta
