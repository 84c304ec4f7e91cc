#pragma once

#include "core/base/ObservesOnStage.h"
#include "core/windows/ModuleUI.h"
#include "features/social/friends/FriendMgr.h"

namespace engine {
class ListView;
}

namespace Orvanta {

// The players whom the server suggests as friends. It lists them by itself.
class SuggestFriendUI : public ObservesOnStage<ModuleUI, FriendMgr, IFriendObserver> {
public:
    static SuggestFriendUI* create() { return createObject<SuggestFriendUI>(); }
    bool init() override;
    void onEnter() override;
    void updateData();

    void OBS_OnGetSuggestList(bool isOk, const Players& suggestions) override;
    void OBS_OnAddFriend(Text account, bool isOk, Text message) override;

private:
    void tellIfEmpty();

    ListView* m_list = nullptr;
};

}  // namespace Orvanta
