#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class ListView;
}

namespace Orvanta {

// The friends who have added the player.
class FriendNoticeUI : public ModuleUI {
public:
    static FriendNoticeUI* create() { return createObject<FriendNoticeUI>(); }
    bool init() override;
    void updateData();

private:
    ListView* m_list = nullptr;
};

}  // namespace Orvanta
