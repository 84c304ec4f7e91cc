#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/base/LocalTriggerTimer.h"
#include "core/windows/ModuleUI.h"
#include "features/guild/goldmine/ObservesGoldMine.h"
#include "features/social/friends/FriendMgr.h"

namespace Orvanta {

class ButtonWithLabel;
class GoldMineChooseRoleNode;
class GoldMineMineNode;
class PlayerHeadListNode;
struct PlayerHeadListModel;

// The mines and defenders of one player at a time: the player's own, or a friend's.
class GoldMineMainUI : public ObservesGoldMine<ObservesOnStage<ModuleUI, FriendMgr, IFriendObserver>> {
public:
    static GoldMineMainUI* create() { return createObject<GoldMineMainUI>(); }

    bool init() override;
    void onEnter() override;
    void onExit() override;
    void onReShow() override;
    void update(float dt) override;

    // An empty id is the player's own.
    void refreshMines(Text userId);
    void refreshHeads();
    static std::vector<PlayerHeadListModel> getHeadViewModels();
    void updateWorking();
    void refreshDesc();
    void refreshName();
    void refreshBtns();

    void onLogBtnClicked();
    void showLog();
    void goHome() { refreshMines(""); }
    void onPlayerHeadSelected(Text userId);
    void askAnew();

    void OBS_OnGetFriendList(bool isOk, const Players& friends) override;
    void OBS_OnDelFriend(Text account, bool isOk, Text message) override;
    void OBS_OnAddFriend(Text account, bool isOk, Text message) override;
    void OBS_OnGoldMineRefreshData(bool isOk, Text userId) override;
    void OBS_OnGoldMineUpgrade(bool isOk, int mineId) override { OBS_OnGoldMineStatusChanged(isOk, mineId); }
    void OBS_OnGoldMineStatusChanged(bool isOk, int mineId) override;

private:
    bool isHome() const { return GoldMineMgr::isSelf(m_userId); }

    PlayerHeadListNode* m_heads = nullptr;
    GoldMineChooseRoleNode* m_defenders = nullptr;
    ButtonWithLabel* m_logBtn = nullptr;
    std::array<GoldMineMineNode*, 3> m_cards{};
    std::string m_userId;
    LocalTriggerTimer m_second{1};
};

}  // namespace Orvanta
