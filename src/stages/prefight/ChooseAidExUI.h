#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "features/characters/collection/EntBagData.h"
#include "stages/prefight/AidSlot.h"

namespace Orvanta {

class ButtonWithLabel;
class EntBagView;

// Fills the team's three places for aids; each tap goes into the record at once.
class ChooseAidExUI : public ModuleUI, public GuideHelper {
public:
    // Those that the player owns, those that the fragments suffice for, then the rest.
    static std::vector<EntBagData> listAids();

    static ChooseAidExUI* create() { return createObject<ChooseAidExUI>(); }
    bool init() override;
    void registerNeedToGuideNode() override;

    void chooseTab(int slot);
    void onRoleIconClicked(int gridIndex);
    void showUnlockPolicySlotHint(int lockLevel);
    const std::vector<EntBagData>& getEntries() const;

    // After the window has closed.
    std::function<void()> m_closeCallback;

private:
    void createGrid(Node& pattern);
    void onSlotTapped(int slot);
    void takeAid(int aidInstanceId);
    void showChoice();
    void close();

    std::vector<AidSlot> m_slots;
    int m_currentSlot = 0;
    EntBagView* m_grid = nullptr;
    ButtonWithLabel* m_closeButton = nullptr;
};

}  // namespace Orvanta
