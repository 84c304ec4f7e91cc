/*
 * Declares a window whose list and labels follow from two values, the open tab and the mine's id.
 */
#pragma once

#include <vector>

#include "core/widgets/CheckBoxTabs.h"
#include "core/windows/ModuleUI.h"
#include "features/guild/ObservesGuild.h"
#include "record/types/GoldMineRecords.h"

namespace engine {
class ListView;
class Widget;
}  // namespace engine

namespace Orvanta {

// Who works an idle mine: the player, or a friend or a member of the guild, for copper or by force.
class GoldMineChooseWorkerLayer : public ObservesGuild<ModuleUI> {
public:
    // The values are places in m_tabs and must match the order in which init adds the boxes.
    enum class Tab : int { friends = 0, guild = 1 };

    static GoldMineChooseWorkerLayer* create() { return createObject<GoldMineChooseWorkerLayer>(); }

    bool init() override;
    void onEnter() override;
    // Call it after create, as the window starts with mine 1.
    void refreshUI(int mineId);
    void switchTo(Tab tab);

    void onSelfBtnClicked();
    void onHireBtnClicked(const GoldMineOnlineMiniData& worker);
    void onFightBtnClicked(const GoldMineOnlineMiniData& worker);

    void OBS_OnGetMyGuildInfo(bool isOk, bool isInGuild, Text error) override;

private:
    void setTabBtnChecked(Tab tab);
    void refreshList();
    void refreshFriendList();
    void refreshGuildMemberList();
    // Both tabs end here; an empty list shows the "none" label.
    void refreshList(const std::vector<GoldMineOnlineMiniData>& workers);
    void refreshLabels();
    Widget* createItem(const GoldMineOnlineMiniData& worker);
    // Runs once the player has agreed to the price.
    void hire(Text userId);

    ListView* m_list = nullptr;
    CheckBoxTabs m_tabs;
    // Set through switchTo, so that the checked box and the list agree with it.
    Tab m_tab = Tab::friends;
    int m_mineId = 1;
};

}  // namespace Orvanta
