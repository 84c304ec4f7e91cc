#pragma once

#include "core/layout/ChildBinder.h"

namespace engine {
class Label;
}

namespace Orvanta {

class ButtonWithLabel;
struct VipInfo;

// The page of one VIP level, in the charge shop and the VIP window: its privileges, and the reward that it
// sells once.
class ShopVipPage {
public:
    // Where the two windows differ; each may be empty.
    struct Hooks {
        // What the button of a level that isn't reached does. Without it there is none.
        std::function<void()> goToSignIn;
        std::function<void()> beforeGoldAlert;
        std::function<void()> bought;
    };

    // The window owns the page, and is kept while a claim waits.
    ShopVipPage(Node& window, Node& page, Hooks hooks);

    void _refreshVipTequanNode(int level);
    int getLevel() const { return m_level; }

private:
    void showRewards(const VipInfo& vip);
    void showPrivileges();
    void showClaimButton(const VipInfo& vip);
    void showPrices(const VipInfo& vip);
    void showArrow(const char* button, const char* picture, bool isShown);
    void claim();

    Node& m_window;
    Node& m_page;
    const Hooks m_hooks;
    const ChildBinder m_children;
    Label* m_levelLabel = nullptr;
    ButtonWithLabel* m_claimBtn = nullptr;
    Node* m_prices = nullptr;
    int m_level = 1;
};

}  // namespace Orvanta
