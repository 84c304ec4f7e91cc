#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

struct PolicySetInfo;

// Announces a friendship set that the player has just completed.
class CharFriendshipEffTipLayer : public ModuleUI {
public:
    // Opens for the next set that waits, and so on until none does; false when none did.
    static bool persentUnshowActivedSet();
    static CharFriendshipEffTipLayer* create(const PolicySetInfo& set) {
        return createObject<CharFriendshipEffTipLayer>(set);
    }
    using ModuleUI::init;
    bool init(const PolicySetInfo& set) { return initBySetInfo(set); }

    std::function<void()> m_closedCallback;

private:
    bool initBySetInfo(const PolicySetInfo& set);
    void showMembers(const std::vector<std::string>& ids);
    void onTouched();

    // The tap that was meant for the window before must not close this one.
    bool m_mayClose = false;
};

}  // namespace Orvanta
