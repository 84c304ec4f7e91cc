#pragma once

#include <functional>
#include <memory>

#include "battle/world/guide/GuideHelper.h"
#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"
#include "features/characters/BaseAdds.h"
#include "features/characters/collection/CollectionTab.h"
#include "features/characters/growth/CharAdvanceRarityMgr.h"
#include "player/notices/IGlobalObserver.h"

namespace Orvanta {

class CollectionAdds;
struct EntBagData;

// The collection of characters, aids and formation entities, where fragments recruit them and give them
// stars. It is built once and kept.
class EntHandbookUI : public ModuleUI,
                      public Singleton<EntHandbookUI>,
                      public GuideHelper,
                      public IGlobalObserver,
                      public ICharAdvanceRarityObserver {
public:
    EntHandbookUI();
    ~EntHandbookUI() override;

    // What everyone whom the player owns adds together.
    static BaseAdds calTotalHaveAdd();

    // Calls back when it can be shown. It opens on the tab of this `ItemType` and on this id; -1 and none
    // are the first ones.
    void showAsync(const std::function<void(EntHandbookUI*)>& ready, int roleType, const std::string& roleId);
    void forgetPlayer();

    void switchTab(int tab);
    void refreshCurEntInfo();
    void refreshTotals();
    void onInfoUpBtnClicked();
    void onFriendshipBtnClicked();

    void preparePreload() override;
    void afterPreloaded() override;
    void onEnter() override;
    void onReShow() override;
    void registerNeedToGuideNode() override;

    void OBS_playerCreated(const CharacterData* character) override;
    void OBS_aidCreated(const AidEntData* aid) override;
    void OBS_policyRoleCreated(const PolicyEntData* piece) override;
    void OBS_fragmentChanged(const std::string& fragmentId) override;
    void OBS_recordReloaded() override;
    void OBS_OnCharAdvanceLvChanged(bool success, int charInstanceId) override;

private:
    bool initImp();
    void addTab(ItemType type, const char* noticeKey);
    void onTabTapped(int tab);
    void onCellSelected();
    void close();
    void registerGuidedCell(const std::string& infoId, Node* cell);

    CollectionTab& tabOf(ItemType type);
    const EntBagData* getSelected() const;
    void onRecruited(const EntBagData& entry);
    void presentCharacter(const std::string& characterId);
    void onStarRaised(const EntBagData& entry);

    // Both are empty until the window is built.
    std::vector<CollectionTab> m_tabs;
    std::unique_ptr<CollectionAdds> m_adds;
    int m_curTab = 0;
    int m_openType = -1;
    // To select when a tab is shown next.
    std::string m_focusId;
    std::string m_recordId;
    bool m_wasEntered = false;
    // Its popup may cover the window.
    bool m_actionShown = false;
};

}  // namespace Orvanta
