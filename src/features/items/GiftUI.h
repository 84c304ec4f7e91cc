#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class ListView;
}

namespace Orvanta {

// Presents one of the gifts for charging. Building it adds the gift's rewards to the player's record.
class GiftUI : public ModuleUI {
public:
    // Null for an unknown gift.
    static GiftUI* create(const std::string& giftId) { return createObject<GiftUI>(giftId); }
    using ModuleUI::init;
    bool init(const std::string& giftId);

    // The player wants it.
    std::function<void()> m_doneCallback;

private:
    void takeRewards(const std::string& rewards);
    void addBox(const std::string& icon, int count, float iconScale);

    ListView* m_listView = nullptr;
    float m_rowWidth = 0;
};

}  // namespace Orvanta
