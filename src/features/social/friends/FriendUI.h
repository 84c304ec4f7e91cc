#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/base/ObservesOnStage.h"
#include "core/windows/ModuleUI.h"
#include "features/social/friends/FriendMgr.h"
#include "features/social/friends/PrivateChatPanel.h"

namespace engine {
class ListView;
}

namespace Orvanta {

class ButtonWithLabel;
class FriendInfoTab;

// The friend window, with two faces: the list of friends and the private conversations. It shows the list
// that its opener has fetched.
class FriendUI : public ObservesOnStage<ModuleUI, FriendMgr, IFriendObserver> {
public:
    static FriendUI* create() { return createObject<FriendUI>(); }
    bool init() override;
    void onEnter() override;

    void updateFriendsData();
    void refreshMainBtns();
    void refreshGetEnergyTimesLabel();
    void switchToPrivateChatMode(bool isChatMode);
    static void showGetEnergyEffect(int amount);

    void OBS_OnDelFriend(Text account, bool isOk, Text message) override;
    void OBS_OnAddFriend(Text account, bool isOk, Text message) override;
    void OBS_OnGetFriendList(bool isOk, const Players& friends) override;
    void OBS_OnGiftEnergy(Text account, bool isOk, Text message) override;
    void OBS_OnGetEnergy(Text account, bool isOk, int energy, Text message) override;
    void OBS_OnGiftAllEnergy(bool isOk) override;
    void OBS_OnGetAllEnergy(bool isOk, Text message, const std::vector<std::string>& accounts,
                            int energy) override;
    void OBS_OnBeGiftEnergy(Text) override { refresh(); }
    void OBS_OnUpdateData(Text) override { refresh(); }
    void OBS_OnPrivateMessage(Text account) override;
    void OBS_OnPrivateChatWith(Text account) override;

private:
    void addRow(const FriendData& data);
    // Fills the rows, buttons and counter anew.
    void refresh();
    void refreshOrTell(bool isOk, Text message);
    void togglePrivateChat();

    std::map<std::string, FriendInfoTab*> m_friendTabs;
    std::optional<PrivateChatPanel> m_chats;
    bool m_isChatMode = false;
    Node* m_listFace = nullptr;
    Node* m_chatFace = nullptr;
    Node* m_emptyTip = nullptr;
    ListView* m_list = nullptr;
    ButtonWithLabel* m_noticeBtn = nullptr;
    ButtonWithLabel* m_chatBtn = nullptr;
    ButtonWithLabel* m_giveAllBtn = nullptr;
    ButtonWithLabel* m_getAllBtn = nullptr;
};

}  // namespace Orvanta
